/*
 * Keeps the list of registered places and picks a room with space for a player who asks for one by
 * id. When the wanted room is full or missing, the search goes through the original and its
 * numbered copies and opens the first number that doesn't exist yet. A copy of a loaded room also
 * gets that room's present objects.
 */
#include "server/rooms/Places.h"

#include "engine/core/Text.h"
#include "server/WorldServer.h"
#include "server/rooms/RoomContents.h"

#include <algorithm>

// Created on first use, so Add works from static initializers in other files, whatever their
// order.
static std::vector<Places::Place>& All() {
    static std::vector<Places::Place> places;
    return places;
}

bool Places::Add(const Place& place) {
    All().push_back(place);
    return true;
}

// The pointer is into the vector, so a later Add may invalidate it. Of two places with the same id
// the first is found.
const Places::Place* Places::Find(std::string_view id) {
    const auto found = std::ranges::find(All(), id, &Place::id);
    return found == All().end() ? nullptr : &*found;
}

static bool HasSpace(const WorldServer& world, const WorldRoom& room) {
    return int(room.people.size()) < world.catalogs.Room(room.roomType).maxUsers;
}

// "Forest_2" is a copy of "Forest".
static std::string OriginalOf(const std::string& id) {
    // "my_room" stays whole, since "room" is no number.
    const auto at = id.rfind('_');
    const bool isFurther = at != std::string::npos && engine::ParseInt(id.substr(at + 1));
    return isFurther ? id.substr(0, at) : id;
}

// Opens an outside area, or a further copy of it or of a public room. Homes have no copies.
static WorldRoom* Open(WorldServer& world, const std::string& original, int further) {
    RoomInformation room;
    WorldRoom* known = world.FindRoom(original);
    if (original == "Park" || original == "Forest") {
        room = {.roomType = original == "Park" ? RoomInformation::Park : RoomInformation::Forest,
                .roomName = original,
                .typeScene = TypeScene::Outside};
    } else if (known && known->IsPublicRoom()) {
        room = *known;
    } else {
        return nullptr;
    }
    room.roomIdInstance = original;
    if (further > 0) {
        room.roomIdInstance += "_" + std::to_string(further);
        room.roomName += " - " + std::to_string(further);
    }
    WorldRoom& opened = world.AddRoom(room, false);
    // `Of` reads the object list only while there is no layout, so any layout the new room has
    // must go first.
    if (known) {
        auto& contents = opened.Of<RoomContents>();
        contents.layout.reset();
        contents.objects = RoomContents::Tell(RoomContents::Of(world, *known));
    }
    return &opened;
}

// The owner gets into his home even when it is full. If "Forest" and "Forest_1" are full and
// "Forest_2" doesn't exist, that one is opened. Anybody else gets null for a full home, because
// Open refuses to copy it.
WorldRoom* Places::FindRoom(WorldServer& world, WorldPlayer& player, const std::string& id) {
    WorldRoom* room = world.FindRoom(id);
    if (room && (room->userId == player.userId || HasSpace(world, *room))) return room;
    const std::string original = OriginalOf(id);
    for (int further = 0;; ++further) {
        room = world.FindRoom(further == 0 ? original : original + "_" + std::to_string(further));
        if (!room) return Open(world, original, further);
        if (HasSpace(world, *room)) return room;
    }
}
