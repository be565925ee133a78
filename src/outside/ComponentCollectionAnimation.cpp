/*
 * Sends icons of collected components from a point in the scene to the bag on the reward panel.
 * Each start call cancels the flight before it, takes over the tree and launches a coroutine,
 * which waits, unblocks the tree and then hands the icons to the panel. The tree sits in a field,
 * so that either the coroutine or the next start call can release it.
 */
#include "outside/ComponentCollectionAnimation.h"

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/render/Camera.h"
#include "outside/TreeController.h"

#include <algorithm>

ENGINE_COMPONENT(ComponentCollectionAnimation);

using engine::Vec3;

static constexpr int MaxIcons = 10;          // for each kind of component
static constexpr int ComponentReward = 5;    // RewardType::COMPONENTS
static constexpr float SecondsToGrow = 0.5f; // how fast the bag's icon appears

void ComponentCollectionAnimation::StartComponentsAnimation(
    TreeController* tree, const Vec3& source, const std::vector<StructItemData>& rewards,
    float delay, const Look& look) {
    StopRoutine(_flight);
    ReleaseTree(); // unblocks the last tree if its flight hasn't begun
    _tree = tree;
    _flight = StartRoutine(Fly(source, rewards, delay, look));
}

void ComponentCollectionAnimation::ReleaseTree() {
    // The field is cleared below, so a second call does not unblock the same tree again.
    if (_tree) _tree->UnblockTree();
    _tree = nullptr;
}

// Source, rewards and look are taken by value, because the coroutine runs on after the caller's
// references may have ended.
engine::Routine ComponentCollectionAnimation::Fly(Vec3 source, std::vector<StructItemData> rewards,
                                                  float delay, Look look) {
    if (delay > 0) co_await engine::Seconds(delay / 1000);
    // Comes before the exit for a lacking camera or panel, so the tree is unblocked even if no
    // icon flies.
    ReleaseTree();

    // Computes the screen position only now: the camera may have moved during the delay.
    const auto* camera = engine::Camera::Main(world());
    auto* panel = dynamic_cast<UI_AnimationRewardManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::ANIMATION_REWARD));
    if (!camera || !panel) co_return;
    const engine::Vec2 from(camera->WorldToScreen(source));
    UI_AnimationRewardManager::Items items;
    for (const StructItemData& reward : rewards) {
        const auto* row = GameData::componentCatalog().GetItem(reward.idItem);
        // Rewards without a catalog row are skipped. An amount of 25 gives 10 icons, an amount of
        // 3 gives 3.
        if (row) items.push_back({row->namePrefab, from, std::min(reward.amount, MaxIcons)});
    }

    panel->ResetValues();
    panel->finalFade = look.finalFade;
    panel->finalScale = look.scaleEnd;
    panel->StartAnimation(ComponentReward, *panel->GetIconBag(), items,
                          {.sound = AUDIO_CLIPS::COLLECT_REWARD,
                           .soundDelay = 0.6f,
                           .originScale = Vec3(look.scaleInit),
                           .time = look.timeUnicAnimation});
    panel->ShowIconBagWithScale(SecondsToGrow);
    // Uses the same items and flight time as StartAnimation, so that the bag's hiding is timed to
    // this flight.
    panel->HideIconBagWithScale(panel->GetTotalTime(items, look.timeUnicAnimation), SecondsToGrow);
}
