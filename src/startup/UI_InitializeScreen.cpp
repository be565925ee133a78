/*
 * Runs the connection phase each time the screen opens and picks the next screen from its result.
 */
#include "startup/UI_InitializeScreen.h"

#include "business/RemoteConfigManager.h"
#include "startup/AuthFlowTrace.h"
#include "startup/UI_LostConnectionScreen.h"

ENGINE_COMPONENT(UI_InitializeScreen);

void UI_InitializeScreen::OnOpen() {
    HideLoader();
    // The member keeps the phase alive after OnOpen returns; another opening replaces it.
    _phase = std::make_unique<InitAndConnectionPhase>();
    _phase->StartPhase({this, &UI_InitializeScreen::ConnectionPhaseComplete});
}

void UI_InitializeScreen::ConnectionPhaseComplete(const EventPhaseResult& phaseResult) {
    TraceAuthFlow("ConnectionPhaseComplete:" + engine::EnumName(phaseResult.eventState));
    if (phaseResult.eventState == EventState::SUCCEED) {
        return GoScreen(ZaredoZadedScreenType::LOGIN);
    }
    // An offline message from the remote configuration takes precedence over the general error
    // screen, but only if it is switched on.
    auto message = RemoteConfigManager::Instance().GetOfflineMessageData();
    if (!message || !message->showOfflineMessage) return GoErrorScreen(phaseResult);
    UI_LostConnectionScreen::SetOfflineMessageState(std::move(*message));
    GoScreen(ZaredoZadedScreenType::CONNECTION_LOST);
}
