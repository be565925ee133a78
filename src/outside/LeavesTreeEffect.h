#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "engine/core/Math.h"

class TreeController;
struct LeavesTreeEffectPool;

namespace engine {
class ParticleSystem;
}

// Leaves that fly out of a tree that had nothing to give.
class LeavesTreeEffect : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // Plays the effect on the tree, then returns it to `pool`.
    void StartLeaveEffect(const TreeController& tree, LeavesTreeEffectPool& pool);

private:
    struct Kind;
    engine::Routine Play(engine::Ref<LeavesTreeEffectPool> pool);

    engine::Ref<engine::ParticleSystem> _particleSystem;
    engine::Color _colorGreenHigh, _colorGreenLong, _colorGreenSmall, _colorPink, _colorDark;
};

struct LeavesTreeEffectPool : Qelm_GenericObjectPool<LeavesTreeEffect> {
    LeavesTreeEffectPool() : Qelm_GenericObjectPool(7) {}
};
