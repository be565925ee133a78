#pragma once

#include "data/StructItemData.h"
#include "engine/core/SceneObject.h"
#include "outside/ComponentCollectionAnimation.h"

#include <string_view>
#include <vector>

// Base of what looks after one kind of station. It stands beside the area's controller, below the
// area's model, in which it finds its stations by name.
class AbstractStationManager : public engine::Component {
protected:
    using Rewards = std::vector<StructItemData>;

    engine::SceneObject* Part(std::string_view path) const; // of the model; null: it has none
    engine::SceneObject* Part(std::string_view group, std::string_view name, int number,
                              std::string_view end = {}) const; // group/name_number

    // Into the player's bag; see ComponentCollectionAnimation.
    static void StartComponentsAnimation(TreeController* tree, const engine::Vec3& source,
                                         const Rewards& rewards, float delay,
                                         const ComponentCollectionAnimation::Look& look = {});
};
