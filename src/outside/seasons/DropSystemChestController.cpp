/*
 * Adds a chest's bounce and opening to the generic drop. Both are routines started from the hooks
 * OnInit and ReturnToPool, so the callers go on at once while the animation runs. A collected
 * chest therefore reaches its pool only after more than two seconds.
 */
#include "outside/seasons/DropSystemChestController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "avatars/AbstractAvatarController.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "outside/seasons/DropSystemGenericPool.h"

ENGINE_COMPONENT(DropSystemChestController);

using engine::Ease;
using engine::Vec3;

void DropSystemChestController::OnCreated() {
    // The base class connects the collider here; without this call, walking into the chest would
    // do nothing.
    GenericDropSystemController::OnCreated();
    _animator = GetComponent<engine::Animator>();
}

void DropSystemChestController::OnInit(bool flagSound) {
    StartRoutine(Appear(flagSound));
}

engine::Routine DropSystemChestController::Appear(bool flagSound) {
    co_await engine::NextFrame();
    _animator->SetTrigger("Idle");
    if (!flagSound) co_return;
    AudioManager::Instance().Play(AUDIO_CLIPS::CHEST_APPEAR);
    // A reused chest may still be bouncing from its last use, so that is stopped and the scale set
    // back to 1 before the new bounce.
    _mySequence.Kill();
    object().SetLocalScale(Vec3(1));
    _mySequence = engine::Sequence()
                      .Append(ScaleTo(object(), {1.1f, 1.1f, 1}, 0.5f).SetEase(Ease::InBack))
                      .Append(ScaleTo(object(), Vec3(1), 0.5f).SetEase(Ease::OutBack));
}

void DropSystemChestController::OnWalkedInto(engine::Collider& who) {
    const auto* agent = who.object().GetComponentInParents<engine::NavAgent>();
    // A destination within 1 unit of the chest means that the player wants the chest. Others only
    // cross its trigger and walk on.
    const bool passesBy = !agent || glm::distance(agent->destination(), object().position()) > 1;
    if (passesBy) return;
    auto* avatar = who.object().GetComponentInParents<AbstractAvatarController>();
    // The avatar's own position as the new goal ends the walk where it stands.
    avatar->avatarComponentCollectionController().WalkTo(avatar->object().position());
}

void DropSystemChestController::ReturnToPool(DropSystemGenericPool& pool) {
    StartRoutine(Open(&pool));
}

engine::Routine DropSystemChestController::Open(engine::Ref<DropSystemGenericPool> pool) {
    _animator->SetTrigger("Open");
    co_await engine::Seconds(2);
    _animator->SetTrigger("Idle");
    co_await engine::NextFrame();
    // Tested only now, because the waits above lie between the call and this use of the pool.
    if (pool) GenericDropSystemController::ReturnToPool(*pool);
}
