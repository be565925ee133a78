#pragma once

#include "data/StructItemData.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <vector>

class TreeController;

// Lets the components that the player has collected fly from where they were into the bag. The room
// has one; a new flight takes the place of the last.
class ComponentCollectionAnimation : public engine::Component {
public:
    struct Look {
        float timeUnicAnimation = 0.9f; // seconds that an icon flies
        float scaleInit = 0.7f;
        float scaleEnd = 0.3f; // part of the scale at the start
        float finalFade = 0.4f;
    };

    // After `delay` milliseconds. The tree, if there is one, is free again when they set out.
    void StartComponentsAnimation(TreeController* tree, const engine::Vec3& source,
                                  const std::vector<StructItemData>& rewards, float delay,
                                  const Look& look);

private:
    engine::Routine Fly(engine::Vec3 source, std::vector<StructItemData> rewards, float delay,
                        Look look);
    void ReleaseTree();

    engine::RoutineHandle _flight;
    engine::Ref<TreeController> _tree; // waits for the flight to begin
};
