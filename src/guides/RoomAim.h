#pragma once

#include "Scripts/Qelm_Framework/UI_TutorialHand.h"

#include <optional>

class AbstractStationController;
class ObjectRoomController;
struct RoomObjectData;

// Where the hand points in a room, as it is seen at the moment.
struct RoomAim {
    using Place = UI_TutorialHand::Place;

    // Where a tap meets this object and nothing before it. Of one that is hidden: its foot.
    static Place At(ObjectRoomController& object);
    static Place At(AbstractStationController& station);
    static bool CanReach(ObjectRoomController& object); // a tap can meet it
    // Where an object finds room, near the middle of the screen: as a point of what lies there.
    // Without an object: there is no room for it. A finger that comes `from` the bag has to go up
    // rather than sideways, or it scrolls the list.
    static Place RoomFor(const RoomObjectData& object, std::optional<engine::Vec2> from = {});
};
