#pragma once

#include "services/gameserver/Codec.h"

#include <functional>
#include <memory>
#include <string>

namespace services {

// A game server on this machine's loopback address that tests and measurements script. It greets
// whoever connects; everything else is up to its script. One client at a time.
class LoopbackGameServer {
public:
    struct Request {
        std::string command; // empty for a login
        DataObject parameters;
        int room = -1;
        std::string userName, passwordDigest, zone; // only for a login
    };
    // Called on the server's thread.
    using Script = std::function<void(LoopbackGameServer&, const Request&)>;

    explicit LoopbackGameServer(Script script = {}, bool greets = true);
    ~LoopbackGameServer();

    int port() const;

    // These may be called from any thread.
    void Respond(const std::string& command, const DataObject& parameters, int room = -1);
    void Send(const DataObject& message);
    void SendBytes(Bytes bytes);
    void CloseConnection();

    static constexpr const char* SessionToken = "0123456789abcdef";

private:
    struct Side;
    std::unique_ptr<Side> _side;
};

} // namespace services
