#pragma once

#include "services/gameserver/DataObject.h"

#include <optional>
#include <string>

namespace services {

struct GameServerRoom {
    std::int32_t id = -1;
    std::string name;
};

// What a GameServerClient tells its listeners. Each kind fills the fields that are named beside it.
struct GameServerEvent {
    enum class Kind {
        Connection,        // success
        ConnectionLost,    // message: the reason
        LoginError,        // errorCode, message
        ExtensionResponse, // command, params, and the room if one sent it
        JoinRoom,          // room: where the server has put the player
        PublicMessage,     // message, room
        UserEnterRoom,     // params: the room and the user
        UserExitRoom,      // the same
        Info,              // message
        Warning,
        Error,
    };
    static constexpr std::size_t Kinds = 11;

    Kind kind;
    bool success = false;
    int errorCode = 0;
    std::string message;
    std::string command;
    std::optional<DataObject> params; // absent if the payload isn't an object
    std::optional<GameServerRoom> room;
};

} // namespace services
