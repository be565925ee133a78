/*
 * Copies what authors enter in spreadsheets into the rows of the game's catalogs, and builds the
 * crafting recipes from the sheet of objects. Sheet::lines checks the headings and repeated keys
 * before the first row changes; then each line is matched to a row by id or model name. Unknown
 * currencies and ingredients, among others, go through Line::Skip, so the sheet's count of ignored
 * cells grows while the import goes on. A required cell that can't be read throws midway, and rows
 * changed by earlier lines stay changed.
 */
#include "tools/authoring/SheetImporters.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/GameData.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <span>
#include <unordered_set>

namespace {

// The code below repeats these numbers where it reads cells, so a column that moves must change in
// both places. Columns left out here, such as 3 and 4, are not checked.
constexpr Sheet::Heading PaintColumns[] = {{0, "Name"},  {1, "Id"},    {2, "Picture"},
                                           {5, "Level"}, {6, "Price"}, {7, "Currency"}};
constexpr Sheet::Heading ColorColumns[] = {{0, "Name"},   {1, "Family"}, {2, "Colour"},
                                           {6, "Id"},     {7, "Order"},  {8, "Tags"},
                                           {10, "Level"}, {11, "Price"}, {12, "Currency"}};
// Both the object catalog and the recipes are read with these headings. An ingredient's amount
// stands two columns to its right: 5 and 7, 9 and 11, 13 and 15.
constexpr Sheet::Heading ObjectColumns[] = {
    {0, "Name"},           {1, "Model"},  {2, "Id"},           {4, "Tags"},
    {5, "Ingredient 1"},   {7, "Pairs"},  {9, "Ingredient 2"}, {11, "Pairs"},
    {13, "Ingredient 3"},  {15, "Pairs"}, {20, "Gold price"},  {29, "Level"},
    {30, "Size in store"}, {31, "Order"}, {32, "Silver price"}};

// Gives the first match, or null. The pointer goes into the vector, so it holds only while no row
// is added or removed. Callers spell out Row and Key, which lets a pointer to an inherited member
// convert to the Row searched.
template<class Row, class Key>
Row* FindRow(std::vector<Row>& rows, Key Row::*field, const Key& key) {
    const auto found = std::ranges::find(rows, key, field);
    return found == rows.end() ? nullptr : &*found;
}

// Calling Skip here both names the cell for the message and counts it, so a caller must not skip
// the same cell again.
void LogUnknown(std::string_view importer, const Sheet::Line& line, int column,
                const std::string& name) {
    Qelm_DebugConsole::ErrorLog(
        importer, "namePrefab not found:" + name + "     -   " + std::to_string(line.number + 1),
        line.Skip(column));
}

// The next column names the currency. Unless it is Silver or Gold the row keeps its price.
void ApplyPrice(AbstractCatalogItem& item, const Sheet::Line& line, int priceColumn,
                const std::string& about) {
    // Compared exactly, capitals included. With any other text the price cell is only quoted in
    // the log, so it need not be a number.
    const std::string currency = line.Text(priceColumn + 1);
    if (currency != "Silver" && currency != "Gold") {
        engine::Log("*** ERROR namePrefab:" + about + " price:" + line.Text(priceColumn) + " - " +
                    line.Skip(priceColumn + 1));
        return;
    }
    const bool silver = currency == "Silver";
    // Read before the item's currency and prices are touched, because Int may throw and would
    // otherwise leave them half changed.
    const int price = line.Int(priceColumn);
    item.currencyType = silver ? CurrencySilver : CurrencyGold;
    // One of the two prices is always zero after this: 150 with Silver gives price 0 and
    // silverPrice 150, and with Gold the reverse.
    item.price = silver ? 0 : price;
    item.silverPrice = silver ? price : 0;
}

// The sheets of patterns and stickers have the same columns.
template<class Row>
void ApplyPaints(const Sheet& sheet, std::vector<Row>& catalog, std::string_view importer) {
    // The key is the Id column, so a sheet that gives one id twice throws before any row is
    // changed.
    for (const Sheet::Line& line : sheet.lines(PaintColumns, 1)) {
        // The picture's name only serves the messages; the row is found by its id.
        const std::string name = line.Text(2);
        Row* item = FindRow<Row, int>(catalog, &Row::idItem, line.Int(1));
        if (!item) {
            LogUnknown(importer, line, 1, name);
            continue;
        }
        item->nameItem = line.Text(0);
        item->level = line.Int(5);
        ApplyPrice(*item, line, 6, name);
    }
}

} // namespace

void ApplySheet(const Sheet& sheet, std::vector<TextureCatalogItem>& catalog) {
    ApplyPaints(sheet, catalog, "OE_ReadExcelCatalogTexture:UpdateCatalogFromExcel");
}

void ApplySheet(const Sheet& sheet, std::vector<StickerCatalogItem>& catalog) {
    ApplyPaints(sheet, catalog, "OE_ReadExcelCatalogSticker:UpdateCatalogFromExcel");
}

