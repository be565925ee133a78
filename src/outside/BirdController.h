#pragma once

#include "data/outside/Stations.h"
#include "engine/core/Callback.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/core/SceneObject.h"

#include <optional>

class NestController;
class UI_BirdTimer;

namespace engine {
class Animator;
class VirtualCamera;
} // namespace engine

// A bird of the forest: it sits on its nest until the player sends it out, stays away as long as
// the server says, and comes back with a gift that waits to be taken.
class BirdController : public engine::Component {
public:
    enum class STATE {
        IDLE,
        JUMP_FLY_OUT,
        FLYING_OUT,
        COLLECTING,
        FLY_BACK,
        LANDING,
        COLLECT_REWARD
    };
    engine::Event<STATE> OnChangeBirdStatus;

    void Fields(engine::FieldList& f) override;

    // Takes over `body`, the bird's model. The model's current position becomes the perch.
    void Settle(NestController& nest, engine::SceneObject& body, engine::SceneObject& gift,
                UI_BirdTimer& timer);

    // Puts the bird where the server says it is. Without a status it is at home.
    void Initialize(const std::optional<BirdStatus>& status);

    void SetStateIdle();
    void SetStateCollectReward();
    // Sends the bird out. Ignored without a status, or if the bird can't leave.
    void SetStateJumpToFlyOut(const std::optional<BirdStatus>& status);
    void StartTimer(); // counts down to the bird's return

    void Greet(); // flaps its wings at the player

    STATE state() const { return _state; }
    bool CanGoCollection() const { return _state == STATE::IDLE && !_isLeaving; }
    bool CanCollectReward() const { return _state == STATE::COLLECT_REWARD; }
    NestController* GetNestController() const { return _nestController; }

    std::optional<BirdStatus> birdStatus; // the flight, as the server describes it
    bool initialized = false;             // whether the server has said where the bird is
    float timeFlying = 5;                 // seconds that each flight takes, out or back

protected:
    void OnUpdate() override;

private:
    engine::Routine JumpToFlyOut();
    engine::Routine CountDown();
    void SetStateFlyingOut();
    void SetStateCollecting();
    void SetStateFlyBack();
    void SetStateLanding();
    void Enter(STATE state);
    void ShowGift(bool show);
    void Turn(float yaw, float seconds = 0);

    engine::Vec3 _birdFlyFinalPosition{0, 12, 26}; // the end of its flight, relative to the nest
    engine::Ref<engine::VirtualCamera> _virtualCamera;
    engine::Ref<engine::SceneObject> _sparkle; // shown while a gift waits

    engine::Ref<NestController> _nestController;
    engine::Ref<engine::SceneObject> _body, _gift;
    engine::Ref<UI_BirdTimer> _birdTimer;
    engine::Ref<engine::Animator> _animator;
    engine::Vec3 _birdNestPosition{0}, _birdFlyInPosition{0};
    engine::Quat _birdNestRotation{1, 0, 0, 0};
    engine::Vec3 _giftScale{1};
    STATE _state = STATE::IDLE;
    bool _isLeaving = false; // it says goodbye and is about to jump
    engine::RoutineHandle _countDown;
};
