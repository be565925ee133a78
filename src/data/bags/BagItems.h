#pragma once

#include "data/bags/AbstractBagItem.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"

#include <utility>

// The entries that stand for a row of a catalog. Most are found by the row's id.
template<class Row>
class OwnedItem : public AbstractBagItem {
public:
    using CatalogRow = Row;

    ItemType geItemType() const final { return Row::Kind; }
    Row* getObjCat() const final { return objCat; }
    const std::string& getIdForHashTable() const final { return _id; }

    Row* const objCat; // never null

protected:
    OwnedItem(Row& row, std::string id, int amount, std::int64_t timeStamp)
        : AbstractBagItem(amount, timeStamp), objCat(&row), _id(std::move(id)) {}
    OwnedItem(Row& row, std::int64_t timeStamp)
        : OwnedItem(row, std::to_string(row.idItem), 1, timeStamp) {}

private:
    std::string _id;
};

// Owned once or not at all.
template<class Row>
class SingleItem final : public OwnedItem<Row> {
public:
    explicit SingleItem(Row& row, std::int64_t timeStamp = 0) : OwnedItem<Row>(row, timeStamp) {}
};
using BodyPartsBagItem = SingleItem<BodyPartsCatalogItem>;
using EmojiBagItem = SingleItem<EmojiCatalogItem>;
using AnimationBagItem = SingleItem<AnimationCatalogItem>;
using BankBundleBagItem = SingleItem<BankBundleCatalogItem>;

// What objects are painted with. Its first use earns experience while addExperience is set.
template<class Row>
class PaintItem final : public OwnedItem<Row> {
public:
    explicit PaintItem(Row& row, bool addExperience = false, std::int64_t timeStamp = 0)
        : OwnedItem<Row>(row, timeStamp), addExperience(addExperience) {}

    bool addExperience;
};
using ColorBagItem = PaintItem<ColorCatalogItem>;
using TextureBagItem = PaintItem<TextureCatalogItem>;
using StickerBagItem = PaintItem<StickerCatalogItem>;

// The only kind that is counted.
class ComponentBagItem final : public OwnedItem<ComponentCatalogItem> {
public:
    ComponentBagItem(ComponentCatalogItem& row, int amount, std::int64_t timeStamp = 0)
        : OwnedItem(row, std::to_string(row.idItem), amount, timeStamp) {}

    bool IsItemCountable() const override { return true; }
};

// One object, with the look it was given; found by its instance id.
class ObjectBagItem final : public OwnedItem<ObjectCatalogItem> {
public:
    ObjectBagItem(ObjectCatalogItem& row, std::string idInstance,
                  std::vector<MaterialStructInstance> look,
                  std::vector<ObjectExtraPropsInstance> states, bool addExperience = false,
                  std::int64_t timeStamp = 0)
        : OwnedItem(row, std::move(idInstance), 1, timeStamp), materialInstance(std::move(look)),
          extraProps(std::move(states)), addExperience(addExperience) {}

    const std::string& idInstance() const { return getIdForHashTable(); }
    bool HasDefaultMaterial() const;

    std::vector<MaterialStructInstance> materialInstance;
    std::vector<ObjectExtraPropsInstance> extraProps;
    bool addExperience;                        // placing it earns experience
    std::shared_ptr<engine::Texture> snapshot; // kept by who renders previews
};

// A task or a tutorial mission that the player has been given; found by its instance id.
class TaskBagItem final : public OwnedItem<TaskCatalogItem> {
public:
    TaskBagItem(TaskCatalogItem& row, std::string idInstance, std::int64_t timeStamp = 0)
        : OwnedItem(row, std::move(idInstance), 1, timeStamp) {}

    const std::string& idInstance() const { return getIdForHashTable(); }

    bool complete = false;      // done; of a mission: its reward has been collected
    bool rellorable = false;    // may be exchanged for another
    bool taskToCollect = false; // of a mission: done, its reward waits
    int parameterId = 0;        // what the task is about: a tag, a component, a room, a minigame
};

// How the player stands on a step of the progression track.
NAMED_ENUM(ZarvelTrackStatus, LOCKED, UNLOCKED, SELECTED); // SELECTED: being shown right now

class ZarvelTrackBagItem final : public OwnedItem<ZarvelTrackCatalogItem> {
public:
    ZarvelTrackBagItem(ZarvelTrackCatalogItem& row, ZarvelTrackStatus status,
                       std::vector<StructItemData> items, std::int64_t timeStamp = 0)
        : OwnedItem(row, timeStamp), zarvelTrackStatus(status), structItemData(std::move(items)) {}

    bool IsComplete() const { return zarvelTrackStatus == ZarvelTrackStatus::UNLOCKED; }

    ZarvelTrackStatus zarvelTrackStatus;
    std::vector<StructItemData> structItemData; // what this player gets
};

// Reads the record of one task; null when its kind of task is unknown.
std::shared_ptr<TaskBagItem> TaskBagItemFromTrama(const services::DataObject& object);

// One field of the catalog row of every entry of a class in a mixed list, for the pictures of a
// reward: RowValues<EmojiBagItem>(items, &EmojiCatalogItem::namePrefab).
template<class Item, class Field>
std::vector<Field> RowValues(const BagItems& items, Field Item::CatalogRow::*field) {
    std::vector<Field> values;
    for (const auto& item : items) {
        if (const auto* owned = dynamic_cast<const Item*>(item.get()))
            values.push_back(owned->objCat->*field);
    }
    return values;
}
