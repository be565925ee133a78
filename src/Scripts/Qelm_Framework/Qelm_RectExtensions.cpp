/*
 * Moves a rectangle's right side or its pivot by changing its offsets or anchored position.
 */
#include "Scripts/Qelm_Framework/Qelm_RectExtensions.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"

void Qelm_RectExtensions::SetRight(engine::RectTransform& rect, float right) {
    rect.SetOffsets(rect.offsetMin(), {-right, rect.offsetMax().y});
}

void Qelm_RectExtensions::PlaceAtPixel(engine::RectTransform& rect, engine::Vec2 pixel) {
    const auto* canvas = rect.object().GetComponentInParents<engine::Canvas>();
    if (!canvas) return;
    // Turns pixels into canvas units: at a scale factor of 2, a gap of 100 pixels becomes 50.
    const engine::Vec2 way = (pixel - rect.ScreenPosition()) / canvas->scaleFactor();
    rect.SetAnchoredPosition(rect.anchoredPosition() + way);
}
