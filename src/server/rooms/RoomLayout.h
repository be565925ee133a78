#pragma once

#include "data/rooms/Matrix.h"
#include "data/rooms/RoomData.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// What stands in a room, and where: the grid and the objects by the rules that the client has, too.
// Who may change something is not asked here.
class RoomLayout {
public:
    using Objects = std::map<std::string, RoomObjectData>; // by instance

    explicit RoomLayout(const RoomData& geometry);

    const Objects& objects() const { return _objects; }
    const RoomObjectData* Find(const std::string& idInstance) const;
    int CountRemovable() const;

    // In an order in which they can be put up one after the other: what carries comes first.
    std::vector<const RoomObjectData*> FromTheFloorUp() const;

    // As it has stood there before: nobody asks whether it fits.
    void Restore(RoomObjectData object);

    // False, and nothing changed, when it doesn't fit.
    bool Add(RoomObjectData object);
    bool Move(const std::string& idInstance, const Tile& position, FlipTypes flip);
    bool SetState(const std::string& idInstance, const std::string& property, int state);

    void Remove(const std::string& idInstance);
    void ForgetExperience(const std::string& idInstance); // it has been earned

    // Whether players may take it up: it isn't part of the building, and carries nothing.
    bool IsLoose(const RoomObjectData& object) const;

    // Some kinds are painted together, as the walls are. Answers which objects have changed.
    using Look = std::vector<MaterialStructInstance>;
    std::vector<const RoomObjectData*> Paint(const std::string& idInstance,
                                             const std::function<void(Look&)>& paint);

    // The nearest cell where somebody can stand and nobody does, nor so many cells around; nothing
    // in a room without one.
    std::optional<Tile> FindFreeCell(const Tile& near, int elbows = 0) const;

    Matrix grid; // also knows who stands where

private:
    bool Replace(RoomObjectData& object, const RoomObjectData& changed);

    Objects _objects;
};
