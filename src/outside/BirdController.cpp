/*
 * Moves one bird through a cycle of states, from idle out to its waiting place and back to the
 * perch with a gift. Settle must come first, because the state methods use the model, gift, timer
 * and perch that it stores. After that the steps start each other by different means: a routine
 * runs the goodbye, OnUpdate watches the clip names for the jump and the landing, tween callbacks
 * end the flights, and the countdown starts the return. Initialize can also enter the cycle at
 * idle, waiting or gift.
 */
#include "outside/BirdController.h"

#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/UI_BirdTimer.h"
#include "engine/animation/Animator.h"
#include "engine/core/Tween.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/VirtualCamera.h"
#include "outside/NestController.h"

#include <algorithm>

ENGINE_COMPONENT(BirdController);

using engine::Seconds;
using engine::Vec3;

namespace {

constexpr int PriorityInFlight = 1000, PriorityOnBranch = 1;
constexpr float Away = 0, Home = 180; // the bird's yaw on its way out and back
constexpr float SecondsToTurn = 0.5f, SecondsToLand = 0.8f;

} // namespace

void BirdController::Fields(engine::FieldList& f) {
    f("_virtualCamera", _virtualCamera)("_birdFlyFinalPosition", _birdFlyFinalPosition);
    f("timeFlying", timeFlying)("_sparkle", _sparkle);
}

void BirdController::Settle(NestController& nest, engine::SceneObject& body,
                            engine::SceneObject& gift, UI_BirdTimer& timer) {
    _nestController = &nest;
    _body = &body;
    _gift = &gift;
    _giftScale = gift.localScale();
    _birdTimer = &timer;
    _birdNestPosition = body.position();
    _birdNestRotation = body.rotation();
    _birdFlyInPosition = _birdNestPosition + Vec3(1, 0, 0);

    // The object takes the model's pose before it becomes the parent, so moving the object back to
    // the perch later puts the model exactly where it stood.
    object().SetPosition(_birdNestPosition);
    object().SetRotation(_birdNestRotation);
    body.SetParent(&object(), engine::SceneObject::Keep::World);
    engine::SetShadowBelow(body, false); // off: in flight it would change every frame
    _animator = GetComponent<engine::Animator>();
    _animator->Rebind();
    SetStateIdle();
}

// Ignores a status that comes while the bird is out: it may be older than the flight.
void BirdController::Initialize(const std::optional<BirdStatus>& status) {
    if (!CanGoCollection() && !CanCollectReward()) return;
    birdStatus = status;
    initialized = true;
    if (!status) return SetStateIdle();
    if (status->timeStampLeft < 1) return SetStateCollectReward();
    SetStateCollecting();
    StartTimer();
}

void BirdController::Greet() {
    _animator->SetTrigger("Flap");
}

void BirdController::Enter(STATE state) {
    _state = state;
    OnChangeBirdStatus.Invoke(state);
}

void BirdController::Turn(float yaw, float seconds) {
    if (seconds > 0) {
        engine::RotateTo(object(), {0, yaw, 0}, seconds);
    } else {
        object().SetLocalEuler({0, yaw, 0});
    }
}

// --- At home ---

void BirdController::SetStateIdle() {
    // Stops a flight that is still running, or its tween would carry the bird off the perch again
    // and its callback would enter the next state.
    engine::KillTweens(object());
    StopRoutine(_countDown);
    _birdTimer->Hide();
    _animator->SetTrigger("Idle");
    object().SetPosition(_birdNestPosition);
    object().SetRotation(_birdNestRotation);
    _body->SetActive(true);
    ShowGift(false);
    Enter(STATE::IDLE);
}

void BirdController::SetStateCollectReward() {
    SetStateIdle();
    ShowGift(true);
    engine::KillTweens(*_gift);
    _gift->SetLocalScale(_giftScale * 0.2f);
    engine::ScaleTo(*_gift, _giftScale, 0.4f).SetEase(engine::Ease::OutBack);
    Enter(STATE::COLLECT_REWARD);
}

void BirdController::ShowGift(bool show) {
    _gift->SetActive(show);
    _sparkle->SetActive(show);
}

// --- Out and back ---

