#pragma once

#include "engine/core/Math.h"
#include "engine/core/Trackable.h"

#include <limits>
#include <memory>
#include <optional>
#include <vector>

namespace engine {

class Collider;
class SceneObject;
class World;

struct RayHit {
    Ref<SceneObject> object;
    Ref<Collider> collider;
    Vec3 point{0};
    Vec3 normal{0}; // points to the side from which the ray came
    float distance = 0;
};

// All colliders of a world: `world.System<Physics>().RaycastAll(ray)`.
class Physics : public Trackable {
public:
    static constexpr float Unlimited = std::numeric_limits<float>::infinity();

    explicit Physics(World& world);
    ~Physics();

    // One hit for each collider on the way, nearest first. A ray that starts inside a box does not
    // hit it.
    std::vector<RayHit> RaycastAll(const Ray& ray, float maxDistance = Unlimited);
    std::optional<RayHit> Raycast(const Ray& ray, float maxDistance = Unlimited);

private:
    friend class Collider;
    struct Body;
    class OverlapTest;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Refresh();      // updates bodies that have moved or changed their shape
    void TestTriggers(); // raises Entered and Left

    std::vector<std::unique_ptr<Body>> _bodies;
    std::unique_ptr<OverlapTest> _overlapTest;
};

} // namespace engine
