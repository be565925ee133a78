/*
 * Makes a tree model tappable and carries a tap through to the server. OnTap shakes the tree at
 * once, then checks permission, energy and a request still running before it sends the tree's id.
 * A sent request blocks further ones until UnblockTree is called, while the shaking goes on
 * working. The time of the tap lets others hold back what they show until the tree stands still.
 */
#include "outside/TreeController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "protocol/outside/Stations.h"

#include <algorithm>
#include <utility>

TreeController& TreeController::Plant(engine::SceneObject& tree, int treeId, TREE_TYPE type) {
    auto& controller = tree.AddComponent<TreeController>();
    controller._treeId = treeId;
    controller._treeType = type;
    for (const auto* part : tree.GetComponentsBelow<engine::MeshRenderer>()) {
        part->object().AddComponent<engine::MeshCollider>().SetMesh(part->mesh());
    }
    return controller;
}

engine::Vec3 TreeController::GetDestinationPoint() const {
    return object().position();
}

void TreeController::OnTap() {
    StartAnimationNoBlocking();
    _timeTap = world().time();
    AudioManager::Instance().Play(AUDIO_CLIPS::TREE_WHOOSH);
    // Raised for every tap, even one that the checks below turn down.
    OnTapStationBefore.Invoke(*this);
    if (!canTap) return;
    if (GameData::userInformation().energy <= 0) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    }
    // Sets the flag and looks at its old value in one step: a second tap during a request only
    // shakes the tree.
    if (std::exchange(_isWaiting, true)) return;
    Qelm_Multiuser::Instance().Send(OutputTreeComponentCollection({_treeId}));
    OnCommitTapStation.Invoke(*this);
}

// The forest is full of trees, and few are ever tapped: each gets its animator at its first tap.
void TreeController::StartAnimationNoBlocking() {
    auto* animator = GetComponent<engine::Animator>();
    if (!animator) {
        for (auto* part : object().GetComponentsBelow<engine::MeshRenderer>()) {
            part->KeepShadow();
        }
        animator = &object().AddComponent<engine::Animator>();
        animator->SetController(
            world().System<engine::Assets>().Get<engine::AnimatorController>("Tree_Controller"));
    }
    animator->SetTrigger("On_Tap");
}

float TreeController::GetWaitTimeToShowAnimation() const {
    // World time is in seconds, the result in milliseconds: 0.25 s after the tap, 600 - 250 leaves
    // 350; from 0.6 s on it is 0.
    const double passed = (world().time() - _timeTap) * 1000;
    return std::max(TIME_TREE_ANIMATION - static_cast<float>(passed), 0.0f);
}
