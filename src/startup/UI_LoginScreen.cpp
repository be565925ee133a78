/*
 * Signs the player in and picks the screen that follows. Open first tries a Firebase user id that
 * is already known, while the logo animation plays; without one, OpenLogin shows the buttons and a
 * click starts an attempt with a provider. Both ways store the id in GameData and meet in
 * LoginSmartfox, whose outcome leads to the hub, to registration or to the error screen. The
 * routines wait for _isLogoAnimationComplete, so that flag has to become true on each path. With
 * the local server, logo and sign-in are left out.
 */
#include "startup/UI_LoginScreen.h"

#include "Scripts/Qelm_Framework/LangKeys.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "business/FirebaseInitialize.h"
#include "business/GameSettings.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "offline/LocalMultiuser.h"
#include "protocol/connection/Login.h"
#include "startup/AuthFlowTrace.h"
#include "startup/ProviderManager.h"
#include "startup/ScreenTools.h"
#include "startup/UI_LanguagePopUp.h"
#include "startup/UI_LogoAnimation.h"
#include "startup/UI_RegisterScreen.h"
#include "startup/UI_ZaredoZadedScreen.h"
#include "tutorials/TutorialMissionGoManager.h"

ENGINE_COMPONENT(UI_LoginScreen);

using OPERATION_TYPE = AbstractProvider::OPERATION_TYPE;

// The built-in server exists only if the first phase has chosen it. Configuration values that
// arrive later change nothing.
static bool IsLocal() {
    return LocalMultiuser::InstanceIfAny();
}

static void TrackSignIn(const char* event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

void UI_LoginScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_waiting", _waiting)("_panelProvidersButton", _panelProvidersButton);
    f("_btnPlay", _btnPlay)("_btnConnect", _btnConnect)("_btnCloseProviders", _btnCloseProviders);
    f("_btnGoogle", _btnGoogle)("_btnFacebook", _btnFacebook)("_btnApple", _btnApple);
    f("_btnMail", _btnMail);
    f("_btnLanguage", _btnLanguage)("_txtLanguage", _txtLanguage);
    f("_txtDescriptionConnectAccount", _txtDescriptionConnectAccount);
    f("_languagePopUp", _languagePopUp);
}

void UI_LoginScreen::OnStarted() {
    using Self = UI_LoginScreen;
    UI_LogoAnimation::OnLogoAnimationComplete += {this, &Self::OnLogoAnimationComplete};
    _languagePopUp->OnChangeLanguage += {this, &Self::OnChangeLanguage};

    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_TOP);
    _btnConnect->Clicked += {this, &Self::OpenPanelProvidersButtons};
    _btnCloseProviders->Clicked += {this, &Self::ClosePanelProvidersButtons};
    _btnLanguage->Clicked += {_languagePopUp.get(), &UI_LanguagePopUp::Open};

    // The inner handler copies the provider and the event name, because it runs long after this
    // helper is gone. The button is needed only while the handler is added.
    const auto offer = [this](engine::Button& button, ProviderType provider, const char* event) {
        button.Clicked += {this, [this, provider, event] { Login(provider, event); }};
    };
    offer(*_btnPlay, ProviderType::GUEST, "custom_screen_login_btn_guest");
    offer(*_btnGoogle, ProviderType::GOOGLE, "custom_screen_login_btn_google");
    offer(*_btnFacebook, ProviderType::FACEBOOK, "custom_screen_login_btn_facebook");
    offer(*_btnApple, ProviderType::APPLE, "custom_screen_login_btn_apple");
    _btnMail->Clicked += {this, &Self::LoginWithMail};
}

// --- Opening ---

void UI_LoginScreen::Open() {
    // The base class's Open isn't called here. OpenLogin calls it once there is a choice to make,
    // so a player who is signed in automatically doesn't see the buttons.
    TutorialMissionGoManager::DestroyCurrentMission();
    _panelProvidersButton->SetActive(false);
    ShowProviders();
    Qelm_Language::SetTextByKey(*_txtLanguage, LangKeys::GetLabelCurrenLanguage());
    _languagePopUp->Close();

    // The local server plays no logo, so the flag starts as true; otherwise LeaveForHub would wait
    // for an animation that isn't opened.
    _isLogoAnimationComplete = IsLocal();
    _waiting->SetActive(IsLocal());
    // There is no account to sign in to locally, so loading begins directly.
    if (IsLocal()) return GetReadablesPhase();
    // The automatic login doesn't pass through Attempt. Without this line, LeaveForRegisterScreen
    // could hand on the provider of an earlier attempt.
    _providerType = ProviderType::GUEST;
    UI_SystemManager::Instance().Open(UI_ElementType::LOGO_ANIMATION);
    TryAutomaticLogin();
}

