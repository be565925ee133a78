#pragma once

#include "services/gameserver/GameServerClient.h"

#include <deque>
#include <functional>
#include <vector>

namespace services {

// A client without a network: it keeps what is sent, and a test says what the server answers.
class ScriptedGameServerClient : public GameServerClient {
public:
    struct Request {
        std::string command; // empty for a login
        DataObject parameters;
        std::optional<GameServerRoom> room;
        std::string userName, password, zone; // only for a login
    };

    void Connect(const std::string& host, int port) override;
    void Login(const std::string& userName, const std::string& password, const std::string& zone,
               const DataObject& parameters) override;
    void SendExtension(const std::string& command, const DataObject& parameters,
                       const GameServerRoom* room) override;
    void ProcessEvents() override;

    // --- The server's side ---
    std::vector<Request> requests;
    std::function<void(const Request&)> onRequest; // may answer at once; heard in the next frame
    bool accepts = true;                           // whether connecting succeeds

    void Push(GameServerEvent event) { _events.push_back(std::move(event)); }
    void Respond(std::string command, DataObject params,
                 std::optional<GameServerRoom> room = std::nullopt);
    void LoseConnection();

private:
    void Close() override;
    void Keep(Request request);

    std::deque<GameServerEvent> _events;
    bool _connected = false;
};

} // namespace services
