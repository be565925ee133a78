/*
 * Keeps an open panel in step with the player's energy, the time to the next refill and the
 * readiness of a video. Opening takes over a static flag that tells why the panel appears, then
 * draws everything through ShowEnergy. Afterwards OnUpdate rewrites just the description, while
 * statistic and ad events redraw what they affect. The choice among the texts lies in Description
 * alone. The handlers are attached once in OnStarted and stay attached while the panel is closed.
 */
#include "store/UI_EnergyManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "business/AdNetworkManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/SmartfoxManager.h"
#include "store/TimeResetManager.h"

#include <utility>

ENGINE_COMPONENT(UI_EnergyManager);

void UI_EnergyManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_txtTitle", _txtTitle)("_txtDesc", _txtDesc);
    f("_btnWatchAd", _btnWatchAd)("_txtWatchAd", _txtWatchAd)("_btnClose", _btnClose);
}

void UI_EnergyManager::OnStarted() {
    _btnWatchAd->Clicked += {this, &UI_EnergyManager::ShowVideoReward};
    _btnClose->Clicked += {this, &UI_EnergyManager::Close};
    AdNetworkManager::Instance().OnAdNetworkResponse +=
        {this, &UI_EnergyManager::OnAdNetworkResponse};
    SmartfoxManager::OnStatisticUpdate += {this, &UI_EnergyManager::OnStatisticUpdate};
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
}

void UI_EnergyManager::OnOpen() {
    AudioManager::Instance().Play(AUDIO_CLIPS::ENERGY_PANEL_OPEN);
    OnOpenPanel.Invoke();
    // Reads and clears the flag in one step, so the reason holds for this opening only. It must
    // come before ShowEnergy, whose description depends on _isShort.
    _isShort = std::exchange(_flagCanNotPerformAction, false);
    ShowEnergy();
}

// The time until the refill runs on. When it has run out, the text stays until the refill comes.
void UI_EnergyManager::OnUpdate() {
    if (isOpen() && TimeResetManager::Instance().GetTimeSpanToResetTime() > 0) ShowDescription();
}

void UI_EnergyManager::ShowEnergy() {
    _txtTitle->SetText(std::to_string(GameData::userInformation().energy) + "/" +
                       std::to_string(GameData::configWithClient().energyFull));
    _txtWatchAd->SetText(AdNetworkManager::TextOfVideoButton());
    ShowDescription();
    ShowWatchButton();
}

void UI_EnergyManager::ShowDescription() {
    const std::string description = Description();
    _txtDesc->SetText(description);
    _txtDesc->object().SetActive(!description.empty());
}

void UI_EnergyManager::ShowWatchButton() {
    const bool isFull =
        GameData::userInformation().energy == GameData::configWithClient().energyFull;
    _btnWatchAd->SetInteractable(!isFull &&
                                 Qelm_AdNetworkManager::Instance().IsRewardedVideoReady());
}

// The refill may come while the panel is open.
void UI_EnergyManager::OnStatisticUpdate(const UserStatisticInformation& change) {
    if (isOpen() && IsPlayer(change.userId) && change.userStatisticId == UserStatistic::ENERGY) {
        // A change of his energy ends the message about the shortage, even if the panel was opened
        // because of it.
        _isShort = false;
        ShowEnergy();
    }
}

void UI_EnergyManager::OnAdNetworkResponse(const std::string& event, const std::string&,
                                           const Qelm_AdNetworkCallbackParams&) {
    // The readiness is asked for again instead of being taken from the event, because full energy
    // must keep the button off even when a video is available.
    if (event == "VIDEO_AD_AVAILABILITY_CHANGED") ShowWatchButton();
}

// Exactly full energy comes first, even after a shortage; then the shortage with the time below
// it, then the time alone. With 10 as full and an empty time, energy 12 gives the full text, while
// energy 4 without a shortage gives an empty string, for which ShowDescription hides the label.
std::string UI_EnergyManager::Description() const {
    const int energy = GameData::userInformation().energy;
    const int full = GameData::configWithClient().energyFull;
    const std::string isFull = Qelm_Language::GetTextByKey("label.energyIsFull");
    if (energy == full) return isFull;
    const auto text = [](const char* end) {
        return Qelm_Language::GetTextByKey("minigames.instructions." + std::string(end));
    };
    const std::int64_t left = TimeResetManager::Instance().GetTimeSpanToResetTime();
    std::string time = Qelm_Utils::InsertRemainingTimeString(
        {text("timeToRefillEnergyHour"), text("timeToRefillEnergyHours"),
         text("timeToRefillEnergyMinute"), text("timeToRefillEnergyMinutes")},
        left);
    if (left > 0 && time.empty()) time = text("refillEnergySoon"); // in the last minute
    if (_isShort) return text("notEnoughEnergyDescription") + "\n" + time;
    // More than full, and no refill is due: there is nothing to wait for.
    return time.empty() && energy > full ? isFull : time;
}

// The close button, the back button and the start of a video all come through here, so each of
// them plays the click and raises OnClosePanel.
void UI_EnergyManager::Close() {
    Qelm_UI_AbstractElement::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    OnClosePanel.Invoke();
}

bool UI_EnergyManager::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    Close();
    return true;
}

void UI_EnergyManager::ShowVideoReward() {
    // The button shows what was true when it was last drawn, and this public method can also be
    // called without it, so the readiness is tested again.
    if (!Qelm_AdNetworkManager::Instance().IsRewardedVideoReady()) return;
    AdNetworkManager::Instance().ShowVideoReward("ENERGY_PANEL");
    Close();
}
