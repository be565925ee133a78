/*
 * Lets a newly signed-in player choose a name and registers him with it. The provider is static
 * state that must be set before the screen opens, and opening copies it into the user data. A
 * submitted name starts a RegisterPhase, whose result either leads on to the next loading phase,
 * lets the player try another name, or goes to the error screen.
 */
#include "startup/UI_RegisterScreen.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "startup/AuthFlowTrace.h"
#include "startup/BirdControllerZaredoZaded.h"
#include "startup/ProviderManager.h"
#include "startup/ScreenTools.h"
#include "startup/UI_ChooseAvatarInputUsername.h"

ENGINE_COMPONENT(UI_RegisterScreen);

ProviderType UI_RegisterScreen::_providerType{};
bool UI_RegisterScreen::_canPlayMusic = true;

static void TrackSignUp(const std::string& event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

void UI_RegisterScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_chooseAvatarInputUsername", _chooseAvatarInputUsername);
    f("_birdController", _birdController)("_btnBack", _btnBack);
}

void UI_RegisterScreen::OnStarted() {
    _chooseAvatarInputUsername->OnRegisterUser += {this, &UI_RegisterScreen::OnRegisterUser};
    _btnBack->Clicked += {this, &UI_RegisterScreen::GoBack};
}

void UI_RegisterScreen::OnOpen() {
    TrackSignUp("custom_screen_register");
    HideLoader();
    GameData::userInformation().providerType = _providerType;
    // The flag holds for a single opening: when it is false the audio is left alone this once, and
    // the exchange sets it back to true for the next time.
    if (std::exchange(_canPlayMusic, true)) {
        AudioManager::Instance().FadeOut(AUDIO_CLIPS::INTRO_LOGO_STRINGS, 1, false);
        AudioManager::Instance().Play(AUDIO_CLIPS::MUSIC_ZAREDO_ZADED);
    }
    _chooseAvatarInputUsername->Open();
    _birdController->StartAnimation();
}

void UI_RegisterScreen::OnClose() {
    _birdController->EndAnimation();
}

void UI_RegisterScreen::OnRegisterUser(const std::string& userName) {
    // While the loader covers the screen, a second finger may still be writing in the field.
    if (const auto* loader = UI_LoaderScreen::Instance(); loader && loader->isOpen()) return;
    ShowLoader("generic.label.registeringUser");
    GameData::userInformation().userName = userName;
    // Kept in a member because the phase reports back later, after this method may have returned.
    _register = std::make_unique<RegisterPhase>();
    _register->StartPhase({this, &UI_RegisterScreen::RegisterPhaseComplete});
    TrackSignUp("custom_connect_register_user");
}

void UI_RegisterScreen::RegisterPhaseComplete(const EventPhaseResult& phaseResult) {
    TraceAuthFlow("RegisterPhaseComplete:" + engine::EnumName(phaseResult.eventState));
    if (phaseResult.eventState == EventState::SUCCEED) {
        TrackSignUp("custom_connect_register_user_succeed");
        // Relies on the order of ProviderType: only providers declared after EMAIL get an event of
        // their own.
        if (_providerType > ProviderType::EMAIL) {
            TrackSignUp("custom_connect_register_" + ProviderTypeToString(_providerType));
        }
        GetReadablesPhase();
    } else if (phaseResult.errorId == ErrorID::DUPLICATE_NICK) {
        TrackSignUp("custom_connect_register_user_duplicated");
        // Hiding the loader also lets OnRegisterUser accept the next name, which it refuses while
        // the loader is open.
        HideLoader();
        _chooseAvatarInputUsername->ShowDuplicatedNick();
    } else {
        TrackSignUp("custom_connect_register_user_failed");
        GoErrorScreen(phaseResult);
    }
}

void UI_RegisterScreen::GoBack() {
    // Signs out first, because the login screen sends a player who is still signed in straight on
    // to the game server.
    ProviderManager::Instance().LogOut(_providerType);
    GoScreen(ZaredoZadedScreenType::LOGIN);
}
