/*
 * Turns touches, the wheel and the arrow keys into movements of the room's view, and taps into
 * events. OnUpdate first lets a follow or a glide set the position; only if neither claims the
 * frame do fingers and keys fill _inputDir, which Move scales and adds to this object's position.
 * That position is just a goal: cameraTarget eases after it, at a speed chosen here for each
 * situation. Zoom works alike: _followOffsetMagnitude is the goal, and HandleZoom eases the
 * virtual camera's offset to it.
 */
#include "rooms/scene/CameraSystem.h"

#include "avatars/AbstractAvatarController.h"
#include "avatars/AvatarControllerOutside.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraBrain.h"
#include "engine/render/Screen.h"
#include "engine/ui/Interface.h"

#include <algorithm>
#include <cmath>

ENGINE_COMPONENT(CameraSystem);

using engine::Camera;
using engine::Ease;
using engine::Input;
using engine::Interface;
using engine::Key;
using engine::SceneObject;
using engine::Screen;
using engine::Touch;
using engine::Vec2;
using engine::Vec3;
using engine::World;

namespace {

constexpr float PRESSISION_DRAG = 20; // pixels; a touch that moves farther is no tap

// How fast the view follows.
constexpr float SpeedAtRest = 0.05f, SpeedGliding = 0.1f, SpeedFollowing = 0.15f,
                SpeedDragging = 0.55f;

// The drag speeds fit this screen height, frame time and field of view. Movements are scaled to
// them, so that the floor stays under the finger on every device.
constexpr float PictureHeight = 1440, FrameSeconds = 1 / 30.0f, LensDegrees = 8;

constexpr float WidthOfLens = 20 / 9.0f; // aspect ratio that fields of view are given for

// Spreading two fingers by 50 pixels brings the camera 5 units nearer.
constexpr float ZoomPerPixel = 0.1f, ZoomPerWheelStep = 1;
constexpr float EaseAfterPinch = 10, EaseAfterWheel = 20; // how fast the zoom eases, per second
constexpr float ViewYaw = -45; // the camera looks into the corner of the room

constexpr int FramesPerGroundRay = 20;
constexpr int PriorityOfCloseUp = 1000, PriorityAtRest = 1;

} // namespace

void CameraSystem::Fields(engine::FieldList& f) {
    f("brain", brain)("virtualCamera", virtualCamera)("virtualCameraCloser", virtualCameraCloser);
    f("cameraTarget", cameraTarget)("alignCameraToposition", alignCameraToposition);
    f("minZoom", minZoom)("maxZoom", maxZoom);
}

// Splits the scene's offset into a direction, which stays fixed, and a distance, which the zoom
// changes. An offset of almost zero has no direction to divide out, so the defaults of both fields
// stay.
void CameraSystem::OnCreated() {
    world().System<Screen>().Resized += {this, &CameraSystem::FitLens};
    const float distance = glm::length(virtualCamera->followOffset);
    if (distance < 0.01f) return;
    _viewDirection = virtualCamera->followOffset / distance;
    _followOffsetMagnitude = distance;
}

void CameraSystem::OnUpdate() {
    // This ends even a follow that InterruptWalk would leave alone.
    if (world().System<Input>().Pressed(Key::Back)) StopFollowingObject();
    // Stops following an avatar that has arrived.
    const auto* avatar =
        _objectToFollow ? _objectToFollow->GetComponent<AvatarControllerOutside>() : nullptr;
    if (avatar && avatar->HasReachedDestination()) InterruptWalk();
    // Skips the zoom as well, so a zoom that is still easing pauses until the view is free again.
    if (FollowOrGlide()) return ForgetFingers();
    _inputDir = Vec2(0);
    HandleFingers();
    InputKeyboard();
    HandleZoom();
    Move();
}

