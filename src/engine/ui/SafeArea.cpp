/*
 * Turns the screen's safe area from pixels into offsets of the object's RectTransform, in canvas
 * units.
 */
#include "engine/ui/SafeArea.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace engine {

ENGINE_COMPONENT(SafeArea);

void SafeArea::Fit() {
    const auto* canvas = object().GetComponentInParents<Canvas>();
    auto* rect = GetComponent<RectTransform>();
    if (!canvas || !rect) return;
    const Screen& screen = world().System<Screen>();
    const Rect safe = screen.safeArea();
    // The upper offset counts from the top right corner: a safe top at 2300 of 2400 pixels with
    // scale 2 gives -50.
    rect->SetOffsets(safe.min / canvas->scaleFactor(),
                     (safe.max - screen.size()) / canvas->scaleFactor());
}

} // namespace engine
