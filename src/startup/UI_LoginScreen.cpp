#include "startup/UI_LoginScreen.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "protocol/connection/Login.h"
#include "startup/AuthFlowTrace.h"
#include "startup/RemoteConfigManager.h"
#include "startup/UI_LogoAnimation.h"
#include "tutorials/TutorialMissionGoManager.h"

ENGINE_COMPONENT(UI_LoginScreen);

static bool IsLocal() {
    return RemoteConfigManager::Instance().GetData("multiplayerMode") == "local";
}

void UI_LoginScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_waiting", _waiting);
}

void UI_LoginScreen::OnStarted() {
    UI_LogoAnimation::OnLogoAnimationComplete() += {this, &UI_LoginScreen::OnLogoAnimationComplete};
}

void UI_LoginScreen::Open() {
    TutorialMissionGoManager::DestroyCurrentMission();
    _isLogoAnimationComplete = IsLocal();
    _waiting->SetActive(IsLocal());
    if (IsLocal()) return GetReadablesPhase();
    UI_SystemManager::Instance().Open(UI_ElementType::LOGO_ANIMATION);
    StartRoutine(Leave({"generalLogin", EventState::FAILED, ErrorID::GENERAL_LOGIN}));
}

void UI_LoginScreen::Close() {
    UI_AbstractZaredoZadedScreen::Close();
    _waiting->SetActive(false);
}

void UI_LoginScreen::OnLogoAnimationComplete() {
    ShowLoader("generic.label.connecting");
    _isLogoAnimationComplete = true;
}

void UI_LoginScreen::GetReadablesPhase() {
    if (!IsLocal()) ShowLoader("generic.label.retrievingData");
    _readables = std::make_unique<GetAllReadablesPhase>();
    _readables->StartPhase({this, &UI_LoginScreen::GetReadablesPhaseComplete});
}

void UI_LoginScreen::GetReadablesPhaseComplete(const EventPhaseResult& phaseResult) {
    TraceAuthFlow("GetReadablesPhaseComplete: " + engine::EnumName(phaseResult.eventState));
    StartRoutine(Leave(phaseResult));
}

engine::Routine UI_LoginScreen::Leave(EventPhaseResult phaseResult) {
    co_await engine::Until([this] { return _isLogoAnimationComplete; });
    if (phaseResult.eventState != EventState::SUCCEED) {
        GoErrorScreen(phaseResult);
        co_return;
    }
    auto& multiuser = Qelm_Multiuser::Instance();
    if (IsLocal()) multiuser.Send(OutputLoginSmartfox());
    multiuser.SetConnectionState(Qelm_ConnectionState::CONNECTED);
    GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
    TraceAuthFlow("UserName: " + GameData::userInformation().userName);
}
