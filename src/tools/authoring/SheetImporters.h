#pragma once

#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "tools/authoring/Sheet.h"

// What each sheet says of its catalog: names, prices, levels, tags and order. A sheet changes rows,
// it never adds any; lines about unknown rows are logged and skipped. What cannot be read throws.

void ApplySheet(const Sheet& sheet, std::vector<TextureCatalogItem>& catalog);
void ApplySheet(const Sheet& sheet, std::vector<StickerCatalogItem>& catalog);
void ApplySheet(const Sheet& sheet, std::vector<ColorCatalogItem>& catalog);

// Logs which objects only the sheet or only the catalog has.
void ApplySheet(const Sheet& sheet, std::vector<ObjectCatalogItem>& catalog);

// The recipes, which the sheet of the objects tells too, by the crafted object's id. Needs
// GameData's catalogs of objects and components.
std::vector<CraftFormulaCatalogItem> FormulasFromSheet(const Sheet& sheet);