// Both targets can be set at once, as SetObjectToFollow leaves a glide in place. A follow that
// can't be interrupted then returns first and the glide waits; otherwise the glide overwrites the
// position and wins.
bool CameraSystem::FollowOrGlide() {
    if (_objectToFollow) {
        object().SetPosition(_objectToFollow->position());
        // An interruptible follow doesn't claim the frame, so that taps and pinches still work
        // during a walk.
        if (!_isAvatarAndCanBeInterrupt) return true;
    }
    if (!_lookAtObject) return false;

    // Computed anew in each frame, so the glide also reaches an object that moves.
    object().SetPosition(_lookAtObject->position() + _offsetLookAtObject);
    if (glm::distance(cameraTarget->object().position(), object().position()) > 0.1f) return true;
    // Cleared first: the callbacks may send the camera somewhere else.
    SceneObject& reached = *_lookAtObject;
    const auto callback = std::exchange(_callbackSetLookAtObject, {});
    _lookAtObject = nullptr;
    // Set before the callbacks, so that a glide or follow started by one of them keeps its own
    // speed.
    cameraTarget->speed = SpeedAtRest;
    OnLookAtObjectReached.Invoke(reached);
    callback();
    return true;
}

// --- Fingers ---

// Two fingers drag by the point between them. Fingers on the interface are ignored.
void CameraSystem::HandleFingers() {
    // The ids of the last frame tell a finger that stays down from a new one. The list is rebuilt
    // from the touches that are still down.
    const std::vector<int> before = std::exchange(_fingers, {});
    std::vector<Vec2> down;
    Vec2 pointer(0);
    float seconds = 0;
    // It also stays true when no finger is down at all. Together with a `before` that isn't empty,
    // this means that the whole touch has ended.
    bool areNew = true; // whether all fingers have just been put down
    const Touch* lifted = nullptr;
    for (const Touch& touch : world().System<Input>().touches()) {
        const bool isKnown = std::ranges::find(before, touch.id) != before.end();
        // Only Ended counts as lifted. For a later phase `lifted` stays null, and Release then
        // does without tap and throw.
        if (touch.phase >= Touch::Phase::Ended) {
            if (isKnown && touch.phase == Touch::Phase::Ended) lifted = &touch;
        } else if (!world().System<Interface>().Holds(touch.id)) {
            _fingers.push_back(touch.id);
            down.push_back(touch.position);
            pointer += touch.position;
            seconds = touch.seconds;
            areNew &= !isKnown;
        }
    }
    const float distance = down.size() == 2 ? glm::distance(down[0], down[1]) : 0;
    const float distanceBefore = std::exchange(_fingerDistance, distance);
    if (areNew && !before.empty()) {
        // Done before Release, which clears _isMouseDown and would make this do nothing.
        if (lifted && before.size() == 1) DragToTheEnd(*lifted);
        Release(lifted ? std::optional(lifted->position) : std::nullopt);
    }
    if (down.empty()) return;
    pointer /= static_cast<float>(down.size());
    if (areNew) return Press(pointer);
    // No jump when the view is free again.
    if (!canMoveCamera || _objectToFollow) _lastMousePosition = pointer;
    if (!_isMouseDown || !canMoveCamera) return;

    // The point between the fingers jumps when one is added or taken away: from x = 100 to 200 if
    // a second finger lands at 300. Starting over from the new point keeps the view from jumping
    // along.
    if (before != _fingers) {
        _lastMousePosition = _clickMousePosition = pointer;
    } else if (down.size() == 2) {
        Zoom((distanceBefore - distance) * ZoomPerPixel, EaseAfterPinch);
    }
    if (!_objectToFollow) Drag(pointer, seconds);
    if (down.size() == 2) {
        // Set after Drag, which clears _hasPinch once the pointer is far enough from its start. As
        // a drag, the gesture can't end in a tap; as a pinch, it can't end in a throw.
        _hasPinch = _hasDragTheScene = true;
        cameraTarget->speed = SpeedDragging;
    }
}

// A finger that is still down when the view is free again is treated as a new one.
void CameraSystem::ForgetFingers() {
    _fingers.clear();
    _isMouseDown = _hasDragTheScene = false;
}

// While the view is held, only the start point and _canWalkOnMouseUp are recorded. That is enough
// for Release to recognise a tap, and _isMouseDown stays false, so nothing is dragged.
void CameraSystem::Press(const Vec2& pointer) {
    _clickMousePosition = pointer;
    // A tap while the view still glides only stops the view: the avatar doesn't walk.
    _canWalkOnMouseUp = !canMoveCamera || _objectToFollow || !cameraTarget->IsMoving();
    if (!canMoveCamera) return;
    // Must come after IsMoving was asked, since afterwards the target has no distance left to
    // cover.
    if (!_objectToFollow) cameraTarget->StopMoving();
    _inputDir = Vec2(0);
    _isMouseDown = true;
    _hasPinch = _hasDragTheScene = false;
    _lastMousePosition = pointer;
    _swing = Vec2(0);
}

