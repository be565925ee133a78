#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "outside/AbstractStationManager.h"
#include "outside/LeavesTreeEffect.h"
#include "outside/TreeMsgNoWoodManager.h"

class TreeController;

// The trees of the forest. Shows the result of each tap, by the player or by others.
class TreeManager final : public AbstractStationManager, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override {
        f("_leavesTreeEffectPool", _leavesTreeEffectPool);
    }
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    TreeController* GetTreeFromId(int id) const; // null: there is none
    const std::vector<engine::Ref<TreeController>>& trees() const { return _listTreeController; }

    // Lets the tree's reward fly into the player's bag.
    void ShowAnimatedReward(TreeController& tree, const std::vector<StructItemData>& reward);

    void ActivateTapTrees() { SetCanTap(true); }
    void DeactivateTapTrees() { SetCanTap(false); }

protected:
    void OnCreated() override;

private:
    void SetCanTap(bool canTap);
    void UnblockTrees();
    void ShowNoWood(TreeController& tree, bool isMine);

    engine::Ref<LeavesTreeEffectPool> _leavesTreeEffectPool;
    std::vector<engine::Ref<TreeController>> _listTreeController;
    TreeMsgNoWoodManager _treeMsgNoWoodManager;
};
