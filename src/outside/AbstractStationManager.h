#pragma once

#include "data/StructItemData.h"
#include "engine/core/SceneObject.h"
#include "outside/ComponentCollectionAnimation.h"

#include <string_view>
#include <vector>

// The base class of the managers outdoors, one for each kind of station. A manager is on the same
// object as the area's controller. The parent of that object is the area's model, in which the
// manager finds its stations by name.
class AbstractStationManager : public engine::Component {
protected:
    using Rewards = std::vector<StructItemData>;

    // Finds a part of the area's model by its path; null: there is none.
    engine::SceneObject* Part(std::string_view path) const;
    // The same for the path "GROUP/NAME_NUMBER", followed by `end`.
    engine::SceneObject* Part(std::string_view group, std::string_view name, int number,
                              std::string_view end = {}) const;

    // Lets rewards fly into the player's bag; see ComponentCollectionAnimation.
    static void StartComponentsAnimation(TreeController* tree, const engine::Vec3& source,
                                         const Rewards& rewards, float delay,
                                         const ComponentCollectionAnimation::Look& look = {});
};
