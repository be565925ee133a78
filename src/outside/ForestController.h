/*
 * Ties the forest's tree, bubble and bird managers to one scene controller, which takes them from
 * the field list and hands them out through getters.
 */
#pragma once

#include "engine/core/Fields.h"
#include "outside/BirdManager.h"
#include "outside/BubbleManager.h"
#include "outside/TreeManager.h"
#include "rooms/scene/AbstractOutsideController.h"

// The forest with its stations.
class ForestController final : public AbstractOutsideController {
public:
    // The quoted names are independent of the members' names, so renaming a member in code does
    // not change them.
    void Fields(engine::FieldList& f) override {
        f("_treeManager", _treeManager)("_bubbleManager", _bubbleManager);
        f("_birdManager", _birdManager);
    }
    void Init() override; // asks the server which bubbles are there

    TreeManager* GetTreeManager() const { return _treeManager; }
    BubbleManager* GetBubbleManager() const { return _bubbleManager; }
    BirdManager* GetBirdManager() const { return _birdManager; }

private:
    engine::Ref<TreeManager> _treeManager;
    engine::Ref<BubbleManager> _bubbleManager;
    engine::Ref<BirdManager> _birdManager;
};
