#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Button;
class Label;
} // namespace engine
struct UserStatisticInformation;

// Shows how much energy the player has and when there will be more, and offers a video that gives
// some at once. It also opens when he lacks the energy for something.
class UI_EnergyManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    inline static engine::Event<> OnOpenPanel;
    inline static engine::Event<> OnClosePanel;

    // True: when the panel next opens, it says that the player lacked the energy for something.
    static void SetCanNotPerformActionFlag(bool value) { _flagCanNotPerformAction = value; }

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::ENERGY_PANEL; }
    void Close() override;
    bool OnAndroidBackButtonPressed() override;
    void ShowVideoReward();

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnUpdate() override;

private:
    void ShowEnergy();
    void ShowDescription();
    void ShowWatchButton();
    void OnStatisticUpdate(const UserStatisticInformation& change);
    void OnAdNetworkResponse(const std::string& event, const std::string& idNetwork,
                             const Qelm_AdNetworkCallbackParams& parameter);
    std::string Description() const;

    engine::Ref<engine::Label> _txtTitle, _txtDesc, _txtWatchAd;
    engine::Ref<engine::Button> _btnWatchAd, _btnClose;
    inline static bool _flagCanNotPerformAction = false;
    bool _isShort = false; // he lacked the energy for what he wanted
};
