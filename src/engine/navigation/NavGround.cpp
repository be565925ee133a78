/*
 * Provides the scene's navigation mesh while the component is enabled. OnEnabled loads a stored
 * mesh if there is one and otherwise has it built from the geometry below the object. Either way
 * the result arrives later in Receive, which hands it to Navigation, and OnDisabled withdraws it
 * again.
 */
#include "engine/navigation/NavGround.h"

#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace engine {

ENGINE_COMPONENT(NavGround);

void NavGround::Fields(FieldList& f) {
    f("radius", walker.radius)("height", walker.height);
    f("climb", walker.climb)("slope", walker.slope);
    f("ready", ready);
}

void NavGround::OnEnabled() {
    auto& assets = world().System<Assets>();
    if (assets.Exists<NavMesh>(ready)) {
        return assets.Load<NavMesh>(
            ready, {this, [this](std::shared_ptr<NavMesh> mesh) { Receive(std::move(mesh)); }});
    }
    // The triangles are copied out of the scene here, so the background thread doesn't touch any
    // scene objects.
    world().System<Navigation>().Build(GeometryBelow(object()), walker,
                                       {this, &NavGround::Receive});
}

void NavGround::OnDisabled() {
    auto& navigation = world().System<Navigation>();
    // Another ground may have set its own mesh in the meantime; that one has to stay.
    if (_mesh && navigation.mesh() == _mesh) navigation.SetMesh(nullptr);
    _mesh = nullptr;
}

void NavGround::Receive(std::shared_ptr<const NavMesh> mesh) {
    // The result can arrive after the component or its object was switched off. Setting it then
    // would leave a mesh that OnDisabled no longer removes.
    if (!object().isActive() || !enabled()) return;
    if (!mesh) LogWarning(object().Path() + ": nowhere on it can anyone stand");
    _mesh = mesh;
    // Null is passed on too: it replaces an older mesh, and agents with a destination keep
    // waiting.
    world().System<Navigation>().SetMesh(std::move(mesh));
}

NavGeometry GeometryBelow(const SceneObject& object) {
    NavGeometry geometry;
    for (const auto* renderer : object.GetComponentsBelow<MeshRenderer>()) {
        if (!renderer->mesh() || dynamic_cast<const SkinnedMeshRenderer*>(renderer)) continue;
        const Mesh& mesh = *renderer->mesh();
        const Mat4& place = renderer->object().worldMatrix();
        // Indices count from the start of their own mesh. If 4 points are already there, index 0
        // of the next mesh becomes 4.
        const int first = int(geometry.points.size());
        for (const Vertex& vertex : mesh.vertices()) {
            geometry.points.push_back(Vec3(place * Vec4(vertex.position, 1)));
        }
        const bool isMirrored =
            glm::determinant(place) < 0; // the triangles are wound the other way
        for (std::size_t i = 0; i + 2 < mesh.indices().size(); i += 3) {
            const int a = first + int(mesh.indices()[i]), b = first + int(mesh.indices()[i + 1]);
            const int c = first + int(mesh.indices()[i + 2]);
            // Swapping two corners turns a mirrored triangle back. Otherwise its normal would
            // point into the ground, and Recast wouldn't take it for walkable.
            geometry.indices.insert(geometry.indices.end(),
                                    {a, isMirrored ? c : b, isMirrored ? b : c});
        }
    }
    return geometry;
}

} // namespace engine
