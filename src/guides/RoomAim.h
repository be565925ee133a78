#pragma once

#include "Scripts/Qelm_Framework/UI_TutorialHand.h"

#include <optional>

class AbstractStationController;
class ObjectRoomController;
struct RoomObjectData;

// Where the hand points in a room, in the current view.
struct RoomAim {
    using Place = UI_TutorialHand::Place;

    // Where a tap hits the object and nothing in front of it; if it is hidden, just above its foot.
    static Place At(ObjectRoomController& object);
    static Place At(AbstractStationController& station);
    static bool CanReach(ObjectRoomController& object); // a tap can hit it
    // A place where the object fits, near the middle of the screen: a point on whatever lies there.
    // If it fits nowhere, the returned place has no object. `from` is where a drag out of the bag
    // begins: the place is then well above it, since a sideways drag would scroll the list.
    static Place RoomFor(const RoomObjectData& object, std::optional<engine::Vec2> from = {});
};
