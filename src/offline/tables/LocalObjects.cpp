/*
 * Reads the catalogs of objects, paints and crafting formulas from JSON files, along with the
 * separate files that describe one model. The four model getters share Load, which differs only by
 * a ModelFileKind and the record type. The catalog getters share RowsOf, which drops repeated ids.
 * For objects the two paths meet: GetObjectsCatalogFromJSON can overlay the rows with the model
 * files, and GetCatalogObjects puts three built-in display models in front.
 */
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/ObjectLook.h"
#include "engine/core/ContentPath.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"

#include <algorithm>
#include <unordered_set>

namespace fs = std::filesystem;

// --- The files of one model ---

namespace {

// Folder, name and ending make up the path: Looks with the name "DisplayCube" leads to
// JSON_Objects/JSON_DisplayCube_Instance.json in the catalogs folder.
struct ModelFileKind {
    const char* folder;
    const char* ending;
    const char* member;
    const char* reader; // the reading function, as logs name it
    // If set, a missing file gives an empty result without a log entry. A file that exists but
    // can't be read or parsed is still logged.
    bool mayBeAbsent = false;
};
constexpr ModelFileKind Parts{"JSON_Objects", "", "parts", "LocalCatalog:GetMaterialStruct"};
constexpr ModelFileKind Looks{"JSON_Objects", "_Instance", "parts",
                              "LocalCatalog:GetMaterialRoomObject"};
constexpr ModelFileKind Properties{"JSON_ObjectsExtraProps", "_Props", "properties",
                                   "LocalCatalog:GetExraProperties", true};
constexpr ModelFileKind PropertyStates{"JSON_ObjectsExtraProps", "_PropsDefault", "properties",
                                       "LocalCatalog:GetExraPropertiesInstance", true};

// Names come from files that others edit: none may lead out of the folder.
bool IsFileName(std::string_view name) {
    // Two dots are refused anywhere, so "a..b" fails too, while a single dot passes.
    return !name.empty() && name.find_first_of("/\\") == name.npos && name.find("..") == name.npos;
}

template<class Record>
std::optional<std::vector<Record>> Load(const ModelFileKind& kind, std::string_view nameObj) {
    const std::string name(nameObj);
    const auto refuse = [&](std::string_view why) {
        Qelm_DebugConsole::ErrorLog(kind.reader, why, "nameObj:" + name);
        return std::nullopt;
    };
    // Must come before the path is built, since the name becomes part of it.
    if (!IsFileName(name)) return refuse("Invalid name");
    const fs::path file =
        engine::ContentPath("catalogs") / kind.folder / ("JSON_" + name + kind.ending + ".json");
    if (kind.mayBeAbsent && !fs::exists(file)) return std::nullopt;
    const auto text = ReadText(file);
    if (!text) return refuse("JSON not found");
    auto records = ReadModelFile<Record>(*text, kind.member);
    if (!records) return refuse("Error Parsing");
    return records;
}

} // namespace

std::optional<std::vector<MaterialStructObjCat>>
LocalCatalog::GetMaterialStruct(std::string_view nameObj) {
    return Load<MaterialStructObjCat>(Parts, nameObj);
}

std::optional<std::vector<MaterialStructInstance>>
LocalCatalog::GetMaterialRoomObject(std::string_view nameObj) {
    return Load<MaterialStructInstance>(Looks, nameObj);
}

std::optional<std::vector<ObjectExtraPropsObjCat>>
LocalCatalog::GetExraProperties(std::string_view nameObj) {
    return Load<ObjectExtraPropsObjCat>(Properties, nameObj);
}

std::optional<std::vector<ObjectExtraPropsInstance>>
LocalCatalog::GetExraPropertiesInstance(std::string_view nameObj) {
    return Load<ObjectExtraPropsInstance>(PropertyStates, nameObj);
}

// --- Catalogs ---

// Keeps only the first row with each id, since the game's catalogs refuse an id that comes twice.
template<class Row>
static std::vector<Row> WithoutDoubles(std::vector<Row> rows) {
    // Captured by reference, so that the predicate keeps one set of seen ids even if the algorithm
    // copies it. The ids 5, 7, 5 leave 5, 7 and one log entry.
    std::unordered_set<int> ids;
    std::erase_if(rows, [&](const Row& row) {
        if (ids.insert(row.idItem).second) return false;
        Qelm_DebugConsole::ErrorLog("LocalCatalog", "double idItem:" + std::to_string(row.idItem));
        return true;
    });
    return rows;
}

