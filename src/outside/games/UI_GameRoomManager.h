#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Label;
class OpacityGroup;
} // namespace engine

// The countdowns of a game room, large over everything, and a hint for newcomers to the game.
class UI_GameRoomManager : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::GAME_ROOM_UI; }

    void ShowFTUEText(const std::string& text); // shows a hint for a moment

protected:
    void OnStarted() override;

private:
    void OnRoomReady();
    void OnCountDown(int id, int secondsLeft);
    void Show(engine::SceneObject& what, engine::Label& label, const std::string& text);
    void HideAll();

    engine::Ref<engine::Label> _txtCountDown, _txtReadySetGo, _txtFTUEText;
    engine::Ref<engine::SceneObject> _containerCountDown, _containerReadySetGo;
    engine::Ref<engine::OpacityGroup> _hint; // fades the hint and its text
    engine::Tween _fade;
};
