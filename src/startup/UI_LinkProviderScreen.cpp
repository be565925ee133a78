/*
 * Links the player's account to a sign-in provider and shows the reward. Link starts the
 * provider's sign-in, OnLinkProviderCallback passes its success on to the server, and ReceiveTrama
 * turns the server's answer into the reward panel. The loader covers the whole way, from Link to
 * that answer or to the first error. Answers may arrive after the player has left, so each step
 * that touches the screen's panels or shows an error checks isOpen() first.
 */
#include "startup/UI_LinkProviderScreen.h"

#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "business/GameSettings.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/connection/Account.h"
#include "protocol/user/GivePrize.h"
#include "startup/AuthFlowTrace.h"
#include "startup/ProviderManager.h"
#include "startup/ScreenTools.h"
#include "tutorials/TutorialMissionGoManager.h"

ENGINE_COMPONENT(UI_LinkProviderScreen);

using BackButtons = Qelm_AndroidBackButtonManager;

void UI_LinkProviderScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_popUpProviderButtons", _popUpProviderButtons)("_popUpRewardPanel", _popUpRewardPanel);
    f("_txtAmountCoins", _txtAmountCoins);
    f("_btnGoogle", _btnGoogle)("_btnFacebook", _btnFacebook);
    f("_btnClose", _btnClose)("_btnReward", _btnReward);
}

void UI_LinkProviderScreen::OnStarted() {
    BackButtons::Instance().Suscribe(this, BackButtons::LAYER_0);
    Qelm_Multiuser::Instance().Suscribe(this, OutputLinkAccount::Id);
    _btnGoogle->Clicked += {this, &UI_LinkProviderScreen::LinkGoogle};
    _btnFacebook->Clicked += {this, &UI_LinkProviderScreen::LinkFacebook};
    _btnClose->Clicked += {this, &UI_LinkProviderScreen::GoToZaredoZaded};
    _btnReward->Clicked += {this, &UI_LinkProviderScreen::GoToZaredoZaded};
}

void UI_LinkProviderScreen::OnOpen() {
    ShowReward(false);
    const ProviderManager& providers = ProviderManager::Instance();
    // GetProvider gives null for a provider that isn't available, and its button is hidden then.
    _btnGoogle->object().SetActive(providers.GetProvider(ProviderType::GOOGLE));
    _btnFacebook->object().SetActive(providers.GetProvider(ProviderType::FACEBOOK));
    TutorialMissionGoManager::DestroyCurrentMission();
}

void UI_LinkProviderScreen::ShowReward(bool visible) {
    // The two panels exclude each other, so each opening starts with the buttons even if the
    // reward was shown last.
    _popUpProviderButtons->SetActive(!visible);
    _popUpRewardPanel->SetActive(visible);
}

void UI_LinkProviderScreen::Link(ProviderType providerType) {
    constexpr auto Link = AbstractProvider::OPERATION_TYPE::Link;
    AbstractProvider* provider = ProviderManager::Instance().GetProvider(providerType);
    if (!provider) return ShowError("error.label.unexpectedError");
    ShowLoader();
    // Set before the provider is called, because OnLinkProviderCallback reads it to tell the
    // server, the user data and the analytics which provider it was.
    _providerType = providerType;
    const AbstractProvider::Callback linked{this, &UI_LinkProviderScreen::OnLinkProviderCallback};
    // Mail needs an address and a password, which come from the game settings; the other providers
    // sign in through LoginSSO.
    if (providerType != ProviderType::EMAIL) return provider->LoginSSO(linked, Link);
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    provider->LoginWithMailAndPassword(settings.userMail, settings.userMailPassword, linked, Link);
}

// Accounts of Apple are reported as Google's.
static void Report(ProviderType providerType) {
    using enum ProviderType;
    auto& analytics = Qelm_AnalyticsManager::Instance();
    // Each link sends this general event, and Facebook, Google and Apple add one of their own. A
    // link by mail sends the general one alone.
    analytics.CustomEvent("custom_connect_link_account");
    if (providerType == FACEBOOK) analytics.CustomEvent("custom_connect_link_facebook");
    if (providerType == GOOGLE || providerType == APPLE)
        analytics.CustomEvent("custom_connect_link_google");
}

void UI_LinkProviderScreen::OnLinkProviderCallback(const GenericAuthFlowResult& result) {
    if (result.State == GenericAuthFlowResult::STATE::ERROR) {
        // One kind of error has a text of its own; the others share the general one.
        const bool isTaken =
            result.ErrorType == GenericAuthFlowResult::ERROR_TYPE::DIFFERENT_PROVIDER;
        return ShowError(isTaken ? "error.label.differentProvider" : "error.label.unexpectedError");
    }
    GameData::userInformation().providerType = _providerType;
    // The loader stays on after this, since the link isn't finished until ReceiveTrama has the
    // server's answer.
    Qelm_Multiuser::Instance().Send(
        OutputLinkAccount({ProviderTypeToString(_providerType), result.Email}));
    TraceAuthFlow("OnLinkProviderCallback, SUCCEED:" + ShortId(result.UserFirebase.userId));
    Report(_providerType);
}

void UI_LinkProviderScreen::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* reply = trama.As<IncomingLinkAccount>();
    // A message of another type gives null and is treated like a failed link.
    if (!reply || reply->state() != Qelm_TramaResult::OPERATION_SUCCEED) {
        return ShowError("error.label.unexpectedError");
    }
    const auto& statistics = reply->listUserStatisticInformation;
    // The new numbers are shown even if the player has left the screen, because the reward has
    // been given all the same. The first entry supplies the amount on the reward panel.
    if (!statistics.empty()) {
        ShowNumbers(statistics);
        _txtAmountCoins->SetText(std::to_string(statistics[0].userStatisticVariation));
    }
    if (!isOpen()) return;
    HideLoader();
    ShowReward(true);
    // Without statistics the label is hidden, as it would still hold the text from before.
    _txtAmountCoins->object().SetActive(!statistics.empty());
}

void UI_LinkProviderScreen::ShowError(std::string_view textKey) const {
    if (!isOpen()) return; // the player has left this screen
    HideLoader();
    Notice(Text(textKey));
}

void UI_LinkProviderScreen::GoToZaredoZaded() {
    GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
}

bool UI_LinkProviderScreen::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    auto& panels = UI_SystemManager::Instance();
    // An open message takes the back key first, so one press closes the message and the next one
    // leaves the screen.
    if (panels.IsElementOpen(UI_ElementType::MSG_PANEL)) {
        panels.HideMessage();
        return true;
    }
    PlayClick();
    GoToZaredoZaded();
    return true;
}
