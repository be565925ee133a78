/*
 * Checks the cloud's dependencies and records the outcome as a start-up step. Initialize puts a
 * fresh step and starts Run, which asks for the check and then serves as its time limit; the
 * answer or the limit ends the step, whichever comes first. The attempts share one `check`.
 */
#include "business/FirebaseInitialize.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "business/EventConnectionState.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "services/cloud/Cloud.h"

using services::DependencyStatus;
using services::Result;

namespace {

constexpr const char* FirebaseStep = "ConnectFirebase";

// Must keep the order of DependencyStatus, because Completed casts one enum to the other to log
// the name.
NAMED_ENUM(StatusName, Available, UnavailableDisabled, UnavailableInvalid, UnavilableMissing,
           UnavailablePermission, UnavailableUpdaterequired, UnavailableUpdating, UnavailableOther);

// The state of the check, across its attempts.
struct Check : engine::Trackable {
    bool mayStart = true; // false while a check runs, and after one has succeeded
    int attempts = 0;
    bool ready = false;
    bool useAnalytics = false;

    void Completed(const Result<DependencyStatus>& result);
};
Check check;

bool HasEnded() {
    return EventConnectionState::HasEnded(FirebaseStep);
}

void Fail(const std::string& why) {
    check.mayStart = true;
    // Not null: Initialize puts the step before it starts Run.
    EventConnectionState::GetEventState(FirebaseStep)->SetError(ErrorID::CONNECT_FIREBASE_ERROR);
    Qelm_DebugConsole::ErrorLog("FirebaseInitialize:Initialize", why);
}

void Check::Completed(const Result<DependencyStatus>& result) {
    // After the time limit the step has ended, so a late answer is ignored, even a good one,
    // unless a new attempt has put a fresh step.
    if (HasEnded()) return;
    if (!result.isOk()) return Fail("FAILED");
    if (result.value != DependencyStatus::Available) {
        Fail("Could not resolve all Firebase dependencies:" +
             engine::EnumName(static_cast<StatusName>(result.value)));
        return Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_init_firebase_failed");
    }
    engine::Log("---- FIREBASE INITIALIZE OK");
    EventConnectionState::GetEventState(FirebaseStep)->SetSucceed();
    if (useAnalytics) {
        Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_init_firebase_succeed");
    }
    ready = true;
}

engine::Routine Run(int attempt) {
    co_await engine::Seconds(0.1f);
    services::Cloud::Get().CheckAndFixDependencies({&check, &Check::Completed});
    co_await engine::Seconds(FirebaseInitialize::TimeOut);
    // The routine of an attempt that failed early still wakes up here. If attempt 1 fails at
    // second 2 and attempt 2 starts at second 10, the first wakes at about second 30 and must not
    // fail the second.
    if (attempt == check.attempts && !HasEnded()) Fail("no answer");
}

} // namespace

void FirebaseInitialize::Initialize(bool useAnalytics) {
    if (!std::exchange(check.mayStart, false)) return;
    check.useAnalytics = useAnalytics;
    EventConnectionState::PutEventState(FirebaseStep, {FirebaseStep});
    engine::World::Current().StartRoutine(Run(++check.attempts));
}

bool FirebaseInitialize::IsReady() {
    return check.ready;
}

void FirebaseInitialize::Forget() {
    // `attempts` keeps counting, so that a time limit still running from before can't match a new
    // attempt.
    check.mayStart = true;
    check.ready = false;
}

void FirebaseAuthManager::Initialize() {}

std::string FirebaseAuthManager::GetUserId() {
    return services::Cloud::Get().authentication().CurrentUser().userId;
}
