#pragma once

#include "rooms/walk/AbstractWalkManager.h"

class GenericNpcController;

// Taps in the park and the forest: on a station, on a trader, or on the ground.
class WalkOutsideManager final : public AbstractWalkManager {
public:
    using AbstractWalkManager::AbstractWalkManager;

private:
    void OnClickToWalk(const Hits& hits, bool canMoveCamera) override;
    void OnInterruptAvatarWalk() override;
    void CommitWalk(AbstractAvatarController& avatar, const engine::Vec3& point);
    void CancelWalkToNpc();

    engine::Ref<GenericNpcController> _npcControllerWalkingTo;
};
