/*
 * Declares a pop-up that reports what the player has chosen through events instead of changing the
 * screen itself. Its private handlers are tied to buttons, to the audio settings and to a server
 * reply when the element starts, and opening it refreshes what it shows. Answers to its questions
 * come back later through callbacks.
 */
#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"

#include <string>

namespace engine {
class Button;
class Label;
class Picture;
class ScrollArea;
} // namespace engine
class Qelm_AbstractIncomingTrama;
class UI_LanguagePopUp;

// The hub's settings: language, credits, music, sounds, rating, and the ways out of the account.
class UI_PopUpSettings : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    engine::Event<> OnGoToLogin;       // the player has been signed out
    engine::Event<> OnGoToZaredoZaded; // the hub has to show itself in another language

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::POP_UP_SETTINGS; }
    // Returns true when the press was used, which is the case whenever the pop-up is open.
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void OnChangeLanguagePressDown();
    void OnCreditsPressDown();
    void OnCloseCreditsPanel();
    void OnMusicPressDown();
    void OnSoundsPressDown();
    void OnRateMePressDown();
    void OnLogOutPressDown();
    void OnDeleteAccountPressDown();
    void OnChangeLanguage(const std::string& lang);
    // Runs at each opening and after each change of a mute setting.
    void ShowMuteStates();

    void LogOutAnswered(UI_MsgPanelManager::BUTTON_RESULT result);
    void LogOutAndGoToLoginScreen();
    void DeleteAccountAnswered(UI_MsgPanelManager::BUTTON_RESULT result);
    void OnDeleteAccount(const Qelm_AbstractIncomingTrama& trama);
    // Runs when the message about a successful deletion closes; the closed element itself is not
    // used.
    void LeaveDeletedAccount(Qelm_UI_AbstractElement&);

    engine::Ref<engine::Button> _btnClose, _btnLanguage, _btnCredits, _btnMusic, _btnSound,
        _btnRateMe, _btnLogout, _btnDeleteAccount, _btnCloseCredits;
    engine::Ref<engine::Label> _txtUserId, _txtBtnLanguage, _txtBtnMusic, _txtBtnSound;
    engine::Ref<engine::Picture> _imgMusic, _imgSound;
    engine::Ref<engine::SceneObject> _creditsPanel;
    engine::Ref<engine::ScrollArea> _contentScrollViewCredits;
    engine::Ref<UI_LanguagePopUp> _languagePopUp;
};
