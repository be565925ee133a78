#pragma once

#include "engine/core/Callback.h"
#include "services/gameserver/GameServerEvent.h"

#include <array>
#include <cstdint>
#include <string>

namespace services {

// The connection to a game server. Everything that arrives waits until ProcessEvents, which calls
// the listeners on the caller's thread, in the order of arrival.
//
// A listener may do anything while it is called: remove itself, add others, send, disconnect, even
// let go of the client, as long as whoever called ProcessEvents holds it. If a listener throws, the
// exception is logged, and everything else goes on.
class GameServerClient {
public:
    using Listener = engine::Callback<void(const GameServerEvent&)>;

    virtual ~GameServerClient() = default;

    // Ends in exactly one Connection event, unless Disconnect comes first. Call it once per client.
    virtual void Connect(const std::string& host, int port) = 0;

    // Ends the connection without an event: waiting events are dropped, and all listeners are
    // removed.
    void Disconnect();

    // The answer is an extension response of the zone, or a LoginError event.
    virtual void Login(const std::string& userName, const std::string& password,
                       const std::string& zone, const DataObject& parameters) = 0;

    // Without a room the request goes to the zone. Does nothing while there is no connection.
    virtual void SendExtension(const std::string& command, const DataObject& parameters,
                               const GameServerRoom* room = nullptr) = 0;

    void AddListener(GameServerEvent::Kind kind, Listener listener);
    void RemoveListener(GameServerEvent::Kind kind, const Listener& listener);

    // Call once a frame.
    virtual void ProcessEvents() = 0;

protected:
    virtual void Close() = 0;

    void Raise(const GameServerEvent& event);

private:
    std::array<engine::WalkableList<Listener>, GameServerEvent::Kinds> _listeners;
    std::uint64_t _disconnects = 0;
};

} // namespace services
