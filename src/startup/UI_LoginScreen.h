#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "startup/AbstractProvider.h"
#include "startup/LoginSmartfoxPhase.h"
#include "startup/UI_AbstractSignInScreen.h"

namespace engine {
class Button;
class Label;
} // namespace engine
class UI_LanguagePopUp;

// Every road into the game passes here. With the built-in server nobody signs in: the download
// begins at once. A player who is still signed in from an earlier run goes on to the game server.
// Everybody else is shown the ways to sign in, as soon as the logo has been played.
class UI_LoginScreen : public UI_AbstractSignInScreen, public IAndroidBackButton {
public:
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_LOGIN; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::LOGIN; }

    void Fields(engine::FieldList& f) override;

    // Starts the screen; it shows itself only when the player has something to choose.
    void Open() override;
    void Close() override;
    bool OnAndroidBackButtonPressed() override; // ends the wait for a provider

protected:
    void OnStarted() override;
    void ShowDownload() override;
    void GetReadablesPhaseComplete(const EventPhaseResult& phaseResult) override;

private:
    void OnLogoAnimationComplete();
    void OnChangeLanguage(const std::string&);

    void TryAutomaticLogin();
    engine::Routine OpenLogin();
    void ShowProviders();
    void OpenPanelProvidersButtons();
    void ClosePanelProvidersButtons();

    void Login(ProviderType providerType, const char* event);
    AbstractProvider::Callback Attempt(ProviderType providerType);
    void LoginWithMail();
    void OnLoginCallback(const GenericAuthFlowResult& result);

    void LoginSmartfox();
    void LoginSmartfoxPhaseComplete(const EventPhaseResult& phaseResult);

    // Each first waits for the logo animation to end, even if the connection is ready sooner.
    engine::Routine LeaveForErrorScreen(EventPhaseResult phaseResult);
    engine::Routine LeaveForRegisterScreen();
    engine::Routine LeaveForHub(EventPhaseResult phaseResult);

    engine::Ref<engine::SceneObject> _waiting; // replaces the loader when the server is built in
    engine::Ref<engine::SceneObject> _panelProvidersButton;
    engine::Ref<engine::Button> _btnPlay, _btnConnect, _btnCloseProviders, _btnLanguage;
    engine::Ref<engine::Button> _btnGoogle, _btnFacebook, _btnApple, _btnMail;
    engine::Ref<engine::Label> _txtLanguage, _txtDescriptionConnectAccount;
    engine::Ref<UI_LanguagePopUp> _languagePopUp;

    bool _isLogoAnimationComplete = false;
    ProviderType _providerType = ProviderType::GUEST; // the provider of the running attempt
    struct Waiting : engine::Trackable {};
    std::unique_ptr<Waiting> _attempt; // exists until the provider has answered
    std::unique_ptr<LoginSmartfoxPhase> _login;
};
