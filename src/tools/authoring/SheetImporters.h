#pragma once

#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "tools/authoring/Sheet.h"

// These functions copy names, prices, levels, tags and order from a sheet into its catalog. They
// change rows but never add any: lines about unknown rows are logged and skipped. They throw when a
// cell can't be read.

void ApplySheet(const Sheet& sheet, std::vector<TextureCatalogItem>& catalog);
void ApplySheet(const Sheet& sheet, std::vector<StickerCatalogItem>& catalog);
void ApplySheet(const Sheet& sheet, std::vector<ColorCatalogItem>& catalog);

// Also logs which objects only the sheet or only the catalog has.
void ApplySheet(const Sheet& sheet, std::vector<ObjectCatalogItem>& catalog);

// The recipes, which are in the objects' sheet too, sorted by the crafted object's id. Needs
// GameData's catalogs of objects and components.
std::vector<CraftFormulaCatalogItem> FormulasFromSheet(const Sheet& sheet);
