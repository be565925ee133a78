#pragma once

#include "engine/core/Tween.h"
#include "outside/seasons/GenericDropSystemController.h"

namespace engine {
class Animator;
}

// A chest bounces when it appears, and opens for the player before it goes.
class DropSystemChestController final : public GenericDropSystemController {
protected:
    void OnCreated() override;
    void OnInit(bool flagSound) override;
    void ReturnToPool(DropSystemGenericPool& pool) override;

private:
    engine::Routine Appear(bool flagSound);
    engine::Routine Open(engine::Ref<DropSystemGenericPool> pool);

    engine::Ref<engine::Animator> _animator;
    engine::Tween _mySequence;
};
