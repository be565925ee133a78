#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "startup/AbstractProvider.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

namespace engine {
class Button;
class Label;
} // namespace engine

// Lets a guest link an account, so that his home isn't lost with the device. He gets coins for it.
class UI_LinkProviderScreen : public UI_AbstractZaredoZadedScreen,
                              public IReceiveTrama,
                              public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override {
        return UI_ElementType::ZAREDO_ZADED_LINK_PROVIDER;
    }
    ZaredoZadedScreenType screenType() const override {
        return ZaredoZadedScreenType::LINK_PROVIDER;
    }
    bool CanManageLostConnection() const override { return true; }

    void LinkGoogle() { Link(ProviderType::GOOGLE); }
    void LinkFacebook() { Link(ProviderType::FACEBOOK); }
    // No button calls these.
    void LinkApple() { Link(ProviderType::APPLE); }
    void LinkWithMail() { Link(ProviderType::EMAIL); } // the account that the settings name

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void Link(ProviderType providerType);
    void OnLinkProviderCallback(const GenericAuthFlowResult& result);
    void ShowReward(bool visible);
    void ShowError(std::string_view textKey) const;
    void GoToZaredoZaded();

    engine::Ref<engine::SceneObject> _popUpProviderButtons, _popUpRewardPanel;
    engine::Ref<engine::Label> _txtAmountCoins;
    engine::Ref<engine::Button> _btnGoogle, _btnFacebook, _btnClose, _btnReward;
    ProviderType _providerType{}; // the provider of the running attempt
};
