/*
 * Takes a signed-in player through the last step before the hub: it shows the loader, runs the
 * download phase and then opens either the hub or an error screen.
 */
#include "startup/UI_AbstractSignInScreen.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "startup/AuthFlowTrace.h"

void UI_AbstractSignInScreen::GetReadablesPhase() {
    ShowDownload();
    // Kept in a member so that the phase outlives this call. Starting again destroys the former
    // one.
    _readables = std::make_unique<GetAllReadablesPhase>();
    _readables->StartPhase({this, &UI_AbstractSignInScreen::GetReadablesPhaseComplete});
}

void UI_AbstractSignInScreen::GetReadablesPhaseComplete(const EventPhaseResult& phaseResult) {
    TraceAuthFlow("GetReadablesPhaseComplete: " + engine::EnumName(phaseResult.eventState));
    if (phaseResult.eventState != EventState::SUCCEED) return GoErrorScreen(phaseResult);
    // Set first, so that the hub opens with the connection already marked as established.
    Qelm_Multiuser::Instance().SetConnectionState(Qelm_ConnectionState::CONNECTED);
    GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
    TraceAuthFlow("UserName: " + GameData::userInformation().userName);
}
