/*
 * Records a heart that a player gives to a room: the giver's list and the room's counter change
 * together, both are saved, and everyone in the room hears the new total.
 */
#include "server/GivenHearts.h"

#include "data/RecordKeys.h"
#include "server/WorldServer.h"

#include <algorithm>

template<>
struct Describe<GivenHearts> {
    static constexpr RecordInfo Info{"GivenHearts"};
    static void Keys(auto& key, auto& r) { key("rooms", r.rooms); }
};
DEFINE_RECORD(GivenHearts);

bool GivenHearts::Contains(const std::string& roomIdInstance) const {
    return std::ranges::find(rooms, roomIdInstance) != rooms.end();
}

// Doesn't look for an earlier heart, so the caller asks Contains first, as Neighbours::Admire
// does; a second call would list the room twice and count it again.
void GivenHearts::Give(WorldServer& world, WorldPlayer& giver, WorldRoom& room,
                       services::DataArray statistics) {
    giver.Of<GivenHearts>().rooms.push_back(room.roomIdInstance);
    ++room.roomHearts;
    world.Save(giver);
    world.Save(room);
    world.SendAll(room, "RoomHeartModify",
                  services::DataObject{}
                      .PutInt("state", 0)
                      .PutArray("userStatistics", std::move(statistics))
                      .PutText("userId", giver.userId)
                      .PutInt("roomHearts", room.roomHearts)
                      .PutBool("flagIncreaseRoomHearts", true));
}
