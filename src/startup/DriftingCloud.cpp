/*
 * Each frame adds speed times frame time, so the pace doesn't depend on the frame rate.
 */
#include "startup/DriftingCloud.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(DriftingCloud);

void DriftingCloud::Fields(engine::FieldList& f) {
    f("_speed", _speed);
}

void DriftingCloud::OnUpdate() {
    auto& rect = *GetComponent<engine::RectTransform>();
    engine::Vec2 place = rect.anchoredPosition();
    place.x += _speed * world().deltaTime();
    // Wraps once x exceeds the canvas width, and restarts one picture width left of zero.
    if (place.x > object().GetComponentInParents<engine::Canvas>()->size().x)
        place.x = -rect.Width();
    rect.SetAnchoredPosition(place);
}
