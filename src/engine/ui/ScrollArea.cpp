/*
 * Scrolls the first child by moving its anchored position. The offset is not stored but read back
 * from the child's rectangle, so it stays right when a layout resizes the contents. While a finger
 * holds them, OnDrag places the contents and OnUpdate only measures their speed. After that
 * OnUpdate moves them: towards a goal, back from beyond an end, or onwards with fading speed.
 */
#include "engine/ui/ScrollArea.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(ScrollArea);

static constexpr float Friction = 2.2f;    // decay of the speed, per second
static constexpr float PullBack = 14;      // decay of the distance beyond an end, per second
static constexpr float Glide = 12;         // decay of the distance to `_goal`, per second
static constexpr float SlowestSpeed = 8;   // below it the contents stop
static constexpr float CatchingSpeed = 60; // above it a touch only stops the contents
static constexpr float WheelStep = 90;

void ScrollArea::Fields(FieldList& f) {
    Mask::Fields(f);
    f("horizontal", _horizontal);
}

// --- Position ---

RectTransform* ScrollArea::Content() const {
    const SceneObject* first = object().child(0);
    return first ? first->GetComponent<RectTransform>() : nullptr;
}

float ScrollArea::Window() const {
    const Vec2 size = SpotOf(object()).size;
    return _horizontal ? size.x : size.y;
}

float ScrollArea::offset() const {
    const RectTransform* content = Content();
    if (!content) return 0;
    const Vec2 window = SpotOf(object()).size;
    const Vec2 size = content->SizeIn(window), pivot = content->PivotIn(window);
    // How far the contents' left or top edge lies outside the window's. A window 400 high whose
    // contents have their top edge at 500 gives 100.
    return _horizontal ? content->pivot().x * size.x - pivot.x
                       : pivot.y + (1 - content->pivot().y) * size.y - window.y;
}

float ScrollArea::range() const {
    const RectTransform* content = Content();
    if (!content) return 0;
    const Vec2 window = SpotOf(object()).size, hidden = content->SizeIn(window) - window;
    // Contents smaller than the window give 0, and then drags and the wheel are refused and can go
    // to a parent.
    return std::max(0.0f, _horizontal ? hidden.x : hidden.y);
}

float ScrollArea::BeyondEnds(float offset) const {
    // Signed: with a range of 600, offset 650 gives 50 and offset -30 gives -30.
    return offset - std::clamp(offset, 0.0f, range());
}

void ScrollArea::SetOffset(float offset) {
    RectTransform* content = Content();
    if (!content) return;
    const float by = offset - this->offset();
    // A growing offset moves the contents left or up. It is not clamped here, because dragging and
    // pulling back need places beyond the ends.
    content->SetAnchoredPosition(content->anchoredPosition() +
                                 (_horizontal ? Vec2(-by, 0) : Vec2(0, by)));
}

void ScrollArea::ScrollTo(float offset) {
    _speed = 0;
    _goal = std::clamp(offset, 0.0f, range());
}

void ScrollArea::Stop() {
    _speed = 0;
    _goal.reset();
}

// --- Fingers and wheel ---

// How far a movement in pixels scrolls the contents, in canvas units.
float ScrollArea::Along(Vec2 movement) const {
    Affine toUnits;
    if (!SpotOf(object()).place.Invert(toUnits)) return 0;
    const Vec2 moved = toUnits.Turn(movement);
    return _horizontal ? -moved.x : moved.y;
}

bool ScrollArea::CatchesTouch(const Pointer&) {
    // Must be read before Stop clears the speed.
    const bool moving = std::abs(_speed) > CatchingSpeed;
    Stop();
    return moving;
}

bool ScrollArea::TakesDrag(const Pointer& pointer) {
    const Vec2 moved = glm::abs(pointer.position - pointer.pressedAt);
    return range() > 0 && (_horizontal ? moved.x >= moved.y : moved.y >= moved.x);
}

void ScrollArea::OnDragBegin(const Pointer&) {
    Stop();
    _held = true;
    // `_last` starts here too, so the first measured speed does not contain an old offset.
    _finger = _last = offset();
}

// Beyond an end the contents follow the finger less and less.
void ScrollArea::OnDrag(const Pointer& pointer) {
    _finger += Along(pointer.delta);
    const float beyond = BeyondEnds(_finger), window = std::max(1.0f, Window());
    // With a window of 400 and a range of 600, a finger at 800 is 200 beyond and shows 667. The
    // excess shown stays below half a window.
    SetOffset(_finger - beyond + beyond * 0.5f / (1 + std::abs(beyond) / window));
}

void ScrollArea::OnDragEnd(const Pointer&) {
    _held = false;
}

bool ScrollArea::OnWheel(float steps) {
    if (range() <= 0 || _held) return false;
    // Steps add to a goal not yet reached, so two quick steps down from 0 lead to 180, not to 90
    // and a bit.
    ScrollTo(_goal.value_or(offset()) - steps * WheelStep);
    return true;
}

// --- Movement ---

void ScrollArea::OnUpdate() {
    const float seconds = world().deltaTime();
    // The speed below is divided by this time.
    if (seconds <= 0) return;
    float now = offset();
    if (_held) {
        // Goes 40 percent of the way to the new speed each frame, which evens out jerks and lets
        // the speed fade while the finger rests.
        _speed += ((now - _last) / seconds - _speed) * 0.4f;
        _last = now;
        return;
    }
    const float beyond = BeyondEnds(now);
    if (_goal) {
        // The exponential makes the movement independent of the frame rate; at 60 frames a second
        // it covers about 18 percent of the rest each frame.
        now += (*_goal - now) * (1 - std::exp(-Glide * seconds));
        if (std::abs(*_goal - now) < 0.5f) now = *std::exchange(_goal, std::nullopt);
    } else if (beyond != 0) {
        _speed *= std::exp(-2 * PullBack * seconds);
        now += _speed * seconds - beyond * (1 - std::exp(-PullBack * seconds));
        // The decay alone would never quite arrive, so the last half unit is skipped.
        if (std::abs(beyond) < 0.5f) now -= BeyondEnds(now);
    } else if (std::abs(_speed) > SlowestSpeed) {
        // The whole glide is about the speed divided by Friction: 1100 units a second carry it
        // some 500 units.
        now += _speed * seconds;
        _speed *= std::exp(-Friction * seconds);
    } else {
        _speed = 0;
        return;
    }
    SetOffset(now);
}

void ScrollArea::OnDisabled() {
    // If no release follows, OnUpdate would otherwise go on treating the contents as held.
    _held = false;
    Stop();
}

} // namespace engine
