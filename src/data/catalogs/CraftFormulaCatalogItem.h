#pragma once

#include "data/StructItemData.h"
#include "data/catalogs/AbstractCatalog.h"
#include "data/catalogs/AbstractCatalogItem.h"

#include <memory>
#include <optional>

class ObjectBagItem;
class ObjectCatalogItem;

// An ingredient: an amount of one item, or of owned objects that carry a tag.
struct CraftFormulaUnit {
    AbstractCatalogItem* objCat = nullptr; // null for a tag
    ItemType itemType = ItemType::COMPONENT;
    int idItem = 0; // for a tag, its id
    int amount = 0;

    // For a tag: the player's objects that carry it. FillWithObjectsRequiredToCraft fills the list.
    std::vector<std::shared_ptr<ObjectBagItem>> listObjBagRequired;

    bool IsTagComponent() const { return itemType == ItemType::TAG; }
    bool HasInventoryInBag() const;
    int GetMissingAmount() const;
    std::string GetIconName() const;

private:
    std::optional<int> Owned() const; // nothing: the bag has no entry for it
};

// The ingredients for crafting an object. The formula has the object's id.
class CraftFormulaCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::OBJECT;
    ItemType itemType() const override { return Kind; }

    ObjectCatalogItem* objCat = nullptr; // the crafted object
    std::vector<CraftFormulaUnit> listCraftFormula;
    bool hasComponentsToCraft = false; // set by the workshop: no ingredient is missing

    bool IsUnlocked() const; // whether the player's level allows it
    bool HasTagsInFormula() const;
    bool HasMissingComponents() const; // ignores ingredients by tag
    void FillWithObjectsRequiredToCraft();
    std::vector<const CraftFormulaUnit*> GetCraftFormulaUnitWithoutTags() const;
    std::vector<StructItemData> GetStructItemDataWithoutTags() const;
};

class CraftFormulaCatalog : public AbstractCatalog<CraftFormulaCatalogItem> {
public:
    bool IsItemAvailableToCraft(int idObject) const;
    bool IsAnyItemAvailableToCraft() const; // only checks unlocked formulas
};

// Reads a formula; the catalogs of objects and ingredients must be loaded already. A formula with
// unknown items is logged and left out.
RECORD(CraftFormulaCatalogItem);