// The sign is negative because the view moves against the finger. The speed grows with the
// distance: 0.0045 per pixel at a zoom of 15, 0.024 at 80. Vertical movement counts double.
void CameraSystem::Drag(const Vec2& pointer, float seconds) {
    const float speed = PartOfZoom() * 0.0195f + 0.0045f;
    const Vec2 moved = pointer - std::exchange(_lastMousePosition, pointer);
    _inputDir = -speed * moved * Vec2(1, 2);
    // Makes the swing independent of the frame rate: 10 pixels in 1/60 s count as 20 in 1/30 s.
    // The lower bound keeps a touch without duration from dividing by zero.
    _swing = moved * (FrameSeconds / std::max(seconds, 0.001f));
    if (glm::distance(pointer, _clickMousePosition) > PRESSISION_DRAG) {
        cameraTarget->speed = SpeedDragging;
        _hasDragTheScene = true;
        _hasPinch = false; // after a pinch, the finger that is left drags on
    }
}

// Applies the last movement of the drag. If the finger was lifted early in the frame, the movement
// before that one tells the speed better.
void CameraSystem::DragToTheEnd(const Touch& finger) {
    if (!_isMouseDown || !canMoveCamera || _objectToFollow) return;
    const Vec2 before = _swing;
    Drag(finger.position, finger.seconds);
    // If the finger moved 30 pixels and then only 4 while being lifted, the 30 are kept for Throw.
    if (glm::length(_swing) < glm::length(before)) _swing = before;
}

// Without a `pointer`, the touch was cancelled, not lifted: it isn't a tap.
void CameraSystem::Release(std::optional<Vec2> pointer) {
    // Read before the flags are reset below, as it decides between throw and tap.
    const bool wasDrag = _hasDragTheScene;
    cameraTarget->speed = SpeedFollowing;
    _isMouseDown = _hasDragTheScene = false;
    if (!pointer || world().System<Interface>().IsOver(*pointer)) return;
    // Drag doesn't run while the view is held or follows something, so there a long swipe isn't
    // marked as a drag. The distance check in the other branch keeps it from becoming a tap.
    if (wasDrag) {
        if (!_hasPinch) Throw();
    } else if (glm::distance(*pointer, _clickMousePosition) <= PRESSISION_DRAG) {
        Tap(*pointer);
    }
}

// The view glides on: the faster the finger was, the farther.
void CameraSystem::Throw() {
    // At a zoom of 80 this is 0.25 per pixel, about ten times the drag's 0.024. It replaces the
    // last drag step in _inputDir; Move applies it once, and the easing of cameraTarget turns that
    // single leap into a glide.
    const float speed = PartOfZoom() * 0.17f + 0.08f;
    _inputDir = -speed * _swing * Vec2(1, 2);
}

// An avatar takes precedence over walking. If selection is held, or only the player's own figure
// was hit, the tap falls through to OnClickToWalk.
void CameraSystem::Tap(const Vec2& pointer) {
    const Hits hits = GetRaycastHit(pointer);
    AbstractAvatarController* avatar = canSelectUser ? GetAvatarUnderRay(hits) : nullptr;
    if (avatar) {
        OnUserSelected.Invoke(*avatar);
    } else if (_canWalkOnMouseUp) {
        OnClickToWalk.Invoke(hits, canMoveCamera);
    }
}

void CameraSystem::InputKeyboard() {
    const Input& input = world().System<Input>();
    if (!canMoveCamera || input.textPlace()) return; // the keys move the text cursor
    const auto axis = [&](Key back, Key on) {
        return float(input.Pressed(on)) - float(input.Pressed(back));
    };
    // Added to the drag's movement, not put in its place. Opposite keys cancel each other out.
    _inputDir += Vec2(axis(Key::Left, Key::Right), axis(Key::Down, Key::Up));
}

// --- Zoom ---

float CameraSystem::PartOfZoom() const {
    // A distance of 15 gives 0, 47.5 gives 0.5, and 80 or more gives 1.
    return std::clamp((_followOffsetMagnitude - 15) / 65, 0.0f, 1.0f);
}

