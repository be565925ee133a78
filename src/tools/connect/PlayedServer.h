#pragma once

#include "services/gameserver/LoopbackGameServer.h"

#include <atomic>
#include <map>
#include <string>
#include <string_view>
#include <utility>

// A game server on this machine that knows one player, the built-in catalogs, and a bag with a few
// entries of each.
class PlayedServer {
public:
    PlayedServer();

    int port() const { return _network.port(); }

    enum class Failure { None, Killed, Stalls, Garbage, HalfFrame, SlowFrame };
    static constexpr std::pair<std::string_view, Failure> Failures[] = {
        {"is killed", Failure::Killed},
        {"stalls", Failure::Stalls},
        {"sends garbage", Failure::Garbage},
        {"sends half an answer and hangs up", Failure::HalfFrame},
        {"sends its answer in two pieces", Failure::SlowFrame},
    };
    void FailNext(Failure failure) { _failure = failure; } // in place of the next answer

private:
    using Network = services::LoopbackGameServer;
    using Answers = std::map<std::string, services::DataObject>;

    static Answers MakeAnswers();
    void Answer(Network& network, const Network::Request& request);
    static void Fail(Network& network, Failure failure, const services::Bytes& answer);

    const Answers _answers;
    std::atomic<Failure> _failure = Failure::None;
    Network _network; // its thread reads the others
};
