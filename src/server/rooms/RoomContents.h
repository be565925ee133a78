#pragma once

#include "server/rooms/RoomLayout.h"
#include "services/gameserver/DataObject.h"

#include <optional>
#include <string_view>

class WorldRoom;
class WorldServer;

// What stands in a room: kept and stored with it. Its grid is large, and only there while somebody
// is in the room.
struct RoomContents {
    static constexpr std::string_view Key = "contents";

    static RoomLayout& Of(const WorldServer& world, WorldRoom& room);
    static void Close(WorldRoom& room);

    static services::DataObject Tell(const RoomObjectData& object);
    static services::DataArray Tell(const RoomLayout& layout);
    services::DataArray ToFile() const;

    services::DataArray objects; // while there is no layout
    std::optional<RoomLayout> layout;
    services::DataArray unreadable; // then: they keep their place, though nobody sees them
};

template<>
std::optional<RoomContents> FromTrama(const services::DataObject* object);
template<>
services::DataObject ToTrama(const RoomContents& contents);