void CameraSystem::Zoom(float change, float easePerSecond) {
    _zoomEasePerSecond = easePerSecond;
    _followOffsetMagnitude = std::clamp(_followOffsetMagnitude + change, minZoom, maxZoom);
}

void CameraSystem::HandleZoom() {
    Input& input = world().System<Input>();
    if (input.wheel() != 0 && canMoveCamera && !world().System<Interface>().IsOver(input.pointer()))
        Zoom(-input.wheel() * ZoomPerWheelStep, EaseAfterWheel);
    // At 30 frames per second, a pinch closes a third of the gap in each frame and the wheel two
    // thirds. The limit of 1 keeps a long frame from overshooting the goal.
    const float part = std::min(world().deltaTime() * _zoomEasePerSecond, 1.0f);
    virtualCamera->followOffset =
        glm::mix(virtualCamera->followOffset, _viewDirection * _followOffsetMagnitude, part);
}

void CameraSystem::SetFieldOfView(float degrees) {
    _fieldOfView = degrees;
    FitLens();
}

// Runs again at each resize. On a 4:3 screen `narrow` is 20/9 : 4/3 = 1.67, so 8 degrees become
// about 13.3. Screens wider than 20:9 keep the given angle. The factor applies to the tangent, as
// the visible size doesn't grow in proportion to the angle.
void CameraSystem::FitLens() {
    if (_fieldOfView <= 0) return;
    const Vec2 screen = world().System<Screen>().size();
    const float narrow = std::max(WidthOfLens * screen.y / std::max(screen.x, 1.0f), 1.0f);
    const float half = std::atan(std::tan(glm::radians(_fieldOfView / 2)) * narrow);
    virtualCamera->fieldOfView = virtualCameraCloser->fieldOfView = glm::degrees(half) * 2;
}

// The distance in use isn't clamped here, only at the next zoom. The maximum is raised to the
// minimum if need be, because std::clamp requires ordered bounds.
void CameraSystem::SetZoomRange(float min, float max) {
    minZoom = min;
    maxZoom = std::max(min, max);
}

// Sets the goal and the offset together, so nothing is left to ease.
void CameraSystem::SetCameraZoomMoveForward(float zoomValue) {
    _followOffsetMagnitude = std::clamp(zoomValue, minZoom, maxZoom);
    virtualCamera->followOffset = _viewDirection * _followOffsetMagnitude;
}

// --- Movement ---

void CameraSystem::Move() {
    // On a screen 720 pixels high, each pixel counts twice.
    const float pixels = PictureHeight / std::max(world().System<Screen>().size().y, 1.0f);
    const Vec3 way = object().right() * _inputDir.x + object().forward() * _inputDir.y;
    // This is 1 for a lens of 8 degrees and grows as the lens widens, since a pixel then covers
    // more floor.
    const float lens = std::tan(glm::radians(virtualCamera->fieldOfView / 2)) /
                       std::tan(glm::radians(LensDegrees / 2));
    const Vec3 step =
        engine::RotationFromEuler({0, ViewYaw, 0}) * way * (10 * FrameSeconds * pixels * lens);
    Vec3 position = object().position() + step;
    // Limits that cross, such as 10 and 4, would be invalid for std::clamp. Here they pin the view
    // to the first one, 10.
    position.x =
        std::clamp(position.x, limitsTopLeft.x, std::max(limitsTopLeft.x, limitsDownRight.x));
    position.z =
        std::clamp(position.z, limitsTopLeft.z, std::max(limitsTopLeft.z, limitsDownRight.z));
    // The counter stands still while a finger is down, so the height can't change during a drag.
    if (canMakeRayCastForYPosition && !_isMouseDown &&
        ++_countRaycastFrecuence % FramesPerGroundRay == 0) {
        position.y = GroundHeight(position);
    }
    object().SetPosition(position);
}

// Casts straight down from 100 units above and takes the first hit on an object named "Collider".
// Other objects are passed over, and without such a hit the height stays as it is.
float CameraSystem::GroundHeight(const Vec3& position) const {
    const engine::Ray down{position + Vec3(0, 100, 0), {0, -1, 0}};
    for (const engine::RayHit& hit : world().System<engine::Physics>().RaycastAll(down)) {
        if (hit.object && hit.object->name() == "Collider") return hit.point.y;
    }
    return position.y;
}

