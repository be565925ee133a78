/*
 * Runs the settings pop-up: its handlers switch sounds, open the language and credits panels, and
 * lead the player out of the account. Signing out and deleting both begin with a question whose
 * answer arrives in a callback, and both end in LogOutAndGoToLoginScreen. Deletion takes a longer
 * path: the request goes to the server, the reply is announced in a message, and the sign-out
 * waits until that message is closed. Changes of screen are left to whoever listens to the two
 * public events.
 */
#include "startup/UI_PopUpSettings.h"

#include "Scripts/Qelm_Framework/LangKeys.h"
#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollArea.h"
#include "protocol/connection/Account.h"
#include "services/cloud/Cloud.h"
#include "startup/ProviderManager.h"
#include "startup/RateMeManager.h"
#include "startup/ScreenTools.h"
#include "startup/UI_LanguagePopUp.h"

ENGINE_COMPONENT(UI_PopUpSettings);

using BUTTON_RESULT = UI_MsgPanelManager::BUTTON_RESULT;
using Answer = UI_MsgPanelManager::ResultCallback;

// Fills in the shared message panel first and shows it last, so the warning look has to be set in
// between. The answer callback receives the button that was pressed.
static void Ask(std::string_view textKey, Answer answer, bool isWarning = false) {
    UI_MsgPanelManager::SetDualButtonsType(
        Text("generic.label.ok"), Text("generic.label.no"), Text(textKey),
        UI_MsgPanelManager::AnchorPanel::MIDDLE_CENTER, true, std::move(answer));
    if (isWarning) UI_MsgPanelManager::SetWarning();
    UI_SystemManager::Instance().ShowMessage();
}

void UI_PopUpSettings::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnClose", _btnClose)("_btnLanguage", _btnLanguage)("_btnCredits", _btnCredits);
    f("_btnMusic", _btnMusic)("_btnSound", _btnSound)("_btnRateMe", _btnRateMe);
    f("_btnLogout", _btnLogout)("_btnDeleteAccount", _btnDeleteAccount);
    f("_txtUserId", _txtUserId)("_txtBtnLanguage", _txtBtnLanguage);
    f("_txtBtnMusic", _txtBtnMusic)("_txtBtnSound", _txtBtnSound);
    f("_imgMusic", _imgMusic)("_imgSound", _imgSound);
    f("_creditsPanel", _creditsPanel)("_btnCloseCredits", _btnCloseCredits);
    f("_contentScrollViewCredits", _contentScrollViewCredits)("_languagePopUp", _languagePopUp);
}

void UI_PopUpSettings::OnStarted() {
    using Self = UI_PopUpSettings;
    // Nothing registered here is removed in OnClose, so handlers can also be called while the
    // pop-up is closed. Those for the back key and for a new language therefore test isOpen()
    // themselves.
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_1);
    Qelm_Multiuser::Instance().Suscribe(OutputDeleteAccount::Id, {this, &Self::OnDeleteAccount});
    // The mute buttons only switch the setting; their texts and icons follow through this event,
    // so they also stay right when something else changes it.
    AudioManager::Instance().OnMuteChanged += {this, &Self::ShowMuteStates};
    _languagePopUp->OnChangeLanguage += {this, &Self::OnChangeLanguage};
    _btnClose->Clicked += {this, &Self::Close};
    _btnLanguage->Clicked += {this, &Self::OnChangeLanguagePressDown};
    _btnCredits->Clicked += {this, &Self::OnCreditsPressDown};
    _btnCloseCredits->Clicked += {this, &Self::OnCloseCreditsPanel};
    _btnMusic->Clicked += {this, &Self::OnMusicPressDown};
    _btnSound->Clicked += {this, &Self::OnSoundsPressDown};
    _btnRateMe->Clicked += {this, &Self::OnRateMePressDown};
    _btnLogout->Clicked += {this, &Self::OnLogOutPressDown};
    _btnDeleteAccount->Clicked += {this, &Self::OnDeleteAccountPressDown};
}

void UI_PopUpSettings::OnOpen() {
    PlayClick();
    _txtUserId->SetPlainText(" v(" + std::string(Qelm_Utils::GetApplicationVersion()) + ") " +
                             Text("generic.label.userId") + ":" +
                             GameData::userInformation().userId);
    // Language, rating and mute states may have changed since the last opening, so they are read
    // afresh each time.
    Qelm_Language::SetTextByKey(*_txtBtnLanguage, LangKeys::GetLabelCurrenLanguage());
    _creditsPanel->SetActive(false);
    _btnRateMe->object().SetActive(RateMeManager::CanRate());
    ShowMuteStates();
}

void UI_PopUpSettings::OnClose() {
    PlayClick();
}

void UI_PopUpSettings::ShowMuteStates() {
    const bool isMusicMuted = AudioManager::Instance().IsMusicMuted();
    const bool isSfxMuted = AudioManager::Instance().IsSfxMuted();
    Qelm_Language::SetTextByKey(*_txtBtnMusic,
                                isMusicMuted ? "generic.label.musicOff" : "generic.label.musicOn");
    Qelm_Language::SetTextByKey(*_txtBtnSound,
                                isSfxMuted ? "generic.label.soundOff" : "generic.label.soundOn");
    _imgMusic->SetSprite(isMusicMuted ? "Icon_MusicOff" : "Icon_MusicOn");
    _imgSound->SetSprite(isSfxMuted ? "Icon_SoundOff" : "Icon_SoundOn");
}

