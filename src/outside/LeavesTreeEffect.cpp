/*
 * Prepares a pooled particle effect for one tree and returns it to the pool after two seconds. The
 * tree's type picks a row with height, lifetime, scale and colour, and the tree's own scale then
 * adjusts size and speed. The effect becomes a child of the tree before its coroutine starts to
 * play it.
 */
#include "outside/LeavesTreeEffect.h"

#include "engine/render/ParticleSystem.h"
#include "outside/TreeController.h"

#include <algorithm>

ENGINE_COMPONENT(LeavesTreeEffect);
ENGINE_COMPONENT(LeavesTreeEffectPool);

using engine::Vec3;

// How the leaves of one kind of tree fly: at what height they start, how long they are seen, and
// how large they are.
struct LeavesTreeEffect::Kind {
    float height, lifetime, scale;
    // A pointer to a member, because the table is shared while each effect holds its own colours.
    engine::Color LeavesTreeEffect::*color;
};

static constexpr float MaxScale = 0.85f; // the limit in world space
static constexpr float Speed = 4;

void LeavesTreeEffect::Fields(engine::FieldList& f) {
    f("_particleSystem", _particleSystem);
    f("_colorGreenHigh", _colorGreenHigh)("_colorGreenLong", _colorGreenLong);
    f("_colorGreenSmall", _colorGreenSmall)("_colorPink", _colorPink)("_colorDark", _colorDark);
}

void LeavesTreeEffect::StartLeaveEffect(const TreeController& tree, LeavesTreeEffectPool& pool) {
    static constexpr Kind Kinds[] = {
        {4, 1.5f, 0.85f, &LeavesTreeEffect::_colorGreenHigh}, // rows in the order of TREE_TYPE
        {3, 1, 0.5f, &LeavesTreeEffect::_colorGreenLong},
        {3, 1, 0.7f, &LeavesTreeEffect::_colorDark},
        {3, 1, 0.5f, &LeavesTreeEffect::_colorPink},
        {2, 1, 0.7f, &LeavesTreeEffect::_colorGreenSmall},
    };
    // The type's value is the index, so a new TREE_TYPE needs a row at the matching position.
    const Kind& kind = Kinds[static_cast<std::size_t>(tree.GetTreeType())];
    const float size = tree.object().localScale().y;

    object().SetParent(&tree.object());
    object().SetLocalPosition({0, kind.height, 0});
    object().SetLocalEuler({-90, 0, 0});
    // The parent's scale multiplies this one, so the limit is divided by it. For the first row and
    // a tree of size 2, min(1.7, 0.425) gives 0.425, which is 0.85 in the world.
    object().SetLocalScale(Vec3(std::min(kind.scale * size, MaxScale / size)));
    _particleSystem->speed = engine::Span{0.4f, 1};
    // Small trees slow the leaves, but large ones do not speed them up: size 0.5 gives 0.8 to 2,
    // size 1 or more gives 1.6 to 4.
    _particleSystem->speed.low *= Speed * std::min(size, 1.0f);
    _particleSystem->speed.high *= Speed * std::min(size, 1.0f);
    _particleSystem->lifetime = {kind.lifetime * 0.6f, kind.lifetime};
    _particleSystem->SetColor(this->*kind.color);
    object().SetActive(true);
    StartRoutine(Play(&pool));
}

engine::Routine LeavesTreeEffect::Play(engine::Ref<LeavesTreeEffectPool> pool) {
    _particleSystem->Play();
    co_await engine::Seconds(2);
    // The pool may have gone during the wait.
    if (pool) pool->ReturnToPool(*this);
}
