/*
 * Turns the finger's path into a position for the contents. A press notes where finger and
 * contents are, OnUpdate moves the contents towards that start plus the finger's way, and a
 * release sets a target to glide to. The wheel and the Force methods work on the same target,
 * _finalPosition, of which each frame covers a part. Finger positions are pixels and must pass
 * through ToCanvas before they are added to content positions, which are canvas units.
 */
#include "Scripts/Qelm_Framework/Qelm_UI_DragManager.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

ENGINE_COMPONENT(Qelm_UI_DragManager);

using engine::Vec2;

static constexpr float FramesPerSecond = 30;

void Qelm_UI_DragManager::Fields(engine::FieldList& f) {
    f.Optional("_canvas", _canvas);
    f("_viewPort", _viewPort)("_content", _content)("_typeDrag", _typeDrag);
    f("_elasticity", _elasticity)("_forceFactor", _forceFactor);
    f("_pixelsElasticity", _pixelsElasticity);
}

// At a scale factor of 2, 100 pixels are 50 canvas units. Without a canvas, pixels are taken as
// they are.
Vec2 Qelm_UI_DragManager::ToCanvas(Vec2 pixels) const {
    const auto* canvas = _canvas ? _canvas.get() : object().GetComponentInParents<engine::Canvas>();
    return canvas ? pixels / canvas->scaleFactor() : pixels;
}

void Qelm_UI_DragManager::MoveTo(float position) {
    Vec2 place = _content->anchoredPosition();
    place[axis()] = position;
    _content->SetAnchoredPosition(place);
}

// --- The finger ---

void Qelm_UI_DragManager::MouseDown() {
    if (!_enable) return;
    _isDragging = true;
    _hasLetGo = false;
    const engine::Input& input = world().System<engine::Input>();
    _finger = input.finger();
    _clickPosition = _lastPosition = input.pointer();
    _speed = Vec2(0);
    _initialContainerPosition = _content->anchoredPosition();
}

void Qelm_UI_DragManager::MouseUp() {
    // OnUpdate calls this in every frame without a finger, so it must do nothing unless a drag is
    // on.
    if (!_enable || !_isDragging) return;
    _isDragging = _mayLeaveBounds = false;
    _isGliding = true;
    // A finger that lifts early in a frame has hardly moved in it: then the frame before counts.
    const Vec2 last = FingerSpeed();
    if (std::abs(last[axis()]) > std::abs(_speed[axis()])) _speed = last;
    // With a speed of 20 pixels, a scale factor of 1 and a _forceFactor of 7, the list runs on by
    // 140 units.
    _finalPosition = _content->anchoredPosition() + ToCanvas(_speed) * _forceFactor;
    SetDirection(_speed[axis()]);
}

void Qelm_UI_DragManager::FingerUp() {
    if (world().System<engine::Input>().finger() == _finger) MouseUp();
}

void Qelm_UI_DragManager::LetGo() {
    if (!_isDragging) return;
    _isDragging = _mayLeaveBounds = false;
    // _hasLetGo makes TakesDrag refuse this finger until the next MouseDown clears it.
    _hasLetGo = _isGliding = true;
    _finalPosition = _initialContainerPosition;
}

// A drag at right angles to the list is left to whatever contains the list.
bool Qelm_UI_DragManager::TakesDrag(const engine::Pointer& pointer) {
    const Vec2 moved = glm::abs(pointer.position - pointer.pressedAt);
    return _enable && !_hasLetGo && moved[axis()] >= moved[1 - axis()];
}

void Qelm_UI_DragManager::OnDragBegin(const engine::Pointer&) {
    // If the press has already started the drag, starting again would lose its origin.
    if (!_isDragging) MouseDown();
}

Vec2 Qelm_UI_DragManager::FingerPosition() const {
    const engine::Touch* finger = world().System<engine::Input>().Find(_finger);
    // Once the finger is gone, its last known position stands in, which makes its speed 0.
    return finger ? finger->position : _lastPosition;
}

Vec2 Qelm_UI_DragManager::FingerSpeed() const {
    const engine::Touch* finger = world().System<engine::Input>().Find(_finger);
    // 30 pixels in 0.1 seconds are 3 frames of 10 pixels each. Anything shorter than one frame
    // counts as a whole one, so the speed isn't blown up.
    const float frames = finger ? std::max(1.0f, finger->seconds * FramesPerSecond) : 1;
    return (FingerPosition() - _lastPosition) / frames;
}

float Qelm_UI_DragManager::GetDelta() const {
    return _isDragging ? (FingerPosition() - _clickPosition)[axis()] : 0;
}

