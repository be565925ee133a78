/*
 * Switches a list of objects on or off by whether the main camera can see a box whose place is
 * fixed at the start. The start takes the box's corners once, updates repeat the test on some
 * frames, and only a change of result reaches the objects.
 */
#include "Scripts/Qelm_Framework/OnOffToogle.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

#include <algorithm>

ENGINE_COMPONENT(OnOffToogle);

static constexpr int CounterSteps = 5;

void OnOffToogle::Fields(engine::FieldList& f) {
    f("_actorsToToogle", _actorsToToogle);
}

void OnOffToogle::OnStarted() {
    _cam = engine::Camera::Main(world());
    _delayCounter = 1 + static_cast<int>(engine::RandomIndex(CounterSteps - 1));
    const auto* box = GetComponent<engine::BoxCollider>();
    _corners.assign(1, engine::Vec3(0));
    if (!box) return;
    _corners.clear();
    for (int corner = 0; corner < 8; ++corner) {
        const engine::Vec3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f,
                                corner & 4 ? 0.5f : -0.5f);
        _corners.push_back(object().TransformPoint(box->center() + box->size() * side));
    }
    ControlClipping();
}

void OnOffToogle::OnUpdate() {
    if (++_counter > CounterSteps) _counter = 0;
    // The counter runs from 0 to 5, so a divisor of 4 tests at 0 and 4, after gaps of four and two
    // frames in turn.
    if (_counter % _delayCounter == 0) ControlClipping();
}

void OnOffToogle::ControlClipping() {
    const int state = IsInView() ? 1 : 0;
    // The initial -1 equals neither result, so the first check sets the objects in either case.
    if (state == _toogleState) return;
    _toogleState = state;
    for (const auto& actor : _actorsToToogle) {
        if (actor) actor->SetActive(state == 1);
    }
}

// The box is out of sight when it lies wholly beyond one side of the camera's view.
bool OnOffToogle::IsInView() const {
    if (!_cam) return false;
    const engine::Vec2 screen = world().System<engine::Screen>().size();
    const engine::Mat4 view = _cam->ProjectionMatrix(screen.x / screen.y) * _cam->ViewMatrix();
    // Sides 2 and 3 test y below -w and y above w. Comparing with w avoids a division, which would
    // flip the signs of corners behind the camera. Corners beyond different sides count as in
    // sight.
    for (int side = 0; side < 6; ++side) {
        const bool beyond = std::ranges::all_of(_corners, [&](const engine::Vec3& corner) {
            const engine::Vec4 seen = view * engine::Vec4(corner, 1);
            const float along = side % 2 ? seen[side / 2] : -seen[side / 2];
            return along > seen.w;
        });
        if (beyond) return false;
    }
    return true;
}
