#pragma once

#include "avatars/AbstractStationController.h"
#include "engine/core/Enum.h"

NAMED_ENUM(TREE_TYPE, HIGH, LONG, DARK, PINK, SMALL);

// A tree of the forest. Every tap shakes it; for energy it may give wood.
class TreeController final : public AbstractStationController {
public:
    static constexpr float TIME_TREE_ANIMATION = 600; // milliseconds

    // Makes the model of a tree one that can be tapped.
    static TreeController& Plant(engine::SceneObject& tree, int treeId, TREE_TYPE type);

    StationType stationType() const override { return StationType::TREE; }
    float minDistance() const override { return 1.5f; }
    engine::Vec3 GetDestinationPoint() const override;
    int GetId() const override { return _treeId; }
    TREE_TYPE GetTreeType() const { return _treeType; }
    void OnTap() override;
    std::string_view gesture() const override { return "Shake"; }

    void StartAnimationNoBlocking(); // somebody else has tapped it
    void UnblockTree() { _isWaiting = false; }

    // How long it still shakes from the latest tap, in milliseconds.
    float GetWaitTimeToShowAnimation() const;

private:
    int _treeId = 0;
    TREE_TYPE _treeType{};
    double _timeTap = 0;
    bool _isWaiting = false; // for the server
};
