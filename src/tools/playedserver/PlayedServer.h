#pragma once

#include "services/gameserver/LoopbackGameServer.h"

#include <atomic>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

// A game server on this machine: it takes whoever registers, and everybody owns a few entries of
// each of the built-in catalogs. One player is there from the start.
class PlayedServer {
public:
    static constexpr const char* FirstSignInId = "player";
    static constexpr const char* FirstNick = "Ana";

    PlayedServer();

    int port() const { return _network.port(); }

    // In place of letting the next player in: "InvalidVersion", "DatabaseNotReady" ...
    void RefuseNext(std::string errorCode);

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

    struct Player {
        std::string nick;
        services::DataObject skin; // empty: no figure yet
    };

    static Answers MakeAnswers();
    std::map<std::string, Player> FirstPlayer() const;
    void Answer(Network& network, const Network::Request& request);
    std::optional<services::DataObject> Find(const Network::Request& request);
    services::DataObject Enter(const Network::Request& request);
    static void Fail(Network& network, Failure failure, const services::Bytes& answer);

    const Answers _answers;
    std::atomic<Failure> _failure = Failure::None;
    std::map<std::string, Player> _players = FirstPlayer(); // by the digest of their sign-in id
    Player* _player = nullptr;                              // who has entered last
    std::mutex _refusing;
    std::string _refusal;
    Network _network; // its thread reads the others
};
