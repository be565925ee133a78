#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

namespace engine {
class Button;
class RectTransform;
} // namespace engine

NAMED_ENUM(TypeAvatarAction, CHAT, EMOJI, ANIMATION);

// A fan of buttons that slide out of an icon of the action bar: the moves, the emoji or the phrases
// that the player can send. The XML gives the buttons' positions in the open fan. The first button
// sends item 1.
class UI_AvatarAnimationManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Event<int> Chosen; // the item's id

    void ShowButtons();
    void CloseButtons();
    void OnSwitchButtonsAnimation() { IsOpen() ? CloseButtons() : ShowButtons(); }
    void CloseIfOpen() {
        if (IsOpen()) CloseButtons();
    }
    bool IsOpen() const { return _areButtonsVisible; }
    const std::vector<engine::Ref<engine::Button>>& GetArrayButtons() const { return buttons; }

protected:
    void OnCreated() override;
    // Disabling stops HideAfterwards, so the buttons are hidden here.
    void OnDisabled() override { _container->SetActive(false); }

private:
    bool IsOwned(int id) const;
    engine::Routine HideAfterwards();
    void Slide(engine::RectTransform& rect, engine::Vec2 to);

    std::vector<engine::Ref<engine::Button>> buttons;
    std::vector<engine::Vec2> _places; // the buttons' positions in the open fan
    engine::Vec2 startPosition{0};     // the position of all buttons in the closed fan
    engine::Ref<engine::SceneObject> _container;
    TypeAvatarAction _typeAvatarAction = TypeAvatarAction::CHAT;
    bool _areButtonsVisible = false;
    engine::RoutineHandle _closeCoroutine;
};
