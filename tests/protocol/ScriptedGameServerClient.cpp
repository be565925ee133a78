/*
 * Stands in for the network: Login and SendExtension record what the game sends, and Push, Respond
 * and LoseConnection queue what the server says. Queued events reach the game when ProcessEvents
 * is called, not before. Nothing is recorded while there is no connection, so Connect has to
 * succeed first.
 */
#include "protocol/ScriptedGameServerClient.h"

#include <utility>

namespace services {

void ScriptedGameServerClient::Connect(const std::string&, int) {
    _connected = accepts;
    Push({.kind = GameServerEvent::Kind::Connection, .success = accepts});
}

void ScriptedGameServerClient::Login(const std::string& userName, const std::string& password,
                                     const std::string& zone, const DataObject& parameters) {
    Keep({"", parameters, std::nullopt, userName, password, zone});
}

void ScriptedGameServerClient::SendExtension(const std::string& command,
                                             const DataObject& parameters,
                                             const GameServerRoom* room) {
    Keep({command, parameters, room ? std::optional(*room) : std::nullopt, "", "", ""});
}

void ScriptedGameServerClient::Keep(Request request) {
    if (!_connected) return;
    requests.push_back(std::move(request));
    // Passes a copy, because the callback may cause another request, and a growing vector would
    // leave a reference into it dangling.
    if (onRequest) onRequest(Request(requests.back()));
}

void ScriptedGameServerClient::Respond(std::string command, DataObject params,
                                       std::optional<GameServerRoom> room) {
    Push({.kind = GameServerEvent::Kind::ExtensionResponse,
          .command = std::move(command),
          .params = std::move(params),
          .room = std::move(room)});
}

void ScriptedGameServerClient::LoseConnection() {
    // The exchange makes a second loss without a new connection silent.
    if (std::exchange(_connected, false)) Push({.kind = GameServerEvent::Kind::ConnectionLost});
}

void ScriptedGameServerClient::ProcessEvents() {
    // The count is fixed at the start, so events queued by a handler wait for the next call. The
    // check for an empty queue is needed because a handler may close the client and clear it.
    for (std::size_t left = _events.size(); left > 0 && !_events.empty(); --left) {
        const GameServerEvent event = std::move(_events.front());
        _events.pop_front();
        Raise(event);
    }
}

void ScriptedGameServerClient::Close() {
    _connected = false;
    _events.clear();
}

} // namespace services
