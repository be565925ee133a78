/*
 * Runs a start-up phase as a chain of timed steps and turns network answers into the result of the
 * current one. BeginStep puts a record into EventConnectionState and notes its key, error and
 * deadline. The answer handlers end that record through SucceedStep or FailStep, while the routine
 * that waits polls HasStepEnded. One key is current at a time, so an answer for another key
 * changes nothing.
 */
#include "startup/AbstractConnectionPhase.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "business/RemoteConfigManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/core/Scheduler.h"
#include "engine/core/World.h"
#include "protocol/connection/GenerateUserHash.h"

#include <charconv>
#include <optional>

static constexpr float HashTimeOut = 30;
static constexpr float ConnectionTimeOut = 30;

// Accepts the text only if all of it is a number that fits an int: "8080" gives 8080, while "",
// "80x" and " 80" give nothing.
static std::optional<int> ReadPort(const std::string& text) {
    int port = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, port);
    return error == std::errc() && stop == end ? std::optional(port) : std::nullopt;
}

void AbstractConnectionPhase::StartPhase(Callback callback) {
    _callback = std::move(callback);
    engine::World::Current().scheduler().Start(Run(), this);
}

void AbstractConnectionPhase::BeginStep(std::string key, float timeOut, ErrorID error) {
    // The record is put before the key is moved into _step, since the move leaves `key` without a
    // known value.
    EventConnectionState::PutEventState(key, {key});
    _step = std::move(key);
    _timeOutError = error;
    _timeOutAt = engine::World::Current().time() + timeOut;
}

// The deadline is checked by this poll, not by a timer: a step begun at second 100 with 30 seconds
// gets its error at the first poll from second 130 on. An answer that came before that poll wins,
// even if the deadline has passed.
bool AbstractConnectionPhase::HasStepEnded() {
    if (IsAwaited(_step) && engine::World::Current().time() >= _timeOutAt) {
        step().SetError(_timeOutError);
    }
    return !IsAwaited(_step);
}

bool AbstractConnectionPhase::IsAwaited(std::string_view key) const {
    // The first test turns away answers for an earlier step, the second those for a step that
    // already has its result, for example a time-out.
    return key == _step && !EventConnectionState::HasEnded(key);
}

void AbstractConnectionPhase::SucceedStep(std::string_view key) {
    if (IsAwaited(key)) step().SetSucceed();
}

void AbstractConnectionPhase::FailStep(std::string_view key, ErrorID error) {
    if (IsAwaited(key)) step().SetError(error);
}

void AbstractConnectionPhase::GenerateHashForUserConnected() {
    BeginStep("FirebaseGenerateHash", HashTimeOut, ErrorID::GENERATE_USER_HASH);
    auto& multiuser = Qelm_Multiuser::Instance();
    // Subscribes after BeginStep and before Send, so that even an immediate answer finds a
    // listener and an awaited step.
    multiuser.Suscribe("FirebaseGenerateHash", {this, &AbstractConnectionPhase::HashGenerated});
    multiuser.Send(OutputGenerateUserHashFirebase(GameData::userInformation().userIdFirebase));
}

void AbstractConnectionPhase::HashGenerated(const Qelm_AbstractIncomingTrama& trama) {
    Qelm_Multiuser::Instance().Unsuscribe(trama.TramaID(),
                                          {this, &AbstractConnectionPhase::HashGenerated});
    const auto* reply = trama.As<IncomingGenerateUserHashFirebase>();
    if (!reply || reply->state() != Qelm_TramaResult::OPERATION_SUCCEED) {
        return FailStep("FirebaseGenerateHash", ErrorID::GENERATE_USER_HASH);
    }
    GameData::userInformation().hash = reply->hash;
    SucceedStep("FirebaseGenerateHash");
}

void AbstractConnectionPhase::ConnectSmartfox() {
    auto& multiuser = Qelm_Multiuser::Instance();
    multiuser.ReConnect();
    const auto& configuration = RemoteConfigManager::Instance();
    const std::string ip = configuration.GetData("smartfoxIp");
    const auto port = ReadPort(configuration.GetData("smartfoxPort"));
    BeginStep("ConnectSmartfox", ConnectionTimeOut, ErrorID::CONNECT_SMARTFOX_ERROR);
    // The step has to begin before this, since SetError writes to its record. A port that can't be
    // read then fails the step at once instead of after 30 seconds.
    if (!port) return step().SetError(ErrorID::CONNECT_SMARTFOX_ERROR);
    multiuser.Connect({ip, *port}, {this, &AbstractConnectionPhase::Connected});
}

void AbstractConnectionPhase::Connected(Qelm_ConnectionState state) {
    if (state == Qelm_ConnectionState::CONNECTED) return SucceedStep("ConnectSmartfox");
    FailStep("ConnectSmartfox", ErrorID::CONNECT_SMARTFOX_ERROR);
}
