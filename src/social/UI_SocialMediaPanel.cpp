/*
 * Lets the player claim a reward for each social page through the secret code protocol. A click
 * remembers its button, blocks further input and sends the button's code; the answer lifts the
 * block, shows a prize if there is one and marks the button as used. Once no page is left to
 * claim, a saved flag tells the button that opens the panel to hide its coins.
 */
#include "social/UI_SocialMediaPanel.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "business/GameSettings.h"
#include "engine/ui/Button.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/user/Prizes.h"
#include "social/UI_BtnSocialMedia.h"

#include <algorithm>

ENGINE_COMPONENT(UI_SocialMediaPanel);
ENGINE_COMPONENT(UI_ButtonOpenSocialMediaPanel);

static constexpr const char* AllClaimed = "allSocialMediaSent";
static constexpr float FadeTime = 0.4f;

void UI_SocialMediaPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_listButtons", _listButtons)("_blocker", _blocker)("_btnClose", _btnClose);
}

void UI_SocialMediaPanel::OnStarted() {
    _btnClose->Clicked += {this, &UI_SocialMediaPanel::Close};
    for (const auto& button : _listButtons) {
        button->OnSocialMediaClick += {this, &UI_SocialMediaPanel::OnSocialMediaClick};
        // A button without a page is hidden but stays in the list, so later loops still meet it.
        button->object().SetActive(button->HasPage());
    }
    Qelm_Multiuser::Instance().Suscribe(this, OutputSecretCode::Id);
}

void UI_SocialMediaPanel::OnOpen() {
    AudioManager::Instance().Play(AUDIO_CLIPS::TASK_PANEL_OPEN);
    float delay = 0;
    for (const auto& button : _listButtons) {
        button->FadeIn(delay, FadeTime);
        // The buttons appear one after another: the third starts at 0.1 seconds and is done at
        // 0.5.
        delay += 0.05f;
    }
}

void UI_SocialMediaPanel::OnSocialMediaClick(UI_BtnSocialMedia& button) {
    // ReceiveTrama takes the button from here to know which one to mark.
    _btnSocialMedia = &button;
    _blocker->SetActive(true); // before the request: its answer may come at once
    Qelm_Multiuser::Instance().Send(OutputSecretCode({button.GetCode(), "socialMedia"}));
}

void UI_SocialMediaPanel::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // Comes before every return below, so the panel can be used again whatever the answer was.
    _blocker->SetActive(false);
    const auto* answer = trama.As<IncomingSecretCode>();
    // Without a prize there are two ways on: if the connection is down, the button stays unmarked;
    // if it is up, the refusal counts as final and the button is marked below.
    if (answer && answer->state() == Qelm_TramaResult::OPERATION_SUCCEED &&
        answer->secretCodeStatus == 0 && answer->taskRewardType != RewardType::NO_PRIZE) {
        UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
            {*answer}, Qelm_Language::GetTextByKey("generic.label.awesome"), {.indexGift = -1});
    } else if (Qelm_Multiuser::Instance().GetConnectionState() != Qelm_ConnectionState::CONNECTED) {
        return; // no connection: the player may try again
    }
    if (!_btnSocialMedia) return;             // no button: the code was tried at the temple
    _btnSocialMedia->SetPersistentData(true); // even if refused: asking again wouldn't help
    ControlAllSocialMediaOpen();
}

void UI_SocialMediaPanel::ControlAllSocialMediaOpen() {
    const auto isClaimed = [](const auto& button) {
        // Pages that don't exist can't be claimed, so they must not hold back the flag: with three
        // buttons, one of them without a page, two marks are enough.
        return !button->HasPage() || button->GetPersistentData();
    };
    if (std::ranges::all_of(_listButtons, isClaimed)) {
        Qelm_PersistentDataManager::SaveBoolean(AllClaimed, true);
    }
}

void UI_ButtonOpenSocialMediaPanel::OnCreated() {
    object().SetActive(!GameSettings::Instance().GameSettingsData().socialMediaUrls.empty());
    // Read once, when this component is created.
    _ImgCoins->SetActive(!Qelm_PersistentDataManager::GetBoolean(AllClaimed));
}
