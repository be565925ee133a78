/*
 * Puts together the player's first bags from the rows of GameData's catalogs. Furniture, paints
 * and tasks are chosen by name, index or id, and a lookup that finds nothing is skipped; the other
 * bags get one entry for each row. The functions only return their lists: storing or sending them
 * is left to the caller.
 */
#include "offline/LocalBag.h"

#include "data/GameData.h"
#include "data/avatars/BodySkinData.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectBagItem.h"
#include "data/bags/TaskBagItem.h"
#include "data/bags/ZarvelTrackBagItem.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/RoomInformation.h"
#include "offline/InstanceIdGenerator.h"

#include <algorithm>

// A model that is listed several times gives separate objects: the three chairs share a catalog
// row but get three instance ids.
BagItems LocalBag::GetBagObjects() {
    BagItems items;
    for (const char* model :
         {"Chair_j", "Chair_j", "Chair_j", "Table_b", "Table_e", "Table_o", "Table_q", "Table_p"}) {
        ObjectCatalogItem* row = GameData::objectCatalog().GetItemByPrefabName(model);
        if (!row) continue;
        items.push_back(std::make_shared<ObjectBagItem>(
            *row, InstanceIdGenerator::GetInstanceIdText(), row->materialInstance,
            row->extraPropsDefault, false, 1000));
    }
    return items;
}

// --- Paints ---

template<class Row>
static void AddPaint(BagItems& items, Row* row) {
    // Takes null, so that callers can hand over the result of a lookup unchecked.
    if (row) items.push_back(std::make_shared<PaintItem<Row>>(*row, false, 800));
}

// Takes the rows at the indexes 0 to count - 1. For a catalog with fewer rows it relies on
// GetItemByIndex to return null past the end.
template<class Row>
static BagItems FirstPaints(const AbstractCatalog<Row>& catalog, int count) {
    BagItems items;
    for (int i = 0; i < count; ++i) {
        AddPaint(items, catalog.GetItemByIndex(i));
    }
    return items;
}

BagItems LocalBag::GetBagStickers() {
    return FirstPaints(GameData::stickerCatalog(), 3);
}

BagItems LocalBag::GetBagTextures() {
    BagItems items = FirstPaints(GameData::textureCatalog(), 5);
    // These are ids, not positions as in FirstPaints, so they don't depend on the order of the
    // rows.
    for (int wallpaper : {500, 501, 502}) {
        AddPaint(items, GameData::textureCatalog().GetItem(wallpaper));
    }
    return items;
}

// The first colours of the catalog, and those of the clothes that every player begins in.
BagItems LocalBag::GetBagColors() {
    const auto& catalog = GameData::colorCatalog();
    BagItems items = FirstPaints(catalog, 20);
    for (const auto& dressed : GetDefaultSkin()) {
        // A place in the skin can be null. The comparison relies on the order of BODY_SECTION:
        // sections before TOP don't count as clothes, so their colours aren't added.
        if (!dressed || dressed->bodyPartCatalogItem->bodySection < BODY_SECTION::TOP) continue;
        for (const BodyPartMaterial& slot : dressed->bodyPartMaterial) {
            // Looks through all the items gathered so far, those of earlier clothes included. If
            // two garments share a colour outside the first 20, the first one adds it and the
            // second finds it there.
            const bool isThere = std::ranges::any_of(
                items, [&](const auto& item) { return item->getObjCat()->idItem == slot.idColor; });
            if (!isThere) AddPaint(items, catalog.GetItem(slot.idColor));
        }
    }
    return items;
}

// --- Tasks ---

BagItems LocalBag::GetBagTasks() {
    struct Task {
        int idTask;
        const char* idInstance;
        int parameterId;
    };
    BagItems items;
    // The instance ids are fixed texts here, not taken from InstanceIdGenerator, so they are the
    // same on each call.
    for (const Task& task :
         {Task{0, "0", 13}, Task{14, "10", RoomInformation::Park}, Task{21, "15", 4}}) {
        TaskCatalogItem* row = GameData::taskCatalog().GetItem(task.idTask);
        if (!row) continue;
        auto item = std::make_shared<TaskBagItem>(*row, task.idInstance, 900);
        item->rellorable = true;
        item->parameterId = task.parameterId;
        items.push_back(std::move(item));
    }
    return items;
}

BagItems LocalBag::GetBagTutorialMissions() {
    BagItems items;
    int instance = 0;
    for (int id :
         {100, 101, 102, 103, 104, 105, 106, 108, 107, 113, 110, 109, 111, 114, 112, 115}) {
        // Counts up even if the catalog lacks the row, so an instance id depends only on the place
        // in the list: 108 gets "7" and 107 gets "8", whether or not the missions before them
        // exist.
        const std::string idInstance = std::to_string(instance++);
        if (TaskCatalogItem* row = GameData::taskCatalog().GetItem(id)) {
            items.push_back(std::make_shared<TaskBagItem>(*row, idInstance, 900));
        }
    }
    return items;
}

// --- Everything there is ---

template<class Item, class Rows, class... Arguments>
static BagItems OneOfEach(const Rows& rows, Arguments... arguments) {
    BagItems items;
    for (auto* row : rows) {
        // The arguments are passed on as they are, not moved, because the next row needs them
        // again. The rows themselves must not be null.
        items.push_back(std::make_shared<Item>(*row, arguments...));
    }
    return items;
}

BagItems LocalBag::GetBagComponents() {
    // The first number is the amount: the player begins with 90 of each component.
    return OneOfEach<ComponentBagItem>(GameData::componentCatalog().rows(), 90, 1000);
}

BagItems LocalBag::GetBagBankBundle() {
    return OneOfEach<BankBundleBagItem>(GameData::bankBundleCatalog().rows(), 1000);
}

BagItems LocalBag::GetBagBodyParts() {
    return OneOfEach<BodyPartsBagItem>(GameData::bodyPartsCatalogManager().GetAllBodyParts());
}

BagItems LocalBag::GetBagEmoji() {
    return OneOfEach<EmojiBagItem>(GameData::emojiCatalog().rows());
}

BagItems LocalBag::GetBagAnimations() {
    return OneOfEach<AnimationBagItem>(GameData::animationCatalog().rows());
}

BagItems LocalBag::GetBagZarvelTrack(int playerLevel) {
    BagItems items;
    for (ZarvelTrackCatalogItem* step : GameData::zarvelTrackCatalog().rows()) {
        // The player's own level is included: at level 1, steps of level 1 are unlocked and those
        // of level 2 are locked.
        const bool reached = step->level <= playerLevel;
        items.push_back(std::make_shared<ZarvelTrackBagItem>(
            *step, reached ? ZarvelTrackStatus::UNLOCKED : ZarvelTrackStatus::LOCKED,
            step->structItemData));
    }
    return items;
}
