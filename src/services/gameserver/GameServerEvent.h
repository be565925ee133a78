#pragma once

#include "services/gameserver/DataObject.h"

#include <optional>
#include <string>

namespace services {

struct GameServerRoom {
    std::int32_t id = -1;
    std::string name;
};

// Something that a game server's client tells its listeners. Each kind fills the fields beside it.
struct GameServerEvent {
    enum class Kind {
        Connection,        // success
        ConnectionLost,    // message: the reason
        LoginError,        // errorCode, message
        ExtensionResponse, // command, params, room when it comes from one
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
    std::optional<DataObject> params; // absent when what came is no object
    std::optional<GameServerRoom> room;
};

} // namespace services