void ApplySheet(const Sheet& sheet, std::vector<ColorCatalogItem>& catalog) {
    // Colours that the sheet doesn't mention end up ordered by their id, since only lines of the
    // sheet overwrite this.
    for (ColorCatalogItem& item : catalog) {
        item.orderInCatalog = item.idItem;
    }
    for (const Sheet::Line& line : sheet.lines(ColorColumns, 6)) {
        const std::string name = line.Text(1);
        auto* item =
            FindRow<ColorCatalogItem, int>(catalog, &ColorCatalogItem::idItem, line.Int(6));
        if (!item) {
            LogUnknown("OE_ReadExcelCatalogColor:UpdateCatalogFromExcel", line, 6, name);
            continue;
        }
        item->nameItem = line.Text(0);
        // The sheet can't change a shade. A difference is logged and counted, and the rest of the
        // line still applies.
        if (line.Text(2) != item->colorString)
            engine::LogWarning(line.Skip(2) + ": the shade stays " + item->colorString +
                               ", as src/tools/models/palette.py has it");
        item->level = line.Int(10);
        item->orderInCatalog = line.Int(7);
        // A cell that isn't a list of tags leaves the row's old tags in place.
        if (auto tags = line.Tags(8)) item->tags = std::move(tags);
        ApplyPrice(*item, line, 11, name + " orderInCatalog:" + line.Text(7));
    }
}

// --- Objects ---

static void ApplyLine(const Sheet::Line& line, ObjectCatalogItem& item) {
    item.nameItem = line.Text(0);
    if (auto tags = line.Tags(4)) {
        item.tags = std::move(tags);
    } else {
        engine::Log("NO TAG:" + item.nameItem);
    }
    // The gold price is required, whereas an empty level or size keeps what the item has and an
    // empty order becomes 0.
    item.price = line.Int(20);
    item.level = line.IntIfAny(29).value_or(item.level);
    item.scaleInCatalog = line.FloatIfAny(30).value_or(item.scaleInCatalog);
    item.orderInCatalog = line.IntIfAny(31).value_or(0);

    constexpr int SilverPrice = 32; // if set, the store takes silver in place of gold
    // Lines that end before this column leave the currency and the silver price as they were.
    if (!line.Has(SilverPrice)) return;
    const int silver = line.IntIfAny(SilverPrice).value_or(0);
    item.currencyType = silver > 0 ? CurrencySilver : CurrencyGold;
    // The gold price read above stays beside the silver one: 300 in column 20 and 50 here give
    // price 300, silverPrice 50 and CurrencySilver.
    if (silver > 0) item.silverPrice = silver;
}

void ApplySheet(const Sheet& sheet, std::vector<ObjectCatalogItem>& catalog) {
    constexpr int FirstInStore = 1000;
    constexpr int PriceOfUnpriced = 200;
    for (ObjectCatalogItem& item : catalog) {
        // Set before the sheet is read, so an empty size cell falls back to 1.2 and not to the
        // size of an earlier import.
        item.scaleInCatalog = 1.2f;
    }
    // Holds the ids of the catalog's objects that had a line, to find those without one
    // afterwards.
    std::unordered_set<int> seen;
    std::string onlyInSheet = "** LOG MISSING OBJECTS IN CATALOG \n";
    // Objects are matched by the Model column against namePrefab. It is the key too, so a model
    // may have only one line; the sheet's Id column isn't read.
    for (const Sheet::Line& line : sheet.lines(ObjectColumns, 1)) {
        const std::string name = line.Text(1);
        ObjectCatalogItem* item =
            FindRow<ObjectCatalogItem, std::string>(catalog, &ObjectCatalogItem::namePrefab, name);
        if (item) {
            ApplyLine(line, *item);
            seen.insert(item->idItem);
        } else {
            onlyInSheet += "NamePrefab:" + name + "\n";
        }
    }
    engine::Log(onlyInSheet);

    std::string onlyInCatalog = "** LOG MISSING OBJECTS IN EXCEL \n";
    // Runs over the whole catalog, so the rules below also reach objects that have no line in the
    // sheet.
    for (ObjectCatalogItem& item : catalog) {
        if (!seen.contains(item.idItem)) onlyInCatalog += "NamePrefab:" + item.namePrefab + "\n";
        if (item.idItem < FirstInStore || item.namePrefab == "Bench_park")
            item.activeInCatalog = false;
        // Comes after the sheet's prices, so a gold price of 0 there becomes 200 as well, even for
        // an object sold for silver.
        if (item.price == 0) item.price = PriceOfUnpriced;
    }
    engine::Log(onlyInCatalog);
}

// --- Recipes ---

