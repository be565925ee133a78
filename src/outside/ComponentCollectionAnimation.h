#pragma once

#include "data/StructItemData.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <vector>

class TreeController;

// Lets the components that the player has collected fly into the bag. The room has one such
// animation: a new flight replaces the last one.
class ComponentCollectionAnimation : public engine::Component {
public:
    struct Look {
        float timeUnicAnimation = 0.9f; // seconds that an icon flies
        float scaleInit = 0.7f;
        float scaleEnd = 0.3f; // relative to scaleInit
        float finalFade = 0.4f;
    };

    // Begins after `delay` milliseconds. The tree, if any, can then be tapped for wood again.
    void StartComponentsAnimation(TreeController* tree, const engine::Vec3& source,
                                  const std::vector<StructItemData>& rewards, float delay,
                                  const Look& look);

private:
    engine::Routine Fly(engine::Vec3 source, std::vector<StructItemData> rewards, float delay,
                        Look look);
    void ReleaseTree();

    engine::RoutineHandle _flight;
    engine::Ref<TreeController> _tree; // gives no more wood until the flight begins
};
