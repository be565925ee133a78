#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

#include <string_view>

namespace engine {
class Label;
}

// A text that floats over a point of the world for a moment.
class UI_RoomMessage : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void ShowMessageFromScreenPosition(engine::Vec3 worldPosition, std::string_view text);

private:
    void Hide();

    engine::Ref<engine::Label> _txtMessage;
    engine::Tween _grow;
};
