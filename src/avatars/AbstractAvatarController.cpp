/*
 * Drives an avatar's body: its state, its gestures and the direction it faces. Initialice has to
 * come first, since it finds the animators and stores the data that the idle state reads. State
 * changes go through SetState, which also fits the collider, while gestures are triggers sent to
 * the body and, if there is one, the head. Turns share one tween, so a new turn replaces the one
 * under way.
 */
#include "avatars/AbstractAvatarController.h"

#include "avatars/AvatarAnimationsTrigger.h"
#include "avatars/AvatarSkeletonFactory.h"
#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/physics/Collider.h"

#include <cmath>

using engine::Animator;
using engine::SceneObject;
using engine::Vec3;

void AbstractAvatarController::Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar) {
    if (auto* dressed = GetComponent<AvatarCustomizationController>()) {
        _headAnimator = dressed->GetHeadAnimator();
    }
    _animator = GetComponent<Animator>();
    _avatarData = std::move(avatarData);
    _matrix = &matrix;
    _isMyAvatar = isMyAvatar;
    // Needs the animators and the orientation, so it comes after they are set.
    SetStateIdle();
    _turning.Complete(); // the avatar appears already turned
    StartRoutine(DanceInTheDisco());
}

void AbstractAvatarController::DestroyAvatar() {
    object().Destroy();
}

void AbstractAvatarController::OnUpdate() {
    _avatarComponentCollectionController.Update();
}

// --- What it does ---

void AbstractAvatarController::SetBodyTrigger(std::string_view trigger) {
    if (_animator) _animator->SetTrigger(trigger);
}

void AbstractAvatarController::SetTrigger(std::string_view trigger) {
    SetBodyTrigger(trigger);
    if (_headAnimator) _headAnimator->SetTrigger(trigger);
}

void AbstractAvatarController::SetState(State state) {
    _state = state;
    if (auto* box = GetComponent<engine::BoxCollider>()) {
        AvatarSkeletonFactory::FitBox(*box, state == State::SEATED);
    }
}

void AbstractAvatarController::SetStateIdle() {
    SetTrigger("Idle");
    SetState(State::IDLE);
    LookAt(_avatarData.orientation);
}

void AbstractAvatarController::SetStateAnimation(int idAnimation) {
    const auto start = [this, idAnimation] {
        SetState(State::ANIMATION);
        SetTrigger(AvatarAnimationsTrigger::GetAnimationTriggerFromId(idAnimation));
    };
    // In milliseconds: 1500 waits 1.5 seconds, while zero or less starts within this call.
    if (timeDelayAnimation <= 0) return start();
    engine::CallLater(*this, float(timeDelayAnimation) / 1000, {this, start});
}

void AbstractAvatarController::SetSeat(int orientation) {
    // A repeated call neither restarts the gesture nor turns an avatar that already sits.
    if (_state == State::SEATED) return;
    LookAt(orientation);
    SetState(State::SEATED);
    SetTrigger("SitDown");
}

void AbstractAvatarController::Handle(const SceneObject& thing, std::string_view trigger) {
    // The gesture waits until the avatar stands still: running would cut it off.
    static constexpr float toRest = 0.1f; // seconds
    LookAt(thing);
    // The lambda keeps a view, not a copy, so the trigger's characters must outlive the delay, as
    // those of a literal do.
    engine::CallLater(*this, toRest, {this, [this, trigger] { SetTrigger(trigger); }});
}

void AbstractAvatarController::Victory() {
    if (_state == State::WALKING) SetStateIdle(); // stops first: arriving would end the cheer
    SetTrigger("Victory");
}

void AbstractAvatarController::Fall(float yPosition, float time, float delay) {
    _isFalling = true;
    if (_state == State::WALKING) SetStateIdle();
    const auto height = [this] { return object().position().y; };
    const auto setHeight = [this](float y) {
        // Reads the position anew at each step, so that only the height changes and movement along
        // x and z is kept.
        const Vec3 at = object().position();
        object().SetPosition({at.x, y, at.z});
    };
    // The drop starts after twice the delay, the tumbling after one: with a delay of 0.5 and a
    // time of 2, the avatar tumbles at 0.5 seconds, drops from 1 and is hidden at 3.
    engine::TweenValue(*this, height, setHeight, yPosition, time)
        .SetEase(engine::Ease::InCubic)
        .SetDelay(2 * delay)
        .OnComplete({this, [this] { object().SetActive(false); }});
    StartRoutine(TumbleAfter(delay));
}

engine::Routine AbstractAvatarController::TumbleAfter(float delay) {
    co_await engine::Seconds(delay);
    for (int i = 0; i < 2; ++i) {
        co_await engine::EndOfFrame();
        SetTrigger("FreeFall");
    }
}

// Makes the avatar dance without end if it is one of the disco's own dancers.
engine::Routine AbstractAvatarController::DanceInTheDisco() {
    const int seconds = 1 + engine::RandomIndex(3);
    co_await engine::Seconds(float(seconds));
    // Asked after the wait, so what counts is the room at that moment; without one there is no
    // dance.
    const RoomInformation* room = GameData::roomInformation();
    if (!room || !room->IsDiscoRoom()) co_return;
    static constexpr std::pair<std::string_view, std::string_view> dancers[] = {
        {"1002", "DanceLoop_1"}, {"1009", "DanceLoop_1"}, {"1003", "DanceLoop_2"},
        {"1006", "DanceLoop_2"}, {"1004", "DanceLoop_3"}, {"1007", "DanceLoop_3"}};
    for (const auto& [user, dance] : dancers) {
        if (userId() == user) SetBodyTrigger(dance);
    }
}

// --- Where it is, and looks ---

Vec3 AbstractAvatarController::FigurePosition() const {
    // A seated figure is set back along the avatar's own z axis, so the shift turns with it.
    const float back = _state == State::SEATED ? AvatarSkeletonFactory::SeatDepth : 0;
    return object().TransformPoint({0, 0, -back});
}

void AbstractAvatarController::TurnTo(float yaw) {
    static constexpr float seconds = 0.2f;
    _turning.Kill();
    const float from = object().localEuler().y;
    // The shorter way round, between -180 and 180 degrees: from 350 to 10 the difference of -340
    // becomes 20, and the tween runs to 370 instead of back through 340 degrees.
    const float turn = std::remainder(yaw - from, 360.0f);
    _turning = engine::RotateTo(object(), {0, from + turn, 0}, seconds);
}

void AbstractAvatarController::LookAt(const SceneObject& target) {
    const Vec3 way = target.position() - object().position();
    // Yaw 0 looks along z and 90 along x; height is ignored. A target straight above or below
    // gives no direction, so the avatar keeps its own.
    if (way.x != 0 || way.z != 0) TurnTo(glm::degrees(std::atan2(way.x, way.z)));
}
