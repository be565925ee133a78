#pragma once

#include "engine/core/Component.h"
#include "engine/render/MeshRenderer.h"

#include <vector>

// Keeps the player's own avatar in sight behind trees and the temple: whatever covers it turns
// transparent.
class SeeThrough final : public engine::Component {
protected:
    void OnStarted() override;
    void OnLateUpdate() override;

private:
    struct Cover {
        engine::Ref<engine::MeshRenderer> part;
        engine::Bounds bounds;
        float opacity = 1;
    };
    std::vector<Cover> _covers;
};