namespace {

// Given to ErrorLog as the source of every message about an ingredient.
constexpr std::string_view Slots = "OE_ReadExcelCatalogCrafting:AddComponentToFormula";

// The id is a component's or a tag's, depending on the list the entry is in.
struct Ingredient {
    std::string_view name; // in the sheet
    int id;
};
// Two names may share an id: Nail and Screw are both component 6, and AddComponent then adds up
// their amounts.
constexpr Ingredient Components[] = {{"Wood", 0},     {"Wire", 1},    {"Bolt", 2},   {"Nut", 3},
                                     {"Glass", 4},    {"Plastic", 5}, {"Nail", 6},   {"Screw", 6},
                                     {"Tire", 7},     {"Battery", 8}, {"Can", 9},    {"Fabric", 10},
                                     {"Pumpkin", 11}, {"Bone", 12},   {"Cane", 14},  {"Snow", 15},
                                     {"Heart", 17},   {"Rose", 18},   {"Bunny", 20}, {"Egg", 21}};
// An ingredient with one of these names stands for any object with the tag.
constexpr Ingredient Tags[] = {{"Light", 12},           {"Metal table", 29},   {"Wood table", 30},
                               {"Plastic table", 31},   {"Metal chair", 32},   {"Wood chair", 33},
                               {"Plastic chair", 34},   {"Metal storage", 35}, {"Wood storage", 36},
                               {"Plastic storage", 37}, {"Metal bed", 38},     {"Wood bed", 39},
                               {"Plastic bed", 40}};

const Ingredient* FindIngredient(std::span<const Ingredient> list, std::string_view name) {
    const auto found = std::ranges::find(list, name, &Ingredient::name);
    return found == list.end() ? nullptr : &*found;
}

// Keeps one unit for each component. A recipe with 2 Nail and 3 Screw, doubled to 4 and 6, gets a
// single unit of component 6 with amount 10.
void AddComponent(std::vector<CraftFormulaUnit>& formula, int id, int amount) {
    for (CraftFormulaUnit& unit : formula) {
        // The type must match as well as the id, because tags and components number separately: 12
        // is Bone among the components and Light among the tags.
        if (unit.itemType != ItemType::COMPONENT || unit.idItem != id) continue;
        unit.amount += amount;
        return;
    }
    // An id that GameData's catalog lacks is logged and leaves the recipe without that ingredient.
    ComponentCatalogItem* row = GameData::componentCatalog().GetItem(id);
    if (!row) {
        return Qelm_DebugConsole::ErrorLog(Slots, "objCat_Component not found idItem:" +
                                                      std::to_string(id));
    }
    formula.push_back({row, ItemType::COMPONENT, id, amount, {}});
}

// The workshop takes twice what the sheet says.
void AddIngredient(std::vector<CraftFormulaUnit>& formula, const Sheet::Line& line, int column) {
    const std::string name = line.Text(column);
    // An unused slot is no error, so its amount isn't looked at.
    if (name.empty()) return;
    const auto sheetAmount = line.IntIfAny(column + 2);
    if (!sheetAmount)
        Qelm_DebugConsole::ErrorLog(Slots, "amount==null:" + name, line.Skip(column + 2));
    // A sheet amount of 3 becomes 6; an empty one counts as 1 and becomes 2, after the message
    // above.
    const int amount = 2 * sheetAmount.value_or(1);
    if (const Ingredient* component = FindIngredient(Components, name)) {
        AddComponent(formula, component->id, amount);
    } else if (const Ingredient* tag = FindIngredient(Tags, name)) {
        // A tag has no catalog row of its own, hence the null. Unlike components, equal tags in
        // two slots stay separate units.
        formula.push_back({nullptr, ItemType::TAG, tag->id, amount, {}});
    } else {
        Qelm_DebugConsole::ErrorLog(Slots, "Invalid ItemName:" + name, line.Skip(column));
    }
}

} // namespace

// Looks objects up in GameData and not in a catalog passed in, and the formulas keep pointers to
// what it finds there. GameData's catalogs must therefore be filled first and stay in place while
// the formulas are used.
std::vector<CraftFormulaCatalogItem> FormulasFromSheet(const Sheet& sheet) {
    std::vector<CraftFormulaCatalogItem> formulas;
    for (const Sheet::Line& line : sheet.lines(ObjectColumns, 1)) {
        const std::string name = line.Text(1);
        ObjectCatalogItem* object = GameData::objectCatalog().GetItemByPrefabName(name);
        if (!object) {
            LogUnknown("OE_ReadExcelCatalogCrafting:UpdateCraftFormulasFromExcel", line, 1, name);
            continue;
        }
        CraftFormulaCatalogItem formula;
        formula.objCat = object;
        formula.idItem = object->idItem;
        formula.activeInCatalog = true;
        for (int slot : {5, 9, 13}) {
            AddIngredient(formula.listCraftFormula, line, slot);
        }
        // Objects without a usable ingredient get no formula at all.
        if (!formula.listCraftFormula.empty()) formulas.push_back(std::move(formula));
    }
    // Stable, so formulas with equal ids would keep the order of the sheet.
    std::ranges::stable_sort(formulas, {}, &CraftFormulaCatalogItem::idItem);
    return formulas;
}
