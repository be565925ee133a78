#include "Scripts/Qelm_Framework/Qelm_InputFunctions.h"

#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"

#include <algorithm>

using engine::Touch;

static engine::Input& Input() {
    return engine::World::Current().System<engine::Input>();
}

static bool AnyIn(Touch::Phase phase) {
    return std::ranges::any_of(Input().touches(),
                               [&](const Touch& touch) { return touch.phase == phase; });
}

engine::Vec2 Qelm_InputFunctions::mousePosition() {
    return Input().pointer();
}

bool Qelm_InputFunctions::GetMouseButtonDown() {
    return AnyIn(Touch::Phase::Began);
}

bool Qelm_InputFunctions::GetMouseButtonUp() {
    return AnyIn(Touch::Phase::Ended);
}

bool Qelm_InputFunctions::IsPointerOverInterface() {
    return engine::World::Current().System<engine::Interface>().IsOver(mousePosition());
}
