#pragma once

#include "services/gameserver/GameServerClient.h"

#include <chrono>
#include <memory>

namespace services {

// The client that talks to a real game server over TCP. Reading, writing and decoding happen on a
// thread of their own; nothing here blocks.
class TcpGameServerClient : public GameServerClient {
public:
    explicit TcpGameServerClient(
        std::chrono::milliseconds connectTimeout = std::chrono::seconds(10));
    ~TcpGameServerClient() override;

    void Connect(const std::string& host, int port) override;
    void Login(const std::string& userName, const std::string& password, const std::string& zone,
               const DataObject& parameters) override;
    void SendExtension(const std::string& command, const DataObject& parameters,
                       const GameServerRoom* room) override;

    // Stops after some milliseconds and goes on in the next frame, so that a flood of events never
    // stalls a frame.
    void ProcessEvents() override;

private:
    class Connection;

    void Close() override;
    void Send(const DataObject& message);
    void Handle(const DataObject& message);
    void HandleSystem(int action, const DataObject& payload);
    void HandleExtension(const DataObject& payload);
    void HandleLogin(const DataObject& payload);

    std::chrono::milliseconds _connectTimeout;
    std::shared_ptr<Connection> _connection;
    std::string _sessionToken;
    std::string _leaveReason; // given by the server shortly before it closes the connection
    std::size_t _compressAbove = 0;
    bool _connected = false;
};

} // namespace services
