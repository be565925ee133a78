#pragma once

#include "engine/core/Component.h"
#include "engine/navigation/NavMesh.h"

namespace engine {

// Computes where agents can walk, from all meshes below its object: the ground and the obstacles on
// it. This runs in the background, and agents wait for it. For a large place that never changes,
// the build does this in advance and stores the result as an asset: `ready` is its key.
class NavGround : public Component {
public:
    void Fields(FieldList& f) override;

    // The size of those who walk here, and what they can climb.
    NavWalker walker;
    std::string ready;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Receive(std::shared_ptr<const NavMesh> mesh);

    std::shared_ptr<const NavMesh> _mesh;
};

// The triangles of all meshes that are drawn here and below, except skinned ones.
NavGeometry GeometryBelow(const SceneObject& object);

} // namespace engine