void UI_LoginScreen::Close() {
    UI_AbstractZaredoZadedScreen::Close();
    // Open may have switched this on without opening the screen itself, so it is switched off here
    // separately.
    _waiting->SetActive(false);
}

void UI_LoginScreen::OnLogoAnimationComplete() {
    // The loader is shown before the flag is set, because OpenLogin hides it as soon as it sees
    // the flag.
    ShowLoader("generic.label.connecting");
    _isLogoAnimationComplete = true;
}

void UI_LoginScreen::TryAutomaticLogin() {
    const std::string userId = FirebaseAuthManager::GetUserId();
    TraceAuthFlow("OnAutomaticLogin, userIdFirebase:" + ShortId(userId));
    // An empty id means that nobody is signed in. The choice then waits for the logo, while a
    // known id starts the server login during the animation.
    if (userId.empty()) {
        StartRoutine(OpenLogin());
        return;
    }
    GameData::userInformation().userIdFirebase = userId;
    LoginSmartfox();
}

// --- The choice ---

engine::Routine UI_LoginScreen::OpenLogin() {
    co_await engine::Until([this] { return _isLogoAnimationComplete; });
    HideLoader();
    AudioManager::Instance().FadeOut(AUDIO_CLIPS::INTRO_LOGO_STRINGS, 1, false);
    AudioManager::Instance().Play(AUDIO_CLIPS::MUSIC_ZAREDO_ZADED);
    // The music has just been started here, so the hub and the registration screen are told not to
    // play theirs.
    UI_ZaredoZadedScreen::SetCanPlayMusic(false);
    UI_RegisterScreen::SetCanPlayMusic(false);
    UI_ZaredoZadedScreen::ResetFirstTime();
    TrackSignIn("custom_screen_login");
    UI_AbstractZaredoZadedScreen::Open();
}

void UI_LoginScreen::ShowProviders() {
    const ProviderManager& providers = ProviderManager::Instance();
    // The mail button isn't switched here, but if it is visible it counts as a way to connect.
    bool any = _btnMail->object().activeSelf();
    for (const auto& [button, type] : {std::pair(_btnGoogle, ProviderType::GOOGLE),
                                       std::pair(_btnFacebook, ProviderType::FACEBOOK),
                                       std::pair(_btnApple, ProviderType::APPLE)}) {
        const bool isOffered = providers.GetProvider(type);
        button->object().SetActive(isOffered);
        any |= isOffered;
    }
    // With no provider and no mail button, the panel behind this button would be empty. If Google
    // alone is offered, the button stays.
    _btnConnect->object().SetActive(any);
    // This text promises that an account keeps the home safe.
    _txtDescriptionConnectAccount->object().SetActive(providers.CanLink());
}

void UI_LoginScreen::OpenPanelProvidersButtons() {
    _panelProvidersButton->SetActive(true);
}

void UI_LoginScreen::ClosePanelProvidersButtons() {
    _panelProvidersButton->SetActive(false);
}

void UI_LoginScreen::OnChangeLanguage(const std::string&) {
    // Going to the login screen again runs Open, which sets the language label anew. While the
    // screen is closed, the change needs no answer here.
    if (isOpen()) GoScreen(ZaredoZadedScreenType::LOGIN);
}

// --- Signing in ---

// The callback dies with `_attempt`: once the player has given up, a late answer does nothing.
AbstractProvider::Callback UI_LoginScreen::Attempt(ProviderType providerType) {
    ShowLoader();
    _providerType = providerType;
    // Replacing the object also ends an earlier attempt, so the answer to an older click can't
    // arrive in place of the new one.
    _attempt = std::make_unique<Waiting>();
    return {_attempt.get(), [this](const auto& result) { OnLoginCallback(result); }};
}

void UI_LoginScreen::Login(ProviderType providerType, const char* event) {
    // The provider has to exist here. For Google, Facebook and Apple, ShowProviders has hidden the
    // button if it doesn't; the guest provider has no such check and must be present.
    ProviderManager::Instance()
        .GetProvider(providerType)
        ->LoginSSO(Attempt(providerType), OPERATION_TYPE::Login);
    TrackSignIn(event);
}

void UI_LoginScreen::LoginWithMail() {
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    ProviderManager::Instance()
        .GetProvider(ProviderType::EMAIL)
        ->LoginWithMailAndPassword(settings.userMail, settings.userMailPassword,
                                   Attempt(ProviderType::EMAIL), OPERATION_TYPE::Login);
}

