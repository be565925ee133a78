/*
 * Holds the current mesh and builds new ones on background threads, whose results go back through
 * World::Post.
 */
#include "engine/navigation/Navigation.h"

#include "engine/core/World.h"

namespace engine {

void Navigation::SetMesh(std::shared_ptr<const NavMesh> mesh) {
    // Stored before the event, because listeners such as NavAgent read the new mesh from here.
    _mesh = std::move(mesh);
    MeshChanged.Invoke();
}

void Navigation::Build(NavGeometry geometry, NavWalker walker, Deliver deliver) {
    // The thread owns its geometry. Clearing `_builders` joins the threads, which is how Wait
    // works.
    _builders.emplace_back([this, geometry = std::move(geometry), walker, deliver]() mutable {
        auto mesh = NavMesh::Build(geometry, walker);
        _world.Post([mesh = std::move(mesh), deliver = std::move(deliver)] { deliver(mesh); });
    });
}

} // namespace engine
