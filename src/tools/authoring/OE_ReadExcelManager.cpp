/*
 * Updates the catalogs' JSON files from CSV sheets in two phases. Prepare first reads a sheet,
 * applies it to rows in memory and returns a function that holds the result. Import calls these
 * functions only when every chosen kind has been prepared, so a SheetError during preparation
 * leaves all files as they were.
 */
#include "tools/authoring/OE_ReadExcelManager.h"

#include "data/GameData.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/core/Log.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"
#include "tools/authoring/SheetImporters.h"

#include <nlohmann/json.hpp>

#include <functional>
#include <map>

namespace fs = std::filesystem;

namespace {

constexpr const char* ObjectsSheet = "Tollivar15.csv"; // also has the recipes

Sheet ReadSheet(const fs::path& catalogs, const char* name) {
    const auto text = ReadText(catalogs / "sheets" / name);
    if (!text) throw SheetError(std::string(name) + " cannot be read");
    return Sheet(name, *text);
}

template<class Row>
std::vector<Row> ReadCatalog(const fs::path& file) {
    auto rows = ReadJSONCatalog<Row>(file);
    if (!rows) throw SheetError(file.string() + " cannot be read");
    return std::move(*rows);
}

using Save = std::function<bool()>;

// Writes the rows and logs which of them are new, changed or gone.
template<class Row>
bool SaveRows(const fs::path& file, const std::vector<Row>& rows) {
    // The rows of the file as JSON text, by id, to be compared with the new ones. If it has 1, 2
    // and 3, and the new rows are 1 unchanged, 2 altered and 4, the log gives 2 and 4 as changed
    // and 3 as gone.
    std::map<int, std::string> before;
    for (const Row& row : ReadCatalog<Row>(file)) {
        before[row.idItem] = RecordOf(row).dump();
    }
    int count = 0;
    std::string changed, gone;
    for (const Row& row : rows) {
        // Taking the entry out leaves in the map just the rows that have no successor.
        const auto old = before.extract(row.idItem);
        if (old && old.mapped() == RecordOf(row).dump()) continue;
        ++count;
        changed += " " + std::to_string(row.idItem);
        if (!row.namePrefab.empty()) changed += " (" + row.namePrefab + ")";
    }
    for (const auto& [id, record] : before) {
        gone += " " + std::to_string(id);
    }
    // Must come after the comparison, which reads the same file. The log lines follow it, so they
    // appear only for a file that was written.
    if (!SaveJSONFromList(file, rows)) return false;
    const std::string name = file.filename().string() + ": ";
    engine::Log(name + std::to_string(count) + " changed" + changed);
    if (!before.empty()) engine::Log(name + std::to_string(before.size()) + " gone" + gone);
    return true;
}

template<class Row>
Save Update(const fs::path& catalogs, const char* name, const char* file, int& skipped) {
    // The sheet is applied on top of the rows that the file already has.
    auto rows = ReadCatalog<Row>(catalogs / file);
    const Sheet sheet = ReadSheet(catalogs, name);
    ApplySheet(sheet, rows);
    // Read after ApplySheet, since cells are counted while the sheet is being evaluated.
    skipped += sheet.skipped();
    // The function owns its rows and path, because it is called after this one has returned.
    return [rows = std::move(rows), path = catalogs / file] { return SaveRows(path, rows); };
}

Save UpdateFormulas(const fs::path& catalogs, int& skipped) {
    // Recipes are matched against the objects in the file on disk, not against rows that the same
    // import has prepared but not yet saved.
    if (!GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()) ||
        !GameData::objectCatalog().Initialize(
            ReadCatalog<ObjectCatalogItem>(catalogs / LocalCatalog::ObjectsFile)))
        throw SheetError("an object's id comes twice");
    const Sheet sheet = ReadSheet(catalogs, ObjectsSheet);
    auto formulas = FormulasFromSheet(sheet);
    // Saving an empty list would remove every formula from the file.
    if (formulas.empty())
        throw SheetError(std::string(ObjectsSheet) + " holds no recipe of anything that exists");
    skipped += sheet.skipped();
    return [formulas = std::move(formulas), path = catalogs / LocalCatalog::FormulasFile] {
        return SaveRows(path, formulas);
    };
}

Save Prepare(const fs::path& catalogs, OE_ReadExcelManager::Kind kind, int& skipped) {
    using enum OE_ReadExcelManager::Kind;
    switch (kind) {
    case Textures:
        return Update<TextureCatalogItem>(catalogs, "Tollivar - Data - Patterns_04.csv",
                                          LocalCatalog::TexturesFile, skipped);
    case Stickers:
        return Update<StickerCatalogItem>(catalogs, "Tollivar - Data - Stickers_05.csv",
                                          LocalCatalog::StickersFile, skipped);
    case Colors:
        return Update<ColorCatalogItem>(catalogs, "Tollivar - Data - Colors_06.csv",
                                        LocalCatalog::ColorsFile, skipped);
    case Formulas:
        return UpdateFormulas(catalogs, skipped);
    // Leaves the switch for the return below, which gives the function a result on every path.
    case Objects:
        break;
    }
    return Update<ObjectCatalogItem>(catalogs, ObjectsSheet, LocalCatalog::ObjectsFile, skipped);
}

} // namespace

bool OE_ReadExcelManager::Import(const fs::path& catalogs, const std::set<Kind>& kinds) {
    std::vector<Save> results;
    int skipped = 0;
    try {
        for (Kind kind : kinds) {
            results.push_back(Prepare(catalogs, kind, skipped));
        }
    } catch (const SheetError& error) {
        engine::LogError(std::string("Nothing has been changed. ") + error.what());
        return false;
    }
    bool saved = true;
    for (const Save& save : results) {
        // Unlike &&, this still calls save() after an earlier one has failed, so one bad file
        // doesn't hold up the rest.
        saved &= save();
    }
    if (skipped > 0)
        engine::LogWarning(std::to_string(skipped) +
                           " cells were skipped: the lines above name them");
    return saved;
}