// The provider's page may have closed without an answer: the back key ends the wait.
bool UI_LoginScreen::OnAndroidBackButtonPressed() {
    // The key is taken only while a provider's answer is awaited; otherwise false reports it as
    // unused.
    if (!_attempt) return false;
    _attempt.reset();
    HideLoader();
    return true;
}

void UI_LoginScreen::OnLoginCallback(const GenericAuthFlowResult& result) {
    // The wait for the provider ends here, whatever the result. From now on the back key no longer
    // cancels, so the server login that follows runs to its end.
    _attempt.reset();
    if (result.State == GenericAuthFlowResult::STATE::ERROR) {
        StartRoutine(
            LeaveForErrorScreen({"generalLogin", EventState::FAILED, ErrorID::GENERAL_LOGIN}));
        return;
    }
    TraceAuthFlow("OnLoginCallback, SUCCEED:" + ShortId(result.UserFirebase.userId));
    UserInformation& user = GameData::userInformation();
    // The id has to be in place before LoginSmartfox starts; TryAutomaticLogin keeps the same
    // order.
    user.userIdFirebase = result.UserFirebase.userId;
    user.email = result.UserFirebase.email;
    LoginSmartfox();
}

void UI_LoginScreen::LoginSmartfox() {
    // Kept in a member because the phase finishes after this method has returned. A new login
    // replaces the old phase.
    _login = std::make_unique<LoginSmartfoxPhase>();
    _login->StartPhase({this, &UI_LoginScreen::LoginSmartfoxPhaseComplete});
}

void UI_LoginScreen::LoginSmartfoxPhaseComplete(const EventPhaseResult& phaseResult) {
    TraceAuthFlow("LoginSmartfoxPhaseComplete: " + engine::EnumName(phaseResult.eventState));
    // Three outcomes: a known player goes on to loading, one whom Firebase knows but the game
    // server doesn't goes to registration, and the rest end at the error screen.
    if (phaseResult.eventState == EventState::SUCCEED) {
        TrackSignIn("custom_screen_login_exit_login");
        GetReadablesPhase();
    } else if (phaseResult.errorId == ErrorID::USER_NOT_REGISTERED_TRY_TO_REGISTER) {
        StartRoutine(LeaveForRegisterScreen());
    } else {
        StartRoutine(LeaveForErrorScreen(phaseResult));
    }
}

// --- Leaving ---

void UI_LoginScreen::ShowDownload() {
    if (!IsLocal()) UI_AbstractSignInScreen::ShowDownload();
}

void UI_LoginScreen::GetReadablesPhaseComplete(const EventPhaseResult& phaseResult) {
    // The base class's handling is put off until the logo has finished, since loading may be done
    // earlier.
    StartRoutine(LeaveForHub(phaseResult));
}

// The result is taken by value because the routine goes on after its caller has returned; a
// reference could point to an object that is gone. LeaveForErrorScreen, which is also given a
// temporary, does the same.
engine::Routine UI_LoginScreen::LeaveForHub(EventPhaseResult phaseResult) {
    co_await engine::Until([this] { return _isLogoAnimationComplete; });
    auto& multiuser = Qelm_Multiuser::Instance();
    if (IsLocal()) {
        // The local server gets its login request only now, after loading has succeeded. With a
        // remote server, LoginSmartfox has dealt with the login before loading.
        if (phaseResult.eventState == EventState::SUCCEED) multiuser.Send(OutputLoginSmartfox());
    } else if (multiuser.GetConnectionState() == Qelm_ConnectionState::CONNECTION_LOST) {
        // This turns even a successful load into an error, so the base class doesn't lead the
        // player on without a connection.
        phaseResult.SetError(ErrorID::LOST_CONNECTION); // it was lost while the logo was playing
    }
    UI_AbstractSignInScreen::GetReadablesPhaseComplete(phaseResult);
}

engine::Routine UI_LoginScreen::LeaveForErrorScreen(EventPhaseResult phaseResult) {
    co_await engine::Until([this] { return _isLogoAnimationComplete; });
    GoErrorScreen(phaseResult);
}

engine::Routine UI_LoginScreen::LeaveForRegisterScreen() {
    co_await engine::Until([this] { return _isLogoAnimationComplete; });
    // Registration needs the provider that was used: the one of the last attempt, or GUEST after
    // an automatic login.
    UI_RegisterScreen::SetProviderType(_providerType);
    // He may have played since the program started, in a world that has forgotten him.
    UI_ZaredoZadedScreen::ResetFirstTime();
    TutorialMissionGoManager::StopMission();
    TrackSignIn("custom_screen_login_exit_register");
    GoScreen(ZaredoZadedScreenType::REGISTER);
}
