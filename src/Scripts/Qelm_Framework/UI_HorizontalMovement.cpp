/*
 * Moves a strip to the right by a fixed step per frame and wraps it round at the edge of a
 * reference rectangle.
 */
#include "Scripts/Qelm_Framework/UI_HorizontalMovement.h"

#include "engine/core/Fields.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_HorizontalMovement);

void UI_HorizontalMovement::Fields(engine::FieldList& f) {
    f("_velx", _velx)("_objectReference", _objectReference);
}

void UI_HorizontalMovement::OnStarted() {
    _rect = GetComponent<engine::RectTransform>();
    _widthScreen = _objectReference->Width();
}

void UI_HorizontalMovement::OnUpdate() {
    // With both centred, a reference of 800 and a strip of 200 give 500, where the strip is just
    // out of view.
    const float half = (_widthScreen + _rect->Width()) / 2;
    engine::Vec2 position = _rect->anchoredPosition();
    position.x += _velx;
    if (position.x > half) position.x = -half;
    _rect->SetAnchoredPosition(position);
}
