/*
 * Lets a client play against a WorldServer in the same process, over a loopback network whose
 * answers can be spoiled. A request comes to Answer on the network's thread and goes to LetIn or
 * straight to the world, which replies through Send. Send passes the reply on or hands it to Fail.
 * The wanted failure and refusal are set from outside and each used up once, hence the atomic and
 * the mutex.
 */
#include "tools/playedserver/PlayedServer.h"

#include "services/Digest.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <chrono>

using services::Bytes;
using services::DataObject;

// Without a tutorial, players come into the hub at once.
static constexpr int NoTutorial = int(OnboardingStatus::TUTORIAL_VERSION::NONE);

// The constructor reads this once for the world, in milliseconds.
static std::int64_t Now() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

// Builds the bytes of an answer here, since Fail needs them to cut a frame in two.
static Bytes Frame(const std::string& command, const DataObject& answer) {
    using services::Envelope;
    return services::EncodeFrame(Envelope::Wrap(
        Envelope::Extension, Envelope::ExtensionCall,
        DataObject{}.Put("c", {services::ShortText{command}}).PutObject("p", answer)));
}

PlayedServer::PlayedServer() : _world({.tutorialVersion = NoTutorial}, Now()) {
    // Registers the first player while there is no network yet, so Send drops the replies. Leave
    // then frees the line for a real sign-in.
    _world.Login(*this, FirstNick,
                 services::Md5(std::string(Network::SessionToken) + FirstSignInId), "Home",
                 DataObject{}
                     .PutText("typeOperation", "typeOperationRegister")
                     .PutText("version", "1.0")
                     .PutText("userName", FirstNick));
    _world.Leave(*this);
    // Comes last, because requests can arrive on the network's thread as soon as it exists.
    _network.emplace([this](Network&, const Network::Request& request) { Answer(request); });
}

void PlayedServer::RefuseNext(std::string errorCode) {
    const std::lock_guard lock(_refusing);
    _refusal = std::move(errorCode);
}

void PlayedServer::Answer(const Network::Request& request) {
    // Only a stall is taken here, before the world hears of the request. Any other failure stays
    // in place until Send has an answer to spoil.
    Failure stalls = Failure::Stalls;
    if (_failure.compare_exchange_strong(stalls, Failure::None)) return;
    // A request without a command is a sign-in.
    if (request.command.empty()) return LetIn(request);
    _world.Receive(*this, request.command, request.parameters,
                   request.room >= 0 ? std::optional(request.room) : std::nullopt);
}

void PlayedServer::LetIn(const Network::Request& request) {
    _world.Leave(*this); // ends the previous player's session
    std::string refusal;
    {
        // The swap empties _refusal, so that it holds for one sign-in. The lock is released before
        // the world is called.
        const std::lock_guard lock(_refusing);
        refusal.swap(_refusal);
    }
    if (refusal.empty()) {
        return _world.Login(*this, request.userName, request.passwordDigest, request.zone,
                            request.parameters);
    }
    // The refusal has to come under the command that belongs to the kind of sign-in.
    const bool registers = request.parameters.GetText("typeOperation") == "typeOperationRegister";
    Send(registers ? "RegisterUser" : "LoginSmartfox",
         DataObject{}.PutInt("state", 2).PutText("errorCode", refusal), {});
}

void PlayedServer::Send(const std::string& command, const DataObject& out,
                        std::optional<int> room) {
    if (!_network) return; // null in the constructor, which registers a player
    // Takes the failure and resets it in one step. If the world sends several messages for one
    // request, only the first is spoiled.
    const Failure failure = _failure.exchange(Failure::None);
    if (failure == Failure::None) return _network->Respond(command, out, room.value_or(-1));
    Fail(failure, Frame(command, out));
}

void PlayedServer::Fail(Failure failure, const Bytes& answer) {
    // Rounds down: 13 bytes are split into 6 and 7.
    const auto middle = answer.begin() + static_cast<std::ptrdiff_t>(answer.size() / 2);
    switch (failure) {
    case Failure::Killed:
        return _network->CloseConnection();
    case Failure::Garbage:
        return _network->SendBytes({'H', 'T', 'T', 'P', '/', '1', '.', '1', ' ', '5', '0', '0'});
    case Failure::HalfFrame:
        _network->SendBytes({answer.begin(), middle});
        return _network->CloseConnection();
    case Failure::SlowFrame:
        _network->SendBytes({answer.begin(), middle});
        return _network->SendBytes({middle, answer.end()});
    default:
        return;
    }
}
