#pragma once

#include "avatars/AbstractAvatarController.h"

namespace engine {
class NavAgent;
}

// An avatar in the park or the forest. It finds its own path to its destination.
class AvatarControllerOutside final : public AbstractAvatarController {
public:
    static constexpr float SPEED_PARK = 4, SPEED_FOREST = 6; // units per second

    using AbstractAvatarController::Initialice;
    void Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar, float maxSpeed);

    using AbstractAvatarController::SetPosition;
    void SetPosition(const engine::Vec3& position) override;
    using AbstractAvatarController::LookAt;
    void LookAt(int orientation) override;
    void StopWalking() override; // also stops it on the other players' screens
    bool HasReachedDestination() const;

private:
    // The speed at which the feet of the run clip don't slide, in units per second.
    static constexpr float RunClipSpeed = 4;

    void OnUpdate() override;

    engine::Ref<engine::NavAgent> _navMeshAgent;
};
