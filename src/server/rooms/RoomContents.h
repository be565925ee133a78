#pragma once

#include "server/rooms/RoomLayout.h"
#include "services/gameserver/DataObject.h"

#include <optional>
#include <string_view>

class WorldRoom;
class WorldServer;

// The objects of a room, kept and stored with it. The layout has a large grid, so it exists only
// while somebody is in the room.
struct RoomContents {
    static constexpr std::string_view Key = "contents";

    static RoomLayout& Of(const WorldServer& world, WorldRoom& room);
    static void Close(WorldRoom& room);

    static services::DataObject Tell(const RoomObjectData& object);
    static services::DataArray Tell(const RoomLayout& layout);
    services::DataArray ToFile() const;

    services::DataArray objects; // empty while there is a layout
    std::optional<RoomLayout> layout;
    services::DataArray unreadable; // objects that `layout` couldn't take; they stay in the file
};

template<>
std::optional<RoomContents> FromTrama(const services::DataObject* object);
template<>
services::DataObject ToTrama(const RoomContents& contents);