void Qelm_UI_DragManager::SetDirection(float moved) {
    if (moved == 0) return;
    if (_typeDrag == TYPE_DRAG::VERTICAL) {
        _direction = moved > 0 ? DIRECTION_DRAG_BAG::UP : DIRECTION_DRAG_BAG::DOWN;
    } else {
        _direction = moved > 0 ? DIRECTION_DRAG_BAG::RIGHT : DIRECTION_DRAG_BAG::LEFT;
    }
}

// Each step of the wheel scrolls a little further; up is towards the first card.
bool Qelm_UI_DragManager::OnWheel(float steps) {
    if (!_enable || _isDragging) return false;
    constexpr float WheelStep = 110; // canvas units
    // Scrolling on means a growing y but a shrinking x, hence the opposite signs.
    const float by = steps * (_typeDrag == TYPE_DRAG::VERTICAL ? -WheelStep : WheelStep);
    float& target = _finalPosition[axis()];
    // During a glide the step is added to the running target instead, so that quick steps add up.
    if (!_isGliding) target = _content->anchoredPosition()[axis()];
    target = NearestWithin(target + by);
    _isGliding = true;
    _mayLeaveBounds = false;
    SetDirection(by);
    return true;
}

// --- Movement ---

float Qelm_UI_DragManager::PartOfWay() const {
    // Makes the movement independent of the frame rate: an _elasticity of 0.05 gives 0.05 at 30
    // frames per second and about 0.0253 at 60, where two frames together again cover 0.05.
    return 1 - std::pow(1 - _elasticity, world().deltaTime() * FramesPerSecond);
}

void Qelm_UI_DragManager::OnUpdate() {
    const engine::Touch* finger = world().System<engine::Input>().Find(_finger);
    // Ends the drag here too: if the touched card has been removed, nobody reports the release.
    if (!finger || finger->phase >= engine::Touch::Phase::Ended) MouseUp();

    const float now = _content->anchoredPosition()[axis()];
    float& target = _finalPosition[axis()];
    if (_isDragging) {
        const Vec2 pointer = FingerPosition();
        // Reckoned from the start of the drag, not from the last frame, so errors don't add up.
        target = (_initialContainerPosition + ToCanvas(pointer - _clickPosition))[axis()];
        MoveTo(now + PartOfWay() * (target - now));
        _speed = FingerSpeed();
        SetDirection(_speed[axis()]);
        // Must come after FingerSpeed, which measures from the previous _lastPosition.
        _lastPosition = pointer;
    } else if (_isGliding) {
        const float nearest = NearestWithin(now);
        // The target turns to the edge only once the contents have passed it, so a strong swing
        // overshoots a little and then comes back.
        if (!_mayLeaveBounds && nearest != now) target = nearest;
        const float next = now + (target - now) * PartOfWay();
        const bool arrives = std::abs(next - target) < _pixelsElasticity;
        // Jumps the last bit, since steps that are a fraction of the rest would never quite
        // arrive.
        MoveTo(arrives ? target : next);
        if (arrives) _isGliding = _mayLeaveBounds = false;
    }
}

float Qelm_UI_DragManager::NearestWithin(float position) const {
    // Contents of 1000 in a window of 600 hide 400: x may run from -400 to 0, y from 0 to 400.
    // Contents that fit hide 0 and stay in place.
    const float hidden = std::max(0.0f, (_content->Size() - _viewPort->Size())[axis()]);
    const bool isVertical = _typeDrag == TYPE_DRAG::VERTICAL;
    return std::clamp(position, isVertical ? 0 : -hidden, isVertical ? hidden : 0);
}

void Qelm_UI_DragManager::ResetPosition() {
    _isDragging = _isGliding = _mayLeaveBounds = false;
    _clickPosition = _finalPosition = Vec2(0);
    _content->SetAnchoredPosition(Vec2(0));
}

void Qelm_UI_DragManager::ForcePositionx(float x) {
    _isDragging = false;
    // _mayLeaveBounds keeps OnUpdate from replacing this target with the edge; it ends on arrival.
    _isGliding = _mayLeaveBounds = true;
    _finalPosition.x = x;
}

void Qelm_UI_DragManager::ForceUpdateFinalPosition(Vec2 position) {
    _finalPosition[axis()] = position[axis()];
    _isGliding = true;
}

void Qelm_UI_DragManager::ForceUpdate(float offset) {
    // The drag's origin shifts too, because OnUpdate derives the target from it while the finger
    // is down.
    _initialContainerPosition[axis()] += offset;
    _finalPosition[axis()] += offset;
}
