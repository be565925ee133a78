#pragma once

#include <string_view>

// A request to the game server, named by its command.
class Qelm_AbstractTrama {
public:
    virtual ~Qelm_AbstractTrama() = default;

    virtual std::string_view TramaID() const = 0;

    // Writes the request to the game server. The transport calls this; the game calls
    // Qelm_Multiuser::Send.
    virtual void Send() const = 0;
};
