#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Button;
class Label;
class Picture;
} // namespace engine

// Offers the chosen minigame, with its name and cost. A player with too little energy sees when
// there will be more, and may watch a video to get some.
class UI_MinigamesPresentationManager : public Qelm_UI_AbstractElement {
public:
    inline static engine::Event<> OnOpenPanel;
    inline static engine::Event<> OnClosePanel;

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override {
        return UI_ElementType::MINI_GAMES_PANEL_PRESENTATION;
    }
    void Close() override;

    void ShowVideoReward();
    void PlayMinigame();

    // For the guides.
    void HideCloseButton();
    engine::Button* GetPlayButton() const { return _btnPlay; }

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnUpdate() override;

private:
    void ShowEnergy();
    static std::string NotEnoughEnergy();
    void OnAdNetworkResponse(const std::string& event, const std::string& idNetwork,
                             const Qelm_AdNetworkCallbackParams& parameter);

    engine::Ref<engine::Button> _btnPlay, _btnWatchAd, _btnClose;
    engine::Ref<engine::SceneObject> _btnPlayDisable; // replaces _btnPlay when energy is short
    engine::Ref<engine::Label> _txtTitle, _txtDesc, _txtAmountEnergy, _txtPlayDisable, _txtWatchAd;
    engine::Ref<engine::Picture> _imageIconGame;
};
