#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

class UI_BtnSocialMedia;

namespace engine {
class Button;
}

// The hub's links to the game's pages on social networks. The first visit to each is rewarded: the
// server takes the network's name as a promotional code.
class UI_SocialMediaPanel : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::SOCIAL_MEDIA; }
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void OnSocialMediaClick(UI_BtnSocialMedia& button);
    void ControlAllSocialMediaOpen();

    std::vector<engine::Ref<UI_BtnSocialMedia>> _listButtons;
    engine::Ref<engine::Button> _btnClose;
    engine::Ref<engine::SceneObject> _blocker; // stops further taps until the server has answered
    engine::Ref<UI_BtnSocialMedia> _btnSocialMedia;
};

// On the hub's button that opens the panel: shows a badge while there are coins to earn, and hides
// the button if the settings name no pages.
class UI_ButtonOpenSocialMediaPanel : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_ImgCoins", _ImgCoins); }

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _ImgCoins;
};
