#pragma once

#include "engine/core/Callback.h"
#include "engine/navigation/NavMesh.h"

#include <thread>

namespace engine {

class World;

// The ground of the current scene: `world.System<Navigation>()`.
class Navigation : public Trackable {
public:
    explicit Navigation(World& world) : _world(world) {}

    const std::shared_ptr<const NavMesh>& mesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<const NavMesh> mesh);
    Event<> MeshChanged;

    // Builds a mesh in the background and delivers it in a later frame; null: nowhere to stand.
    using Deliver = Callback<void(std::shared_ptr<const NavMesh>)>;
    void Build(NavGeometry geometry, NavWalker walker, Deliver deliver);
    // Waits until everything has been built; it is delivered in the next frame.
    void Wait() { _builders.clear(); }

private:
    World& _world;
    std::shared_ptr<const NavMesh> _mesh;
    std::vector<std::jthread> _builders;
};

} // namespace engine
