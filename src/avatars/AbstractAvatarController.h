#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "avatars/AvatarComponentCollectionController.h"
#include "avatars/AvatarStructureForSeat.h"
#include "data/avatars/AvatarData.h"
#include "engine/core/Tween.h"

#include <optional>
#include <string_view>

class AvatarCustomizationController;
class Matrix;

namespace engine {
class Animator;
}

// An avatar in a room: who it is, where it stands and what it does. Inside rooms it follows the
// server's steps, outside it walks freely; this is what both have in common. Its object is the
// skeleton.
class AbstractAvatarController : public engine::Component, public IReceiveTrama {
public:
    enum class State { IDLE = 0, WALKING = 1, SEATED = 3, ANIMATION = 4 };

    virtual void Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar);
    virtual void DestroyAvatar();
    void ReceiveTrama(const Qelm_AbstractIncomingTrama&) override {}

    // --- What it does ---
    virtual void SetStateIdle();
    virtual void SetStateWalking(const TileWalk&) {} // one step inside
    void SetStateAnimation(int idAnimation);         // after `timeDelayAnimation`
    void SetSeat(int orientation);
    void Victory();

    // Down to a height in the world, where it vanishes: it begins after twice the delay. Until then
    // it stays where it is, whatever way it still had to go.
    void Fall(float yPosition, float time, float delay);

    // --- Where it stands ---
    virtual void SetPosition(int /*gridx*/, int /*gridy*/, int /*gridz*/) {} // inside, at once
    virtual void SetPosition(const engine::Vec3&) {}                         // outside: it walks
    virtual void StopWalking() {}
    virtual void LookAt(int /*orientation*/) {}
    void LookAt(const engine::SceneObject& target);
    void Handle(const engine::SceneObject& thing, std::string_view trigger); // turned towards it

    // Where others see it, at the height of its feet: who sits does so behind his place.
    engine::Vec3 FigurePosition() const;

    // --- Who it is ---
    const AvatarData& avatarData() const { return _avatarData; }
    UserInformation& userInformation() { return _avatarData.userInformation; }
    const std::string& userId() const { return _avatarData.userInformation.userId; }
    bool isMyAvatar() const { return _isMyAvatar; }
    State state() const { return _state; }

    AvatarStructureForSeat& structureForSeat() { return _structureForSeat; }
    AvatarComponentCollectionController& avatarComponentCollectionController() {
        return _avatarComponentCollectionController;
    }
    engine::Animator* GetAnimator() const { return _animator; } // of the body

    int timeDelayAnimation = 0; // milliseconds

    // An outside avatar sets out: who, from where, to where.
    engine::Event<const std::string&, const engine::Vec3&, const engine::Vec3&>
        OnAvatarStartWalkingOutside;

protected:
    void OnUpdate() override;

    void SetState(State state);
    void SetTrigger(std::string_view trigger);     // on body and face
    void SetBodyTrigger(std::string_view trigger); // the face goes on as it was
    void TurnTo(float yaw);                        // the shorter way round, in a moment
    void StopTurning() { _turning.Kill(); }

    AvatarData _avatarData;
    engine::Ref<engine::Animator> _animator;
    bool _isFalling = false;
    Matrix* _matrix = nullptr;

private:
    engine::Routine DanceInTheDisco();
    engine::Routine TumbleAfter(float delay);

    State _state = State::IDLE;
    bool _isMyAvatar = false;
    engine::Ref<engine::Animator> _headAnimator;
    engine::Tween _turning;
    AvatarStructureForSeat _structureForSeat;
    AvatarComponentCollectionController _avatarComponentCollectionController{*this};
};
