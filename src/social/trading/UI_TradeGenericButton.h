#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/ui/Sprite.h"

#include <string>

namespace engine {
class Button;
class Label;
class Picture;
class Shape;
} // namespace engine

// The button for one of a player's two steps in a trade. Only a READY one can be pressed; then it
// waits until the server has confirmed the step.
class UI_TradeGenericButton : public engine::Component {
public:
    enum class Look { READY, WAITING, CONFIRMED, CANCELLED };

    void Fields(engine::FieldList& f) override;

    void Show(Look look);
    void Hide() { object().SetActive(false); }

    engine::Event<> OnButtonClick;

protected:
    void OnCreated() override;
    void OnUpdate() override; // makes the clock icon blink

private:
    void OnClick();

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Shape> _imgBackground;
    engine::Ref<engine::Picture> _imgIcon;
    engine::Ref<engine::Label> _txtTitle;
    engine::SpriteRef _sprStep, _sprTimer, _sprCancel;
    std::string _title; // the key of the step's text

    bool _isTimer = false;
    float _blink = 0; // seconds since the icon last came on
};
