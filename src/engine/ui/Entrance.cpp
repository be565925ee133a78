/*
 * Starts a pop-up or a slide when the component is enabled, and keeps the tween so that disabling
 * can complete it.
 */
#include "engine/ui/Entrance.h"

#include "engine/core/Fields.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/RectTransform.h"

namespace engine {

ENGINE_COMPONENT(Entrance);

void Entrance::Fields(FieldList& f) {
    f("from", _from);
}

void Entrance::OnEnabled() {
    if (_from == Vec2(0)) {
        _tween = PopUp(object());
        return;
    }
    auto& rect = *GetComponent<RectTransform>();
    // Read before the shift, since the slide must end here.
    const Vec2 place = rect.anchoredPosition();
    rect.SetAnchoredPosition(place + _from);
    _tween = SlideTo(rect, place, SecondsToSlide).SetEase(Ease::OutCubic);
}

} // namespace engine
