#pragma once

#include "data/catalogs/AbstractCatalogItem.h"
#include "data/rooms/ObjectLook.h"
#include "data/rooms/Tile.h"

#include <array>
#include <memory>
#include <optional>

namespace engine {
class Texture;
}

// One part of a catalog object: its material, and the changes that it allows. An unreadable part
// stays in the list, hidden, so that the others keep their indices.
struct MaterialStructObjCat {
    int id = 0; // index of the child in the model
    bool inactive = false;
    bool uneditable = false;
    int surfaceType = 0; // the id of a SurfaceItem
    std::string materialColor;
    bool noApplyColor = false;

    bool operator==(const MaterialStructObjCat&) const = default;

    static MaterialStructObjCat Unreadable();
    bool isUnreadable() const { return id < 0; }
};
RECORD(MaterialStructObjCat);

// One state of an interactive property.
struct ObjectExtraPropsObjCatState {
    std::string sound;       // played on entering the state; empty: none
    std::string tilesString; // the footprint in this state; empty: the object's own
};
RECORD(ObjectExtraPropsObjCatState);

// Something that a tap changes about an object.
struct ObjectExtraPropsObjCat {
    std::string type;          // "chg_state_on_tap", "chg_material_state_on_tap"
    std::string classProperty; // the component that carries out the change
    std::vector<ObjectExtraPropsObjCatState> states;
    std::string materialLayer; // the part whose material shows the state
};
RECORD(ObjectExtraPropsObjCat);

// Furniture, decoration, and the walls and floors of rooms.
class ObjectCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::OBJECT;
    ItemType itemType() const override { return Kind; }

    static constexpr std::array ObjectTypesOnFloor{ObjectTypes::NORMAL, ObjectTypes::CHAIR};

    ObjectTypes objectType = ObjectTypes::NORMAL;
    std::string tilesString;
    std::vector<MaterialStructObjCat> materialStruct;
    std::vector<MaterialStructInstance> materialInstance; // the object's original look
    std::vector<ObjectExtraPropsObjCat> extraProps;
    std::vector<ObjectExtraPropsInstance> extraPropsDefault;
    std::optional<std::vector<int>> tags;
    RareType rareType = RareType::NORMAL;
    bool member = false;
    bool isExchangeable = false;
    // Players may move it, turn it or put it back into the bag. False for parts of the building.
    bool isRemovable = false;
    bool affectSameType = false;               // painting one paints all of its type in the room
    float scaleInCatalog = 0;                  // the preview's scale in the store
    std::shared_ptr<engine::Texture> snapshot; // its preview, once rendered

    void UpdateData(const AbstractCatalogItem& newer) override;

    // The footprint. An object whose footprint cannot be read has none and cannot be placed.
    const std::vector<Tile>& tiles() const;
    std::string GetSnapshotName() const { return "snapshotItem_" + namePrefab; }

    // How the parts look while the player holds the object where it can't be placed.
    const std::vector<MaterialStructObjCat>& GetInvalidMaterialObjCat() const;

    const ObjectExtraPropsObjCat* GetExtraPropObjCatByType(std::string_view type) const;
    bool HasTag(int tag) const;
    bool AllowStickers() const; // whether any part takes stickers
    bool IsFloor() const { return objectType == ObjectTypes::FLOOR; }
    bool IsWall() const { return objectType == ObjectTypes::WALL; }
    bool IsWallObject() const; // hangs on a wall

private:
    mutable std::optional<std::vector<Tile>> _tiles;
    mutable std::optional<std::vector<MaterialStructObjCat>> _invalidMaterial;
};
RECORD(ObjectCatalogItem);
