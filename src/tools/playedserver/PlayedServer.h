#pragma once

#include "server/WorldServer.h"
#include "services/gameserver/LoopbackGameServer.h"

#include <atomic>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

// A new world on this machine, behind a network that fails when it is told to. One player is
// registered from the start. Time stands still in the world, so that nothing comes between a
// question and its answer.
class PlayedServer : private WorldLine {
public:
    static constexpr const char* FirstSignInId = "player";
    static constexpr const char* FirstNick = "Ana";

    PlayedServer();

    int port() const { return _network->port(); }

    // Refuses the next sign-in with this error code: "InvalidVersion", "DatabaseNotReady" ...
    void RefuseNext(std::string errorCode);

    enum class Failure { None, Killed, Stalls, Garbage, HalfFrame, SlowFrame };
    static constexpr std::pair<std::string_view, Failure> Failures[] = {
        {"is killed", Failure::Killed},
        {"stalls", Failure::Stalls},
        {"sends garbage", Failure::Garbage},
        {"sends half an answer and hangs up", Failure::HalfFrame},
        {"sends its answer in two pieces", Failure::SlowFrame},
    };
    void FailNext(Failure failure) { _failure = failure; } // the next answer fails like this

private:
    using Network = services::LoopbackGameServer;

    void Answer(const Network::Request& request);
    void LetIn(const Network::Request& request);
    void Fail(Failure failure, const services::Bytes& answer);

    void Send(const std::string& command, const services::DataObject& out,
              std::optional<int> room) override;
    void RefuseLogin(int) override { _network->CloseConnection(); }
    void Close(Reason) override { _network->CloseConnection(); }

    std::atomic<Failure> _failure = Failure::None;
    std::mutex _refusing;
    std::string _refusal;
    WorldServer _world;
    std::optional<Network> _network; // its thread runs the world
};