// One press closes one layer: the credits first, then a message, then the settings. With the
// credits open, the first press returns to the settings and the second closes them. While the
// pop-up is open the result is true, even if just an inner layer was closed; when it is closed,
// false leaves the key to others.
bool UI_PopUpSettings::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    auto& panels = UI_SystemManager::Instance();
    if (_creditsPanel->activeSelf()) {
        OnCloseCreditsPanel();
    } else if (panels.IsElementOpen(UI_ElementType::MSG_PANEL)) {
        panels.HideMessage();
    } else {
        Close();
    }
    return true;
}

// --- Language, credits, sounds, rating ---

void UI_PopUpSettings::OnChangeLanguagePressDown() {
    _languagePopUp->Open();
}

// The new language itself isn't needed here: listeners are only told that the hub must be shown
// again. The event is held back while the settings are closed.
void UI_PopUpSettings::OnChangeLanguage(const std::string&) {
    if (isOpen()) OnGoToZaredoZaded.Invoke();
}

void UI_PopUpSettings::OnCreditsPressDown() {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_settings_open_credits");
    _creditsPanel->SetActive(true);
    // Scrolls back to the start, since the panel is merely hidden and would otherwise keep its
    // last position.
    _contentScrollViewCredits->SetOffset(0);
}

void UI_PopUpSettings::OnCloseCreditsPanel() {
    PlayClick();
    _creditsPanel->SetActive(false);
}

void UI_PopUpSettings::OnMusicPressDown() {
    AudioManager::Instance().SwitchMuteMusic();
}

void UI_PopUpSettings::OnSoundsPressDown() {
    AudioManager::Instance().SwitchMuteSfx();
    // Played after the switch, so the click already follows the new setting.
    PlayClick();
}

void UI_PopUpSettings::OnRateMePressDown() {
    RateMeManager::RateGame();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_rateme_settings_button");
}

// --- Leaving the account ---

void UI_PopUpSettings::OnLogOutPressDown() {
    // Warns guests whom the sign-in service wouldn't know again: they would lose their homes.
    const bool isLoss = GameData::userInformation().providerType == ProviderType::GUEST &&
                        !services::Cloud::Get().authentication().KnowsGuestsAgain();
    // A guest who would be lost gets both another text and the warning look. For a player with any
    // other provider, isLoss is false whatever the sign-in service says.
    Ask(isLoss ? "generic.label.sureWantToLogoutGuest" : "generic.label.sureWantToLogout",
        {this, &UI_PopUpSettings::LogOutAnswered}, isLoss);
}

void UI_PopUpSettings::LogOutAnswered(BUTTON_RESULT result) {
    if (result != BUTTON_RESULT::AGREE) return engine::Log("DISCARD");
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_logout");
    LogOutAndGoToLoginScreen();
}

// Shared by a plain sign-out and by a deleted account. The provider is read from the user data, so
// its sign-out must come before ReInitialize resets that data.
void UI_PopUpSettings::LogOutAndGoToLoginScreen() {
    ProviderManager::Instance().LogOut(GameData::userInformation().providerType);
    GameData::ReInitialize();
    // The screen of a lost connection leads to the sign-in itself.
    const auto& panels = UI_SystemManager::Instance();
    if (panels.IsElementOpen(UI_ElementType::ZAREDO_ZADED_CONNECTION_LOST)) return;
    OnGoToLogin.Invoke(); // this also closes the settings
}

void UI_PopUpSettings::OnDeleteAccountPressDown() {
    Ask("generic.label.sureWantToDeleteAccount", {this, &UI_PopUpSettings::DeleteAccountAnswered},
        true);
}

void UI_PopUpSettings::DeleteAccountAnswered(BUTTON_RESULT result) {
    if (result != BUTTON_RESULT::AGREE) return engine::Log("DISCARD");
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_delete_account");
    // The loader stays up until the reply reaches OnDeleteAccount, which closes it whether the
    // deletion worked or not. There may be no loader instance, hence the test.
    if (auto* loader = UI_LoaderScreen::Instance()) loader->OpenBlack(false);
    Qelm_Multiuser::Instance().Send(OutputDeleteAccount());
}

// Handles the server's reply to the request sent by DeleteAccountAnswered. After a failure the
// player just sees an error and stays signed in, with the local data untouched.
void UI_PopUpSettings::OnDeleteAccount(const Qelm_AbstractIncomingTrama& trama) {
    if (auto* loader = UI_LoaderScreen::Instance()) loader->Close();
    const bool isDeleted = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    Qelm_AnalyticsManager::Instance().CustomEvent(isDeleted
                                                      ? "custom_connect_delete_account_succeed"
                                                      : "custom_connect_delete_account_failed");
    Notice(Text(isDeleted ? "generic.label.yourAccountHasBeenDeleted"
                          : "error.label.unexpectedError"));
    // The player must leave however the message is closed, by its button or by the back key.
    if (isDeleted) {
        SuscribeCloseUIElement({this, &UI_PopUpSettings::LeaveDeletedAccount},
                               UI_ElementType::MSG_PANEL);
    }
}

void UI_PopUpSettings::LeaveDeletedAccount(Qelm_UI_AbstractElement&) {
    // Makes this a one-time reaction. Otherwise each message closed later, whatever it was about,
    // would sign the player out again.
    UnsuscribeCloseUIElement({this, &UI_PopUpSettings::LeaveDeletedAccount},
                             UI_ElementType::MSG_PANEL);
    LogOutAndGoToLoginScreen();
}