void BirdController::SetStateJumpToFlyOut(const std::optional<BirdStatus>& status) {
    if (!CanGoCollection() || !status) return;
    // The state stays IDLE during the 1.5 + 3 = 4.5 seconds of the goodbye, so this flag is what
    // refuses a second flight or a server status meanwhile.
    _isLeaving = true;
    birdStatus = status;
    initialized = true;
    StartRoutine(JumpToFlyOut());
}

engine::Routine BirdController::JumpToFlyOut() {
    _virtualCamera->priority = PriorityInFlight;
    co_await Seconds(1.5f);
    _animator->SetTrigger("Salute");
    co_await Seconds(3);
    _animator->SetTrigger("JumpToFlyOut");
    // Set without Enter, so listeners hear of it only after the two seconds below, and get the
    // state that holds by then. CanGoCollection stays false without the flag from here on.
    _state = STATE::JUMP_FLY_OUT;
    _isLeaving = false;
    ShowGift(false);
    co_await Seconds(2);
    _virtualCamera->priority = PriorityOnBranch;
    OnChangeBirdStatus.Invoke(_state);
}

// The jump and the landing each end with their animation clip.
void BirdController::OnUpdate() {
    if (_state == STATE::LANDING && _animator->clipName() == "Idle") SetStateCollectReward();
    if (_state == STATE::JUMP_FLY_OUT && _animator->clipName() == "Fly_out") SetStateFlyingOut();
}

void BirdController::SetStateFlyingOut() {
    Turn(Away, SecondsToTurn);
    engine::MoveInWorldTo(object(), _birdNestPosition + _birdFlyFinalPosition, timeFlying)
        .SetDelay(SecondsToTurn)
        .SetEase(engine::Ease::InSine)
        .OnComplete({this, &BirdController::SetStateCollecting});
    Enter(STATE::FLYING_OUT);
    StartTimer(); // comes last: if the flight is over already, the bird turns back at once
}

// Reached at the end of the flight out or straight from Initialize, so it sets the far position
// itself. It doesn't start the countdown, which after a real flight has been running since
// take-off.
void BirdController::SetStateCollecting() {
    engine::KillTweens(object());
    ShowGift(false);
    _animator->SetTrigger("Fly_out");
    object().SetPosition(_birdNestPosition + _birdFlyFinalPosition);
    _body->SetActive(false); // nobody should see it wait in the air
    Enter(STATE::COLLECTING);
}

void BirdController::SetStateFlyBack() {
    // The countdown can end during the flight out. The old tween would then still pull the bird
    // away and call SetStateCollecting at its end.
    engine::KillTweens(object());
    _body->SetActive(true);
    Turn(Home);
    object().SetPosition(_birdNestPosition + _birdFlyFinalPosition);
    _animator->SetTrigger("Fly_In");
    Enter(STATE::FLY_BACK);
    engine::MoveInWorldTo(object(), _birdFlyInPosition, timeFlying)
        .SetEase(engine::Ease::OutSine)
        .OnComplete({this, &BirdController::SetStateLanding});
}

void BirdController::SetStateLanding() {
    Turn(Home);
    engine::MoveInWorldTo(object(), _birdNestPosition, SecondsToLand);
    _animator->SetTrigger("Land");
    Enter(STATE::LANDING);
}

// --- The time ---

void BirdController::StartTimer() {
    // Needs a value in birdStatus, which CountDown reads without a check. Two countdowns at once
    // would each send the bird back, so the old one stops first.
    StopRoutine(_countDown);
    _countDown = StartRoutine(CountDown());
}

engine::Routine BirdController::CountDown() {
    // By the date, because game time stands still while the device sleeps.
    const std::int64_t start = Qelm_TimeUtils::Now(), whole = birdStatus->timeStampLeft;
    const auto left = [&] { return Qelm_TimeUtils::GetRemainingTime(start, whole); };
    _birdTimer->StartTimer(left(), *_gift); // shown at the gift's position, on the nest
    while (left() > 0) {
        _birdTimer->SetTime(left());
        // Times are in milliseconds: with 2500 left the waits are about 1, 1 and 0.5 seconds, so a
        // last part of a second isn't rounded up.
        co_await Seconds(std::min(1.0f, float(left()) / 1000));
    }
    _birdTimer->Hide();
    SetStateFlyBack();
}
