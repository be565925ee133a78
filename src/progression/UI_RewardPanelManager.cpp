/*
 * Keeps the numbers of a present from opening until the player accepts, and reports each step
 * through static events.
 */
#include "progression/UI_RewardPanelManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(UI_RewardPanelManager);

void UI_RewardPanelManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnAccept", _btnAccept);
}

void UI_RewardPanelManager::OnStarted() {
    _btnAccept->Clicked += {this, &UI_RewardPanelManager::OnButtonClick};
}

void UI_RewardPanelManager::OpenWithParameters(std::any numbers) {
    const auto* list = std::any_cast<Numbers>(&numbers);
    // Anything but a list of numbers gives nullopt, which also replaces what an earlier opening
    // left.
    _listUserStatisticInformation = list ? std::optional(*list) : std::nullopt;
    // The base version is named because this class's own Open calls back here and would never end.
    Qelm_UI_AbstractElement::Open();
}

void UI_RewardPanelManager::OnOpen() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    OnOpenPanel.Invoke();
}

void UI_RewardPanelManager::OnClose() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    OnClosePanel.Invoke();
}

void UI_RewardPanelManager::OnButtonClick() {
    // Listeners get the numbers before closing begins.
    OnClickAccept.Invoke(_listUserStatisticInformation);
    Close();
}
