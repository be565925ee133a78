#pragma once

#include "engine/core/Component.h"
#include "engine/render/MeshRenderer.h"

#include <vector>

// Nobody disappears behind a tree, nor behind the temple: what stands before the player's own
// figure lets it shine through.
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
