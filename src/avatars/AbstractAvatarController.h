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

// Base of the avatars in rooms: who they are, where they are and what they do. Inside rooms they
// follow the server's steps, outside they walk freely. The component is on the skeleton's object.
class AbstractAvatarController : public engine::Component, public IReceiveTrama {
public:
    enum class State { IDLE = 0, WALKING = 1, SEATED = 3, ANIMATION = 4 };

    virtual void Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar);
    virtual void DestroyAvatar();
    void ReceiveTrama(const Qelm_AbstractIncomingTrama&) override {}

    // --- What it does ---
    virtual void SetStateIdle();
    virtual void SetStateWalking(const TileWalk&) {} // inside rooms: walks one step
    void SetStateAnimation(int idAnimation);         // starts after `timeDelayAnimation`
    void SetSeat(int orientation);
    void Victory();

    // Drops the avatar to a height in the world, where it vanishes. It takes no more steps from now
    // on, but the fall begins only after twice the delay.
    void Fall(float yPosition, float time, float delay);

    // --- Where it stands ---
    // Inside rooms the avatar jumps to the cell, outdoors it walks to the point.
    virtual void SetPosition(int /*gridx*/, int /*gridy*/, int /*gridz*/) {}
    virtual void SetPosition(const engine::Vec3&) {}
    virtual void StopWalking() {}
    virtual void LookAt(int /*orientation*/) {}
    void LookAt(const engine::SceneObject& target);
    // Turns to the thing and makes a gesture.
    void Handle(const engine::SceneObject& thing, std::string_view trigger);

    // The position of the visible body, at the height of the feet. While the avatar sits, the body
    // is a little behind object().position().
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
    engine::Animator* GetAnimator() const { return _animator; } // animates the body, not the face

    int timeDelayAnimation = 0; // milliseconds

    // Raised when an avatar outdoors sets out, with its user id, start and destination.
    engine::Event<const std::string&, const engine::Vec3&, const engine::Vec3&>
        OnAvatarStartWalkingOutside;

protected:
    void OnUpdate() override;

    void SetState(State state);
    void SetTrigger(std::string_view trigger);     // animates body and face
    void SetBodyTrigger(std::string_view trigger); // animates only the body
    void TurnTo(float yaw);                        // turns smoothly, the shorter way round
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
