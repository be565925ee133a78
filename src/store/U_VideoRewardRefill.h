/*
 * Declares a panel that keeps no state besides its widgets: whether a video is ready is asked of
 * the ad manager or taken from its event.
 */
#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

namespace engine {
// The names are enough for the Ref members below; the .cpp includes the full types to call them.
class Button;
class Label;
} // namespace engine

// Offers a video that brings some energy when it runs low after crafting.
class U_VideoRewardRefill : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::VIDEO_REWARD_REFILL; }
    void ShowVideoReward();

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void OnAdNetworkResponse(const std::string& event, const std::string& idNetwork,
                             const Qelm_AdNetworkCallbackParams& parameter);

    engine::Ref<engine::Button> _btnWatchAd, _btnClose;
    engine::Ref<engine::Label> _txtTitle1, _txtTitle2, _txtWatchAd;
};
