#pragma once

#include "data/catalogs/AbstractCatalog.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/rooms/RoomData.h"

#include <map>

// Include the headers of the rows that you use.
class AnimationCatalogItem;
class ColorCatalogItem;
class ComponentCatalogItem;
class DropSystemEventCatalogItem;
class EmojiCatalogItem;
class ObjectCatalogItem;
class StickerCatalogItem;
class TaskCatalogItem;
class TextureCatalogItem;
class ZarvelTrackCatalogItem;

// What an object is crafted from: components and objects. An ingredient of type TAG stands for any
// object with that tag.
struct WorldFormula {
    bool isActive = false;
    std::vector<StructItemData> ingredients;
};

// The catalogs that the world uses. It can't use those of GameData: they belong to the player who
// is signed in, and are cleared when he signs out.
struct WorldCatalogs {
    WorldCatalogs();

    AbstractCatalog<ObjectCatalogItem> objects;
    AbstractCatalog<ComponentCatalogItem> components;
    AbstractCatalog<ColorCatalogItem> colors;
    AbstractCatalog<TextureCatalogItem> textures;
    AbstractCatalog<StickerCatalogItem> stickers;
    AbstractCatalog<EmojiCatalogItem> emoji;
    AbstractCatalog<AnimationCatalogItem> animations;
    AbstractCatalog<TaskCatalogItem> tasks; // also has the tutorial's missions
    AbstractCatalog<ZarvelTrackCatalogItem> track;
    AbstractCatalog<DropSystemEventCatalogItem> drops;
    BankBundleCatalog bank;
    BodyPartsCatalogManager bodyParts;
    std::vector<SecretCodeCatalogItem> codes;
    std::map<int, WorldFormula> formulas; // by the crafted object's id
    std::vector<RoomData> rooms;          // each with the objects that a new room has

    // Finds a row of any kind that can be owned. Null when there is none.
    AbstractCatalogItem* Find(ItemType type, int idItem) const;

    const RoomData& Room(int type) const; // throws for an unknown type

    // The experience that the item's first use earns.
    int Worth(ItemType type, int idItem) const;

    // Fits a stored object to its catalog row, which may have changed since: adds the parts and
    // switches that the object lacks, and drops the surplus. Clients can't paint an object that
    // lacks a part.
    static void Complete(const ObjectCatalogItem& row, std::vector<MaterialStructInstance>& look,
                         std::vector<ObjectExtraPropsInstance>& switches);
};
