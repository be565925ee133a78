/*
 * Answers questions about the pointer from the current world's touches, with the input's own
 * pointer as the fallback for the position. Position and press follow the first free finger, while
 * a release is looked for among all touches.
 */
#include "Scripts/Qelm_Framework/Qelm_InputFunctions.h"

#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"

#include <algorithm>

using engine::Touch;

static engine::Input& Input() {
    return engine::World::Current().System<engine::Input>();
}

// The first finger that no panel holds; null: none.
static const Touch* FirstFinger() {
    auto& interface = engine::World::Current().System<engine::Interface>();
    const auto& touches = Input().touches();
    const auto first = std::ranges::find_if(touches, [&](const Touch& touch) {
        // Relies on the order of Phase: from Ended on, a touch no longer counts as a finger.
        return touch.phase < Touch::Phase::Ended && !interface.Holds(touch.id);
    });
    // Points into the list of touches, so use it at once and don't keep it.
    return first == touches.end() ? nullptr : &*first;
}

engine::Vec2 Qelm_InputFunctions::mousePosition() {
    const Touch* finger = FirstFinger();
    return finger ? finger->position : Input().pointer();
}

bool Qelm_InputFunctions::GetMouseButtonDown() {
    const Touch* finger = FirstFinger();
    return finger && finger->phase == Touch::Phase::Began;
}

bool Qelm_InputFunctions::GetMouseButtonUp() {
    // FirstFinger skips ended touches and can't serve here. A finger that a panel held counts too.
    return std::ranges::any_of(
        Input().touches(), [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
}

bool Qelm_InputFunctions::IsPointerOverInterface() {
    return engine::World::Current().System<engine::Interface>().IsOver(mousePosition());
}
