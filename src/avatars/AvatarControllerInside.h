#pragma once

#include "avatars/AbstractAvatarController.h"

#include <vector>

// An avatar on a room's grid. The server moves it: each tick names the next cell of everyone who
// walks, and an avatar that a tick leaves out has arrived.
class AvatarControllerInside final : public AbstractAvatarController {
public:
    static constexpr float TICK_SERVER = 0.3f; // seconds

    void Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    void SetStateWalking(const TileWalk& step) override;

    using AbstractAvatarController::SetPosition;
    void SetPosition(int gridx, int gridy, int gridz) override;
    using AbstractAvatarController::LookAt;
    void LookAt(int orientation) override;

private:
    // A step takes a little longer than a tick: a tick that comes late finds the avatar still on
    // its way, and it walks on without a stop.
    static constexpr float StepTime = 1.2f * TICK_SERVER;

    // The speed at which the feet of the walk clip don't slide, in units per second.
    static constexpr float WalkClipSpeed = 0.5f / TICK_SERVER;

    void OnUpdate() override;
    const TileWalk* GetMyWalkData(const std::vector<TileWalk>& steps) const;
    void Arrive();
    engine::Vec3 PointOn(int gridx, int gridy, int gridz) const; // where an avatar's feet stand

    float _currentTime = StepTime; // seconds since the step began
    engine::Vec3 _startPositionWalking{0};
    engine::Vec3 _finalPositionWalking{0};
};
