/*
 * Takes the player through three steps in a fixed order: the user hash, the connection, and the
 * derived class's request. A step begins only after the one before has succeeded, and the last
 * result goes to Complete, whether good or bad. Answered and ConnectionLost both end the third
 * step, whose key is _request.
 */
#include "startup/AbstractEntryPhase.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/connection/Login.h"
#include "startup/AuthFlowTrace.h"

static constexpr float AnswerTimeOut = 30;

engine::Routine AbstractEntryPhase::Run() {
    GenerateHashForUserConnected();
    co_await StepEnded();
    if (step().eventState != EventState::SUCCEED) {
        Complete(step());
        co_return;
    }
    TraceAuthFlow("generateHash: " + engine::EnumName(step().eventState));

    ConnectSmartfox();
    co_await StepEnded();
    if (step().eventState != EventState::SUCCEED) {
        Complete(step());
        co_return;
    }

    // The step and both subscriptions must be in place before SendRequest, or an answer that comes
    // during the call would be lost.
    BeginStep(_request, AnswerTimeOut, _unexplained);
    auto& multiuser = Qelm_Multiuser::Instance();
    multiuser.Suscribe(_request, {this, &AbstractEntryPhase::Answered});
    multiuser.Suscribe(IncomingConnectionLost::Id, {this, &AbstractEntryPhase::ConnectionLost});
    SendRequest();
    co_await StepEnded();
    TraceAuthFlow(_trace + engine::EnumName(step().eventState));
    Complete(step());
}

void AbstractEntryPhase::Answered(const Qelm_AbstractIncomingTrama& trama) {
    Qelm_Multiuser::Instance().Unsuscribe(_request, {this, &AbstractEntryPhase::Answered});
    const auto* user = trama.As<SignedInUser>();
    const auto* reply = trama.As<AbstractSmartfoxIncomingTrama>();
    // The reply is read through two types: one holds the user, the other the state and error code.
    // If either is absent, the step fails with the phase's general error.
    if (!user || !reply) return FailStep(_request, _unexplained);
    if (reply->state() != Qelm_TramaResult::OPERATION_SUCCEED || !user->userInformation) {
        return FailStep(_request, ReasonOf(reply->errorCode));
    }
    // SucceedStep ignores a late answer by itself, but SetUserInformation doesn't, so this test
    // must stand before it.
    if (EventConnectionState::HasEnded(_request)) return; // too late
    GameData::SetUserInformation(*user->userInformation);
    SucceedStep(_request);
}

// Ends the wait at once, since the answer can no longer come.
void AbstractEntryPhase::ConnectionLost(const Qelm_AbstractIncomingTrama&) {
    FailStep(_request, ErrorID::LOST_CONNECTION);
}

// Tests the shared codes first, so Explain can't give them another meaning: "LoginError" is
// DATABASE_NOT_READY in each derived phase. A code that Explain doesn't know becomes _unexplained.
ErrorID AbstractEntryPhase::ReasonOf(std::string_view errorCode) const {
    if (errorCode == "LoginError" || errorCode == "DatabaseNotReady") {
        return ErrorID::DATABASE_NOT_READY;
    }
    if (errorCode == "InvalidVersion") return ErrorID::INVALID_VERSION;
    return Explain(errorCode).value_or(_unexplained);
}
