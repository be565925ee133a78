#pragma once

#include "engine/core/Callback.h"
#include "rooms/hud/UI_RoomButton.h"

class Load2DObject;

namespace engine {
class Label;
}

// Shows what the tutorial asks the player to do. A tap is reported to the tutorial's steps.
class UI_ButtonContextualTutorial : public UI_RoomButton {
public:
    void Fields(engine::FieldList& f) override;

    engine::Event<> OnPressDown;

    void LoadTaskIcon(std::string_view taskName, std::string_view iconName);

    // Whether a tap raises OnPressDown.
    bool GetClickStatus() const { return _isClickActive; }
    void SetClickStatus(bool isClickActive) { _isClickActive = isClickActive; }

protected:
    void OnClick() override;

private:
    engine::Ref<engine::Label> _txtTitleAction;
    engine::Ref<Load2DObject> _load2dObject;
    bool _isClickActive = true;
};
