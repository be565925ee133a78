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

// What a catalog object's part is made of, and what may be changed about it. A part that could not
// be read keeps its place, hidden.
struct MaterialStructObjCat {
    int id = 0; // index of the child in the model
    bool inactive = false;
    bool uneditable = false;
    int surfaceType = 0; // of SurfaceTypeManager
    std::string materialColor;
    bool noApplyColor = false;

    bool operator==(const MaterialStructObjCat&) const = default;

    static MaterialStructObjCat Unreadable();
    bool isUnreadable() const { return id < 0; }
};
RECORD(MaterialStructObjCat);

// One state of an interactive property.
struct ObjectExtraPropsObjCatState {
    std::string sound;       // on entering; empty for none
    std::string tilesString; // the footprint while in it; empty: the object's own
};
RECORD(ObjectExtraPropsObjCatState);

// Something that a tap changes about an object.
struct ObjectExtraPropsObjCat {
    std::string type;          // "chg_state_on_tap", "chg_material_state_on_tap"
    std::string classProperty; // the behaviour that runs it
    std::vector<ObjectExtraPropsObjCatState> states;
    std::string materialLayer; // the part whose material shows the state
};
RECORD(ObjectExtraPropsObjCat);

// Furniture, decoration, and what rooms are built of.
class ObjectCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::OBJECT;
    ItemType itemType() const override { return Kind; }

    // What stands on the floor.
    static constexpr std::array ObjectTypesOnFloor{ObjectTypes::NORMAL, ObjectTypes::CHAIR};

    ObjectTypes objectType = ObjectTypes::NORMAL;
    std::string tilesString;
    std::vector<MaterialStructObjCat> materialStruct;
    std::vector<MaterialStructInstance> materialInstance; // the look it comes with
    std::vector<ObjectExtraPropsObjCat> extraProps;
    std::vector<ObjectExtraPropsInstance> extraPropsDefault;
    std::optional<std::vector<int>> tags;
    RareType rareType = RareType::NORMAL;
    bool member = false;
    bool isExchangeable = false;
    bool isRemovable = false;                  // may be moved and turned
    bool affectSameType = false;               // painting one paints all of its type in the room
    float scaleInCatalog = 0;                  // of its preview in the store
    std::shared_ptr<engine::Texture> snapshot; // kept by who renders previews

    void UpdateData(const AbstractCatalogItem& newer) override;

    // The footprint. An object whose footprint cannot be read has none and cannot be placed.
    const std::vector<Tile>& tiles() const;
    std::string GetSnapshotName() const { return "snapshotItem_" + namePrefab; }

    // The parts as they show that the object cannot stand where it is.
    const std::vector<MaterialStructObjCat>& GetInvalidMaterialObjCat() const;

    const ObjectExtraPropsObjCat* GetExtraPropObjCatByType(std::string_view type) const;
    bool HasTag(int tag) const;
    bool AllowStickers() const; // on one part at least
    bool IsFloor() const { return objectType == ObjectTypes::FLOOR; }
    bool IsWall() const { return objectType == ObjectTypes::WALL; }
    bool IsWallObject() const; // hangs on a wall

private:
    mutable std::optional<std::vector<Tile>> _tiles;
    mutable std::optional<std::vector<MaterialStructObjCat>> _invalidMaterial;
};
RECORD(ObjectCatalogItem);
