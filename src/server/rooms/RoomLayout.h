#pragma once

#include "data/rooms/Matrix.h"
#include "data/rooms/RoomData.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// The objects of a room and the grid that they stand on, with the same rules as in the client.
// Whether a player may change them is checked elsewhere.
class RoomLayout {
public:
    using Objects = std::map<std::string, RoomObjectData>; // by idInstance

    explicit RoomLayout(const RoomData& geometry);

    const Objects& objects() const { return _objects; }
    const RoomObjectData* Find(const std::string& idInstance) const;
    int CountRemovable() const;

    // In an order in which they can be placed one by one: whatever carries others comes first.
    std::vector<const RoomObjectData*> FromTheFloorUp() const;

    // Puts back an object that stood there before, without checking that it fits.
    void Restore(RoomObjectData object);

    // These return false, and change nothing, when the object doesn't fit.
    bool Add(RoomObjectData object);
    bool Move(const std::string& idInstance, const Tile& position, FlipTypes flip);
    bool SetState(const std::string& idInstance, const std::string& property, int state);

    void Remove(const std::string& idInstance);
    void ForgetExperience(const std::string& idInstance); // call it when the experience is earned

    // Whether players may pick it up: it isn't part of the building, and nothing stands on it.
    bool IsLoose(const RoomObjectData& object) const;

    // Some kinds are painted together, as the walls are. Returns the objects that have changed.
    using Look = std::vector<MaterialStructInstance>;
    std::vector<const RoomObjectData*> Paint(const std::string& idInstance,
                                             const std::function<void(Look&)>& paint);

    // The nearest cell where a player can stand, with nobody on it or within `elbows` cells of it.
    // Nothing when there is none.
    std::optional<Tile> FindFreeCell(const Tile& near, int elbows = 0) const;

    Matrix grid; // also knows who stands where

private:
    bool Replace(RoomObjectData& object, const RoomObjectData& changed);

    Objects _objects;
};
