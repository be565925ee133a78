#pragma once

#include "data/StructItemData.h"
#include "data/catalogs/AbstractCatalog.h"
#include "data/catalogs/AbstractCatalogItem.h"

#include <memory>
#include <optional>

class ObjectBagItem;
class ObjectCatalogItem;

// One ingredient: so many of an item, or so many owned objects that carry a tag.
struct CraftFormulaUnit {
    AbstractCatalogItem* objCat = nullptr; // null for a tag
    ItemType itemType = ItemType::COMPONENT;
    int idItem = 0; // or the tag
    int amount = 0;

    // For a tag: the player's objects that carry it, after FillWithObjectsRequiredToCraft.
    std::vector<std::shared_ptr<ObjectBagItem>> listObjBagRequired;

    bool IsTagComponent() const { return itemType == ItemType::TAG; }
    bool HasInventoryInBag() const;
    int GetMissingAmount() const;
    std::string GetIconName() const;

private:
    std::optional<int> Owned() const; // nothing: not even an empty entry in the bag
};

// What crafting an object takes; its id is the object's.
class CraftFormulaCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::OBJECT;
    ItemType itemType() const override { return Kind; }

    ObjectCatalogItem* objCat = nullptr; // what is crafted
    std::vector<CraftFormulaUnit> listCraftFormula;
    bool hasComponentsToCraft = false; // a note of the workshop's screens

    bool IsUnlocked() const; // by the player's level
    bool HasTagsInFormula() const;
    bool HasMissingComponents() const; // tags aside
    void FillWithObjectsRequiredToCraft();
    std::vector<const CraftFormulaUnit*> GetCraftFormulaUnitWithoutTags() const;
    std::vector<StructItemData> GetStructItemDataWithoutTags() const;
};

class CraftFormulaCatalog : public AbstractCatalog<CraftFormulaCatalogItem> {
public:
    bool IsItemAvailableToCraft(int idObject) const;
    bool IsAnyItemAvailableToCraft() const; // which a level has unlocked, too
};

// Reads a formula; needs the catalogs of objects and ingredients. Unknown items are logged and drop
// the formula.
RECORD(CraftFormulaCatalogItem);
