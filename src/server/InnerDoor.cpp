/*
 * Passes the client's calls straight to the world, and queues what the world answers until
 * ProcessEvents raises it in a frame. Requests are dropped, and the world isn't stepped, before
 * Connect and after either side has closed.
 */
#include "server/InnerDoor.h"

#include "services/Digest.h"

using services::DataObject;
using services::GameServerEvent;

InnerDoor::InnerDoor(std::shared_ptr<WorldServer> world, Clock clock)
    : _world(std::move(world)), _clock(std::move(clock)) {}

InnerDoor::~InnerDoor() {
    _world->Leave(*this);
}

void InnerDoor::Connect(const std::string&, int) {
    _connected = true;
    _events.push_back({.kind = GameServerEvent::Kind::Connection, .success = true});
}

void InnerDoor::Login(const std::string& userName, const std::string& password,
                      const std::string& zone, const DataObject& parameters) {
    if (!_connected) return;
    // The world expects the digest of its session token followed by the password, not the password
    // itself. An empty password stays empty instead of becoming a digest.
    const std::string digest =
        password.empty() ? "" : services::Md5(_world->sessionToken() + password);
    _world->Login(*this, userName, digest, zone, parameters);
}

void InnerDoor::SendExtension(const std::string& command, const DataObject& parameters,
                              const services::GameServerRoom* room) {
    if (!_connected) return;
    _world->Receive(*this, command, parameters,
                    room && room->id >= 0 ? std::optional(int(room->id)) : std::nullopt);
}

void InnerDoor::ProcessEvents() {
    if (_connected) _world->Step(_clock());
    // Handles only the events that are in the queue now: answers to them wait for the next frame.
    for (std::size_t left = _events.size(); left > 0 && !_events.empty(); --left) {
        // Taken out before it is raised, because a handler may end up in Close, which empties the
        // queue; that is also why the loop checks for an empty one.
        const GameServerEvent event = std::move(_events.front());
        _events.pop_front();
        Raise(event);
    }
}

void InnerDoor::Close() {
    _connected = false;
    _world->Leave(*this);
    _events.clear();
}

void InnerDoor::Send(const std::string& command, const DataObject& out, std::optional<int> room) {
    _events.push_back(
        {.kind = GameServerEvent::Kind::ExtensionResponse,
         .command = command,
         .params = out,
         .room = room ? std::optional(services::GameServerRoom{*room, ""}) : std::nullopt});
}

void InnerDoor::RefuseLogin(int errorCode) {
    _events.push_back({.kind = GameServerEvent::Kind::LoginError, .errorCode = errorCode});
}

void InnerDoor::Close(Reason) {
    // A second call adds no second ConnectionLost, and answers already in the queue are still
    // raised before it.
    if (std::exchange(_connected, false)) {
        _events.push_back({.kind = GameServerEvent::Kind::ConnectionLost});
    }
}
