#pragma once

#include "engine/core/Component.h"

namespace engine {
class RectTransform;
}

// A strip that crosses `_objectReference` from left to right, for ever.
class UI_HorizontalMovement : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    float _velx = 1; // canvas units a frame
    engine::Ref<engine::RectTransform> _objectReference;
    engine::Ref<engine::RectTransform> _rect;
    float _widthScreen = 0;
};
