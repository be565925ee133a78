#include "tools/authoring/OE_ReadExcelManager.h"

#include "data/GameData.h"
#include "engine/core/Log.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"
#include "tools/authoring/SheetImporters.h"

#include <nlohmann/json.hpp>

#include <functional>
#include <map>

namespace fs = std::filesystem;

namespace {

constexpr const char* ObjectsSheet = "Tollivar15.csv"; // recipes too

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

// Writes the rows and says which of them are new or other than before.
template<class Row>
bool SaveRows(const fs::path& file, const std::vector<Row>& rows) {
    std::map<int, std::string> before;
    for (const Row& row : ReadCatalog<Row>(file)) {
        before[row.idItem] = RecordOf(row).dump();
    }
    int count = 0;
    std::string changed;
    for (const Row& row : rows) {
        if (before[row.idItem] == RecordOf(row).dump()) continue;
        ++count;
        changed += " " + std::to_string(row.idItem);
        if (!row.namePrefab.empty()) changed += " (" + row.namePrefab + ")";
    }
    const bool saved = SaveJSONFromList(file, rows);
    if (saved)
        engine::Log(file.filename().string() + ": " + std::to_string(count) + " changed" + changed);
    return saved;
}

template<class Row>
Save Update(const fs::path& catalogs, const char* sheet, const char* file) {
    auto rows = ReadCatalog<Row>(catalogs / file);
    ApplySheet(ReadSheet(catalogs, sheet), rows);
    return [rows = std::move(rows), path = catalogs / file] { return SaveRows(path, rows); };
}

Save UpdateFormulas(const fs::path& catalogs) {
    if (!GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()) ||
        !GameData::objectCatalog().Initialize(
            ReadCatalog<ObjectCatalogItem>(catalogs / LocalCatalog::ObjectsFile)))
        throw SheetError("an object's id comes twice");
    auto formulas = FormulasFromSheet(ReadSheet(catalogs, ObjectsSheet));
    return [formulas = std::move(formulas), path = catalogs / LocalCatalog::FormulasFile] {
        return SaveRows(path, formulas);
    };
}

Save Prepare(const fs::path& catalogs, OE_ReadExcelManager::Kind kind) {
    using enum OE_ReadExcelManager::Kind;
    switch (kind) {
    case Textures:
        return Update<TextureCatalogItem>(catalogs, "Tollivar - Data - Patterns_04.csv",
                                          LocalCatalog::TexturesFile);
    case Stickers:
        return Update<StickerCatalogItem>(catalogs, "Tollivar - Data - Stickers_05.csv",
                                          LocalCatalog::StickersFile);
    case Colors:
        return Update<ColorCatalogItem>(catalogs, "Tollivar - Data - Colors_06.csv",
                                        LocalCatalog::ColorsFile);
    case Formulas:
        return UpdateFormulas(catalogs);
    case Objects:
        break;
    }
    return Update<ObjectCatalogItem>(catalogs, ObjectsSheet, LocalCatalog::ObjectsFile);
}

} // namespace

bool OE_ReadExcelManager::Import(const fs::path& catalogs, const std::set<Kind>& kinds) {
    std::vector<Save> results;
    try {
        for (Kind kind : kinds) {
            results.push_back(Prepare(catalogs, kind));
        }
    } catch (const SheetError& error) {
        engine::LogError(std::string("Nothing has been changed. ") + error.what());
        return false;
    }
    bool saved = true;
    for (const Save& save : results) {
        saved &= save();
    }
    return saved;
}
