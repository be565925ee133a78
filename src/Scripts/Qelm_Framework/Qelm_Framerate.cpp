/*
 * Averages the rounded rate of ten frames, shows it and starts over.
 */
#include "Scripts/Qelm_Framework/Qelm_Framerate.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/ui/Label.h"

#include <cmath>

ENGINE_COMPONENT(Qelm_Framerate);

void Qelm_Framerate::Fields(engine::FieldList& f) {
    f("_textFramerate", _textFramerate);
}

void Qelm_Framerate::OnUpdate() {
    constexpr int AmountToAccumulate = 10;
    const float frame = world().deltaTime();
    // A frame of no length would divide by zero, so it isn't counted.
    if (frame <= 0) return;
    _sumFramerates += static_cast<int>(std::nearbyint(1 / frame));
    if (++_cont < AmountToAccumulate) return;
    // Integer division drops the fraction: a sum of 599 over 10 shows 59.
    if (_textFramerate) _textFramerate->SetText(std::to_string(_sumFramerates / _cont));
    _cont = _sumFramerates = 0;
}
