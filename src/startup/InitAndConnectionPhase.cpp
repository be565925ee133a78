/*
 * Runs the start-up steps in a fixed order: cloud services, remote configuration, stored game,
 * transport. The first two report through EventConnectionState, which Run polls by step name. Each
 * way out calls Complete exactly once.
 */
#include "startup/InitAndConnectionPhase.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "business/FirebaseInitialize.h"
#include "business/RemoteConfigManager.h"
#include "business/StoredGame.h"
#include "offline/LocalMultiuser.h"
#include "protocol/SmartfoxManager.h"

static bool HasEnded(const char* step) {
    return EventConnectionState::HasEnded(step);
}

// Waits without a time-out, since both steps have their own.
engine::Routine InitAndConnectionPhase::Run() {
    auto& configuration = RemoteConfigManager::Instance();
    FirebaseInitialize::Initialize(true);
    co_await engine::Until([] { return HasEnded("ConnectFirebase"); });
    // Can be dereferenced because the wait above ends only when this step has a result.
    const EventPhaseResult& cloud = *EventConnectionState::GetEventState("ConnectFirebase");
    if (cloud.eventState == EventState::FAILED) {
        Complete(cloud);
        co_return;
    }
    auto& analytics = Qelm_AnalyticsManager::Instance();
    co_await engine::Seconds(0.01f); // lets the analytics services start: the cloud is ready now
    analytics.CustomEvent("custom_initialize_succeed");
    FirebaseAuthManager::Initialize();

    co_await engine::Until([] { return HasEnded("ConnectRemoteConfig"); });
    const auto message = configuration.GetOfflineMessageData();
    const bool isOffline = message && message->showOfflineMessage;
    // With an offline message to show, the stored game isn't opened. The NONE set here skips the
    // error branch below, and the phase then fails as "ConnectSmartfox" without an error of its
    // own.
    const ErrorID trouble = isOffline ? ErrorID::NONE : StoredGame::Open();
    if (trouble != ErrorID::NONE) {
        Complete({"OpenStoredGame", EventState::FAILED, trouble});
        co_return;
    }
    // The transport must be in place before Complete reports success, since later phases send
    // through Qelm_Multiuser.
    if (!isOffline) CreateMultiuserInstance();
    Complete({"ConnectSmartfox", isOffline ? EventState::FAILED : EventState::SUCCEED});
    analytics.CustomEvent("custom_initialize_succeed_2");
}

// Both transports outlive the scene, since the rooms talk through them.
void InitAndConnectionPhase::CreateMultiuserInstance() {
    auto& multiuser = Qelm_Multiuser::Instance();
    if (RemoteConfigManager::Instance().GetData("multiplayerMode") == "local") {
        multiuser.SetInstanceMultiuser(&LocalMultiuser::Instance());
    } else {
        multiuser.SetInstanceMultiuser(&SmartfoxManager::Instance());
    }
}
