#pragma once

#include "server/WorldServer.h"
#include "services/gameserver/GameServerClient.h"

#include <deque>
#include <functional>
#include <memory>

// Connects the client to a world inside this program, without a network. Answers come in a later
// frame, as they would over a network. The world's time stops while its client is not connected.
class InnerDoor final : public services::GameServerClient, private WorldLine {
public:
    using Clock = std::function<std::int64_t()>; // milliseconds since 1970

    InnerDoor(std::shared_ptr<WorldServer> world, Clock clock);
    ~InnerDoor() override;

    void Connect(const std::string& host, int port) override;
    void Login(const std::string& userName, const std::string& password, const std::string& zone,
               const services::DataObject& parameters) override;
    void SendExtension(const std::string& command, const services::DataObject& parameters,
                       const services::GameServerRoom* room) override;
    void ProcessEvents() override;

private:
    void Close() override; // the client hangs up

    void Send(const std::string& command, const services::DataObject& out,
              std::optional<int> room) override;
    void RefuseLogin(int errorCode) override;
    void Close(Reason reason) override; // the world hangs up

    std::shared_ptr<WorldServer> _world;
    Clock _clock;
    bool _connected = false;
    std::deque<services::GameServerEvent> _events;
};
