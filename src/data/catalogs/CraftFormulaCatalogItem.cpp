/*
 * Loads crafting formulas and answers what the player can craft or still lacks. After the keys are
 * read, Finish turns the ids of the object and its ingredients into catalog pointers, which the
 * later methods use without a null check. Questions about stock go through
 * CraftFormulaUnit::Owned, which looks in the bags at each call, so the answers follow the bags.
 * Only listObjBagRequired is a stored result, and it stays as it was until
 * FillWithObjectsRequiredToCraft runs again.
 */
#include "data/catalogs/CraftFormulaCatalogItem.h"

#include "data/GameData.h"
#include "data/RecordKeys.h"
#include "data/bags/ObjectsBag.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/TagUtils.h"

#include <algorithm>
#include <stdexcept>

template<>
struct Describe<CraftFormulaUnit> {
    static constexpr RecordInfo Info{"CraftFormulaUnit"};
    static void Keys(auto& key, auto& r) {
        key("itemType", r.itemType);
        key("idItem", r.idItem);
        key("amount", r.amount);
    }
};
RECORD_FUNCTIONS(, CraftFormulaUnit);

template<>
struct Describe<CraftFormulaCatalogItem> {
    static constexpr RecordInfo Info{"CraftFormulaCatalogItem"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("activeInCatalog", r.activeInCatalog);
        key.Required("craftFormula", r.listCraftFormula);
    }
    // Needs the ids that Keys has filled in. It throws for an unknown object or ingredient, so
    // that no formula is kept with a null objCat on an ordinary ingredient.
    static void Finish(CraftFormulaCatalogItem& r) {
        constexpr std::string_view Tag = "CraftFormulaCatalogItem:FromTrama";
        r.objCat = GameData::objectCatalog().GetItem(r.idItem);
        if (!r.objCat) {
            Qelm_DebugConsole::ErrorLog(Tag, "Invalid idObjCat:" + std::to_string(r.idItem));
            throw std::invalid_argument("unknown object");
        }
        bool valid = true;
        for (CraftFormulaUnit& unit : r.listCraftFormula) {
            // For a tag, idItem is a tag id and must not be looked up as an item; its objCat stays
            // null.
            if (unit.IsTagComponent()) continue;
            unit.objCat = AbstractCatalogItem::GetItemFactory(unit.itemType, unit.idItem);
            if (unit.objCat) continue;
            // Goes on after a bad ingredient, so that one load logs every unknown one before the
            // throw below.
            valid = false;
            Qelm_DebugConsole::ErrorLog(Tag, "Invalid itemNeeded:" + std::to_string(r.idItem),
                                        "itemTypeNeed:" + engine::EnumName(unit.itemType) +
                                            " idItemNeed:" + std::to_string(unit.idItem));
        }
        if (!valid) throw std::invalid_argument("unknown ingredient");
    }
};
DEFINE_RECORD(CraftFormulaCatalogItem);

// A tag always gives a number, 0 if no object carries it. An item without a bag entry gives
// nothing, which the callers treat differently from 0.
std::optional<int> CraftFormulaUnit::Owned() const {
    if (IsTagComponent()) {
        return static_cast<int>(GameData::objectBag().GetListOfObjectsWithTag(idItem).size());
    }
    const auto item = ItemBag::GetItemFromBag(itemType, idItem);
    return item ? std::optional(item->amount()) : std::nullopt;
}

// Without a bag entry the answer is false, even for an amount of 0.
bool CraftFormulaUnit::HasInventoryInBag() const {
    const auto owned = Owned();
    return owned && *owned >= amount;
}

// With an amount of 5, owning 3 gives 2 and owning 7 gives 0. Without a bag entry the whole amount
// is missing.
int CraftFormulaUnit::GetMissingAmount() const {
    const int owned = Owned().value_or(0);
    return owned >= amount ? 0 : amount - owned; // compared first: the difference could overflow
}

std::string CraftFormulaUnit::GetIconName() const {
    // The tag test must come first, since a tag has no objCat to take the name from.
    return IsTagComponent() ? TagUtils::GetTagImageInAtlas(idItem) : objCat->namePrefab;
}

bool CraftFormulaCatalogItem::IsUnlocked() const {
    // A level equal to the player's current one is already unlocked.
    return objCat->level <= GameData::zarvelTrackBag().GetCurrentLevel(RewardType::OBJECT_LEVEL);
}

bool CraftFormulaCatalogItem::HasTagsInFormula() const {
    return std::ranges::any_of(listCraftFormula, &CraftFormulaUnit::IsTagComponent);
}

bool CraftFormulaCatalogItem::HasMissingComponents() const {
    return std::ranges::any_of(listCraftFormula, [](const CraftFormulaUnit& unit) {
        return !unit.IsTagComponent() && !unit.HasInventoryInBag();
    });
}

// Replaces the lists of an earlier call. The shared pointers keep the listed objects alive even if
// they leave the bag.
void CraftFormulaCatalogItem::FillWithObjectsRequiredToCraft() {
    for (CraftFormulaUnit& unit : listCraftFormula) {
        unit.listObjBagRequired.clear();
        if (!unit.IsTagComponent()) continue;
        unit.listObjBagRequired = GameData::objectBag().GetListOfObjectsWithTag(unit.idItem);
    }
}

// The pointers lead into listCraftFormula, so they hold only while this formula lives and its list
// is unchanged.
std::vector<const CraftFormulaUnit*>
CraftFormulaCatalogItem::GetCraftFormulaUnitWithoutTags() const {
    std::vector<const CraftFormulaUnit*> units;
    for (const CraftFormulaUnit& unit : listCraftFormula) {
        if (!unit.IsTagComponent()) units.push_back(&unit);
    }
    return units;
}

std::vector<StructItemData> CraftFormulaCatalogItem::GetStructItemDataWithoutTags() const {
    std::vector<StructItemData> items;
    for (const CraftFormulaUnit* unit : GetCraftFormulaUnitWithoutTags()) {
        items.push_back({unit->itemType, unit->idItem, unit->amount});
    }
    return items;
}

// False for an id without a formula, true for a formula without ingredients. Level and
// activeInCatalog are not looked at here.
bool CraftFormulaCatalog::IsItemAvailableToCraft(int idObject) const {
    const CraftFormulaCatalogItem* formula = GetItem(idObject);
    return formula &&
           std::ranges::all_of(formula->listCraftFormula, &CraftFormulaUnit::HasInventoryInBag);
}

bool CraftFormulaCatalog::IsAnyItemAvailableToCraft() const {
    return std::ranges::any_of(rows(), [&](const CraftFormulaCatalogItem* formula) {
        // The formula and its object must both be active. The bags are searched last, only for
        // formulas that pass the other tests.
        return formula->activeInCatalog && formula->objCat->activeInCatalog &&
               formula->IsUnlocked() && IsItemAvailableToCraft(formula->idItem);
    });
}
