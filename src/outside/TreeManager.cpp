/*
 * Plants the forest's trees from the names in the model and plays out the server's answers to
 * taps. An answer is matched to its tree by id, then split by whose tap it was and whether there
 * was wood: other players' taps are shown as a shake, a missing reward as falling leaves, and the
 * player's own wood as a flying reward. A refused request only unblocks the trees.
 */
#include "outside/TreeManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AbstractAvatarController.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "outside/TreeController.h"
#include "protocol/outside/Stations.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>
#include <cstdlib>

ENGINE_COMPONENT(TreeManager);

// The model names its trees Tree_NUMBER_KIND.
static TreeController* PlantByName(engine::SceneObject& tree) {
    constexpr std::string_view start = "Tree_";
    const std::string& name = tree.name();
    // Tree_12_PINK gives the kind PINK. Without an underscore, rfind's npos + 1 wraps round to 0,
    // so the whole name is looked up, and the test of the start below then turns it down.
    const auto kind = engine::EnumValue<TREE_TYPE>(name.substr(name.rfind('_') + 1));
    if (!name.starts_with(start) || !kind) return nullptr;
    // Reading stops at the first character that is no digit, so "12_PINK" gives 12; with no number
    // at all the id is 0.
    return &TreeController::Plant(tree, std::atoi(name.c_str() + start.size()), *kind);
}

void TreeManager::OnCreated() {
    if (const engine::SceneObject* trees = Part("Ground/Trees")) {
        for (const auto& tree : trees->children()) {
            if (TreeController* planted = PlantByName(*tree))
                _listTreeController.push_back(planted);
        }
    }
    Qelm_Multiuser::Instance().Suscribe(this, IncomingTreeComponentCollection::Id);
}

TreeController* TreeManager::GetTreeFromId(int id) const {
    // The references are tested before use here and in the loops below, since a tree may be gone
    // while its entry stays in the list.
    const auto found = std::ranges::find_if(
        _listTreeController, [id](const auto& tree) { return tree && tree->GetId() == id; });
    return found == _listTreeController.end() ? nullptr : found->get();
}

void TreeManager::SetCanTap(bool canTap) {
    for (const auto& tree : _listTreeController) {
        if (tree) tree->canTap = canTap;
    }
}

// Unblocks all trees, because a refusal doesn't say which tree it is about.
void TreeManager::UnblockTrees() {
    for (const auto& tree : _listTreeController) {
        if (tree) tree->UnblockTree();
    }
}

// Shows that another player has tapped the tree: it shakes, and his avatar makes the gesture.
static void ShakenBy(const std::string& idUser, TreeController& tree) {
    tree.StartAnimationNoBlocking();
    const CurrentRoom* room = CurrentRoom::Instance();
    auto* avatar = room ? room->avatarsManager()->GetAvatar(idUser) : nullptr;
    if (avatar) avatar->Handle(tree.object(), tree.gesture());
}

void TreeManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* reward = trama.As<IncomingTreeComponentCollection>();
    if (!reward) return;
    // Must come before the search by id, as the id means nothing in a refusal.
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return UnblockTrees();
    TreeController* tree = GetTreeFromId(reward->idTree);
    if (!tree) return;
    const bool isMine = IsPlayer(reward->idUser);
    // The player's own tree is left out because OnTap has already shaken it, before the request
    // was sent.
    if (!isMine) ShakenBy(reward->idUser, *tree);
    if (!reward->treeResult) return ShowNoWood(*tree, isMine);
    if (!isMine) return;
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_tree_component_collection",
                                                  {{"idTree", reward->idTree}});
    ShowAnimatedReward(*tree, reward->listStructItemData);
}

void TreeManager::ShowNoWood(TreeController& tree, bool isMine) {
    if (isMine) {
        // The request is over, so the same tree may be asked again at the next tap.
        tree.UnblockTree();
        _treeMsgNoWoodManager.ShowTextNoWood(tree);
    }
    _leavesTreeEffectPool->Get().StartLeaveEffect(tree, *_leavesTreeEffectPool);
}

void TreeManager::ShowAnimatedReward(TreeController& tree,
                                     const std::vector<StructItemData>& reward) {
    // The reward waits for the rest of the shaking: if the answer comes 200 ms after the tap, it
    // starts 400 ms later, and at once if the answer took 600 ms or longer.
    StartComponentsAnimation(&tree, tree.object().position() + engine::Vec3(0, 1.5f, 0), reward,
                             tree.GetWaitTimeToShowAnimation());
}
