#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <string>

class Qelm_AbstractTrama;

NAMED_ENUM(Qelm_ConnectionState, NONE, CONNECTED, CONNECTION_LOST);

struct Qelm_ConnectMultiuserParams {
    std::string ip;
    int port = 0;
};

// A transport carries requests to a game server, real or built in, and brings its answers to the
// bus.
class IMultiuser {
public:
    using ConnectCallback = engine::Callback<void(Qelm_ConnectionState)>;

    virtual ~IMultiuser() = default;

    // Qelm_Multiuser calls this on each transport that it installs, so that the transport resets
    // itself. Transports ignore the parameter.
    virtual void SetInstanceMultiuser(IMultiuser* multiuserInstance) = 0;
    virtual void Send(const Qelm_AbstractTrama& trama) = 0;
    virtual void Connect(const Qelm_ConnectMultiuserParams& parameters,
                         ConnectCallback callback) = 0;
    virtual bool Disconnect() = 0;
    virtual bool ReConnect() = 0;
    virtual Qelm_ConnectionState GetConnectionState() const = 0;
    virtual void SetConnectionState(Qelm_ConnectionState state) = 0;

private:
    friend class Qelm_Multiuser;

    // Tells the bus when the transport is gone.
    struct Presence : engine::Trackable {};
    Presence _presence;
};
