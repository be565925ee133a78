#pragma once

#include "avatars/AbstractStationController.h"
#include "engine/core/Enum.h"

NAMED_ENUM(TREE_TYPE, HIGH, LONG, DARK, PINK, SMALL);

// A tree of the forest. Every tap shakes it, and may bring wood at the cost of energy.
class TreeController final : public AbstractStationController {
public:
    static constexpr float TIME_TREE_ANIMATION = 600; // milliseconds

    // Makes a tree's model tappable.
    static TreeController& Plant(engine::SceneObject& tree, int treeId, TREE_TYPE type);

    StationType stationType() const override { return StationType::TREE; }
    float minDistance() const override { return 1.5f; }
    engine::Vec3 GetDestinationPoint() const override;
    int GetId() const override { return _treeId; }
    TREE_TYPE GetTreeType() const { return _treeType; }
    void OnTap() override;
    std::string_view gesture() const override { return "Shake"; }

    void StartAnimationNoBlocking(); // only shakes the tree, as when another player taps it
    void UnblockTree() { _isWaiting = false; }

    // How long the tree will still shake after the latest tap, in milliseconds.
    float GetWaitTimeToShowAnimation() const;

private:
    int _treeId = 0;
    TREE_TYPE _treeType{};
    double _timeTap = 0;
    bool _isWaiting = false; // a request for wood is still running
};
