#pragma once

#include "data/catalogs/AbstractCatalog.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/rooms/RoomData.h"

#include <map>

// Who uses a catalog's rows includes them.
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

// What an object is made of. A component, an object or, of kind TAG, any object that has the tag.
struct WorldFormula {
    bool isActive = false;
    std::vector<StructItemData> ingredients;
};

// The world's own rows: those of GameData belong to the one player who is signed in, and go with
// him.
struct WorldCatalogs {
    WorldCatalogs();

    AbstractCatalog<ObjectCatalogItem> objects;
    AbstractCatalog<ComponentCatalogItem> components;
    AbstractCatalog<ColorCatalogItem> colors;
    AbstractCatalog<TextureCatalogItem> textures;
    AbstractCatalog<StickerCatalogItem> stickers;
    AbstractCatalog<EmojiCatalogItem> emoji;
    AbstractCatalog<AnimationCatalogItem> animations;
    AbstractCatalog<TaskCatalogItem> tasks; // and the tutorial's missions
    AbstractCatalog<ZarvelTrackCatalogItem> track;
    AbstractCatalog<DropSystemEventCatalogItem> drops;
    BankBundleCatalog bank;
    BodyPartsCatalogManager bodyParts;
    std::vector<SecretCodeCatalogItem> codes;
    std::map<int, WorldFormula> formulas; // by the object
    std::vector<RoomData> rooms;          // with what stands in a new one

    // The row of any kind that can be owned; null when there is none.
    AbstractCatalogItem* Find(ItemType type, int idItem) const;

    const RoomData& Room(int type) const; // throws for a type that there isn't

    // The experience that its first use earns.
    int Worth(ItemType type, int idItem) const;

    // What was stored before its row had all its parts and switches gets the new ones as they come:
    // clients paint nothing that has fewer than its row.
    static void Complete(const ObjectCatalogItem& row, std::vector<MaterialStructInstance>& look,
                         std::vector<ObjectExtraPropsInstance>& switches);
};
