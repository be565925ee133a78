/*
 * Starts the cloud services, while the dashboard checks the ready flag of the component beside it
 * once a frame.
 */
#include "tools/scenes/DashboardManager.h"

#include "business/FirebaseInitialize.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"

ENGINE_COMPONENT(OE_SmartfoxConnect);
ENGINE_COMPONENT(DashboardManager);

void OE_SmartfoxConnect::OnStarted() {
    FirebaseInitialize::Initialize(false);
    StartRoutine(ConnectCourutine());
}

engine::Routine OE_SmartfoxConnect::ConnectCourutine() {
    co_await engine::NextFrame();
    engine::Log("--- ConnectCourutine 02");
}

void DashboardManager::OnStarted() {
    StartRoutine(CheckConnection());
}

engine::Routine DashboardManager::CheckConnection() {
    const auto* connection = GetComponent<OE_SmartfoxConnect>();
    // Waits before the first test, so the dashboard is never ready before the end of a frame, even
    // if the flag is already set.
    do {
        co_await engine::EndOfFrame();
    } while (!connection->ready);
    _ready = true;
    engine::Log("DashboardManager Ready");
}