// The position has to be set first, because cameraTarget copies it.
void CameraSystem::SetDirectPosition(const Vec3& position) {
    object().SetPosition(position);
    cameraTarget->SetDirectPosition();
}

// A glide that is still under way is dropped together with its callback, which is then never
// called.
void CameraSystem::SetLookAtObject(SceneObject& target, const Vec3& offset,
                                   engine::Callback<void()> callback) {
    _objectToFollow = nullptr; // the new target replaces it
    _lookAtObject = &target;
    _offsetLookAtObject = offset;
    _callbackSetLookAtObject = std::move(callback);
    cameraTarget->speed = SpeedGliding;
}

// Moves the marker that SetCloserCameraOn uses too, so a close-up that is on would move along.
void CameraSystem::SetLookAtPosition(const Vec3& position, const Vec3& offset,
                                     engine::Callback<void()> callback) {
    alignCameraToposition->SetPosition(position);
    SetLookAtObject(*alignCameraToposition, offset, std::move(callback));
}

void CameraSystem::SetObjectToFollow(SceneObject& target, bool isAvatarAndCanBeInterrupt) {
    _objectToFollow = &target;
    _isAvatarAndCanBeInterrupt = isAvatarAndCanBeInterrupt;
    cameraTarget->speed = SpeedFollowing;
}

void CameraSystem::StopFollowingObject() {
    if (!_objectToFollow) return;
    _objectToFollow = nullptr;
    cameraTarget->speed = SpeedAtRest;
}

void CameraSystem::InterruptWalk() {
    if (!_objectToFollow || !_isAvatarAndCanBeInterrupt) return;
    StopFollowingObject();
    _isAvatarAndCanBeInterrupt = false;
}

// Copies the position once: the close-up doesn't follow a target that walks away.
void CameraSystem::SetCloserCameraOn(SceneObject& target) {
    constexpr float HeightOfChest = 0.9f; // a figure's position is at its feet
    alignCameraToposition->SetPosition(target.position() + Vec3(0, HeightOfChest, 0));
    virtualCameraCloser->follow = virtualCameraCloser->lookAt = alignCameraToposition;
    virtualCameraCloser->priority = PriorityOfCloseUp;
}

void CameraSystem::SetCloserCameraOff() {
    virtualCameraCloser->follow = virtualCameraCloser->lookAt = nullptr;
    virtualCameraCloser->priority = PriorityAtRest;
}

// The blends are matched by object names and replace the brain's earlier ones. Call it while
// another virtual camera is active, or both names would be the same. Without a main camera, a
// brain or an active virtual camera it does nothing.
void CameraSystem::ConfigureBlendCamera(engine::VirtualCamera& camera, float time0, float time1) {
    const Camera* main = Camera::Main(camera.world());
    engine::CameraBrain* brain = main ? main->GetComponent<engine::CameraBrain>() : nullptr;
    if (!brain || !brain->activeVirtualCamera()) return;
    const std::string& active = brain->activeVirtualCamera()->object().name();
    const std::string& other = camera.object().name();
    brain->customBlends = {{active, other, time0, Ease::InSine},
                           {other, active, time1, Ease::OutSine}};
}

// --- Rays ---

Camera* CameraSystem::GetActiveCamera() const {
    return brain ? brain->outputCamera() : nullptr;
}

CameraSystem::Hits CameraSystem::GetRaycastHit() {
    return GetRaycastHit(World::Current().System<Input>().pointer());
}

CameraSystem::Hits CameraSystem::GetRaycastHit(const Vec2& screenPoint) {
    const Camera* camera = Camera::Main(World::Current());
    if (!camera) return {};
    return World::Current().System<engine::Physics>().RaycastAll(camera->ScreenRay(screenPoint));
}

// The player's own figure lets taps through: they would do nothing there, and it may hide the chair
// that he wants to sit on.
AbstractAvatarController* CameraSystem::GetAvatarUnderRay(const Hits& hits) {
    // Looks through all hits, so furniture in front of another player's avatar doesn't keep it
    // from being found.
    for (const engine::RayHit& hit : hits) {
        if (!hit.object) continue;
        auto* avatar = hit.object->GetComponent<AbstractAvatarController>();
        if (avatar && !avatar->isMyAvatar()) return avatar;
    }
    return nullptr;
}
