/*
 * Shows the offer of a rewarded video and keeps its button in line with whether one is ready.
 * OnOpen asks for that state, and ad events update it afterwards, even while the panel is closed.
 */
#include "store/U_VideoRewardRefill.h"

#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "business/AdNetworkManager.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(U_VideoRewardRefill);

void U_VideoRewardRefill::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnWatchAd", _btnWatchAd)("_btnClose", _btnClose);
    f("_txtTitle1", _txtTitle1)("_txtTitle2", _txtTitle2)("_txtWatchAd", _txtWatchAd);
}

void U_VideoRewardRefill::OnStarted() {
    _btnWatchAd->Clicked += {this, &U_VideoRewardRefill::ShowVideoReward};
    _btnClose->Clicked += {this, &U_VideoRewardRefill::Close};
    AdNetworkManager::Instance().OnAdNetworkResponse +=
        {this, &U_VideoRewardRefill::OnAdNetworkResponse};
}

void U_VideoRewardRefill::OnOpen() {
    Qelm_Language::SetTextByKey(*_txtTitle1, "generic.label.refillEnergy1");
    _txtTitle2->SetText(
        Qelm_Utils::UpperCase(Qelm_Language::GetTextByKey("generic.label.refillEnergy2")));
    _txtWatchAd->SetText(AdNetworkManager::TextOfVideoButton());
    // Also brings the button back after ShowVideoReward has turned it off.
    _btnWatchAd->SetInteractable(Qelm_AdNetworkManager::Instance().IsRewardedVideoReady());
}

void U_VideoRewardRefill::ShowVideoReward() {
    // The method is public and the video may have gone since the button was drawn. Without one the
    // panel just stays open.
    if (!Qelm_AdNetworkManager::Instance().IsRewardedVideoReady()) return;
    // Off before the video is requested, so a second tap can't request another.
    _btnWatchAd->SetInteractable(false);
    AdNetworkManager::Instance().ShowVideoReward("REFILL_ON_CRAFTING");
    Close();
}

void U_VideoRewardRefill::OnAdNetworkResponse(const std::string& event, const std::string&,
                                              const Qelm_AdNetworkCallbackParams& parameter) {
    if (event == "VIDEO_AD_AVAILABILITY_CHANGED") {
        // Readiness is the sole condition here, so the event's value can go straight to the
        // button.
        _btnWatchAd->SetInteractable(parameter._availability);
    }
}