template<class Row>
static std::vector<Row> RowsOf(const char* file) {
    auto rows = ReadJSONCatalog<Row>(engine::ContentPath("catalogs") / file);
    // A catalog that can't be read becomes an empty list, so callers can't tell it from a file
    // without rows.
    return rows ? WithoutDoubles(std::move(*rows)) : std::vector<Row>();
}

std::vector<ObjectCatalogItem> LocalCatalog::GetObjectsCatalogFromJSON(bool flagUpdateMaterials) {
    auto items = RowsOf<ObjectCatalogItem>(ObjectsFile);
    // Without the flag the rows stay as the catalog file has them, which spares up to four file
    // reads for each item.
    if (!flagUpdateMaterials) return items;
    for (ObjectCatalogItem& item : items) {
        // Without files of its own, a model keeps the parts and looks of the catalog's file.
        if (auto parts = GetMaterialStruct(item.namePrefab)) item.materialStruct = *parts;
        if (auto looks = GetMaterialRoomObject(item.namePrefab)) item.materialInstance = *looks;
        // Unlike parts and looks, the properties are replaced even when the model has no file: an
        // empty list then overwrites what the row held.
        item.extraProps =
            GetExraProperties(item.namePrefab).value_or(std::vector<ObjectExtraPropsObjCat>());
        item.extraPropsDefault = GetExraPropertiesInstance(item.namePrefab)
                                     .value_or(std::vector<ObjectExtraPropsInstance>());
    }
    return items;
}

// A model that the store and the bag paint to show a colour, a pattern or a sticker.
static ObjectCatalogItem DisplayModel(int id, const char* name, ObjectTypes type) {
    ObjectCatalogItem item;
    item.idItem = id;
    item.nameItem = item.namePrefab = name;
    item.objectType = type;
    // Of the three display models, this is true only for DisplayCube.
    item.isRemovable = type == ObjectTypes::NORMAL;
    item.tilesString = "0,0,0,2";
    item.tags = {1001};
    item.scaleInCatalog = 1.2f;
    // If the model's file can't be loaded, the item keeps its default value; the row is returned
    // either way.
    item.materialStruct = LocalCatalog::GetMaterialStruct(name).value_or(item.materialStruct);
    item.materialInstance =
        LocalCatalog::GetMaterialRoomObject(name).value_or(item.materialInstance);
    return item;
}

// The display models come first on purpose: WithoutDoubles keeps the first row of an id, so a row
// of the file with id 6, 499 or 507 is dropped in their favour. The file's own doubles are already
// gone by then.
std::vector<ObjectCatalogItem> LocalCatalog::GetCatalogObjects() {
    std::vector<ObjectCatalogItem> items{DisplayModel(6, "DisplayFloor", ObjectTypes::FLOOR),
                                         DisplayModel(499, "DisplayCube", ObjectTypes::NORMAL),
                                         DisplayModel(507, "DisplayWall", ObjectTypes::WALL)};
    std::ranges::move(GetObjectsCatalogFromJSON(true), std::back_inserter(items));
    return WithoutDoubles(std::move(items));
}

// Nothing here keeps the rows, so this getter and the three below go through ReadJSONCatalog again
// on each call.
std::vector<StickerCatalogItem> LocalCatalog::GetCatalogStickers() {
    return RowsOf<StickerCatalogItem>(StickersFile);
}

std::vector<TextureCatalogItem> LocalCatalog::GetCatalogTextures() {
    return RowsOf<TextureCatalogItem>(TexturesFile);
}

std::vector<ColorCatalogItem> LocalCatalog::GetCatalogColors() {
    return RowsOf<ColorCatalogItem>(ColorsFile);
}

std::vector<CraftFormulaCatalogItem> LocalCatalog::GetCraftingFormulasForObjects() {
    return RowsOf<CraftFormulaCatalogItem>(FormulasFile);
}
