#pragma once

#include "engine/core/Component.h"
#include "engine/navigation/NavMesh.h"

namespace engine {

// Makes what is drawn below its object the ground of the scene, and what stands on it the
// obstacles. The ground is worked out in the background; agents wait for it. For a large place that
// never changes the build has done it already: `ready` is the key of that asset.
class NavGround : public Component {
public:
    void Fields(FieldList& f) override;

    // Who walks here.
    NavWalker walker;
    std::string ready;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Receive(std::shared_ptr<const NavMesh> mesh);

    std::shared_ptr<const NavMesh> _mesh;
};

// The triangles of all meshes that are drawn here and below, figures left out.
NavGeometry GeometryBelow(const SceneObject& object);

} // namespace engine
