#pragma once

#include "engine/core/Tween.h"
#include "outside/seasons/GenericDropSystemController.h"

namespace engine {
class Animator;
}

// A newly dropped chest bounces. Who walks to it stops beside it, not in it. When the player has
// got a chest, it opens and then disappears.
class DropSystemChestController final : public GenericDropSystemController {
protected:
    void OnCreated() override;
    void OnInit(bool flagSound) override;
    void OnWalkedInto(engine::Collider& who) override;
    void ReturnToPool(DropSystemGenericPool& pool) override;

private:
    engine::Routine Appear(bool flagSound);
    engine::Routine Open(engine::Ref<DropSystemGenericPool> pool);

    engine::Ref<engine::Animator> _animator;
    engine::Tween _mySequence;
};
