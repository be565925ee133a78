/*
 * Answers ray queries and raises trigger events for the colliders of a world. Each collider has a
 * body that caches its matrices and world bounds. Both jobs refresh these caches first, then
 * compare bounds before they do any exact work: rays are tested by the collider in its local
 * space, overlaps by Bullet, one pair at a time. Triggers are tested when a frame begins, against
 * the visitors that the last test found.
 */
#include "engine/physics/Physics.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"
#include "engine/render/Mesh.h"

#include <btBulletCollisionCommon.h>

#include <algorithm>
#include <cmath>

namespace engine {

// A collider and where it is.
struct Physics::Body {
    explicit Body(Collider& collider) : collider(&collider) {}

    // Inverts the matrix and transforms the bounds only when the transform or the shape has a new
    // version, so resting colliders cost little.
    void Refresh() {
        const SceneObject& object = collider->object();
        if (transformVersion == object.transformVersion() &&
            shapeVersion == collider->_shapeVersion) {
            return;
        }
        toWorld = object.worldMatrix();
        toLocal = glm::inverse(toWorld);
        bounds = TransformBounds(toWorld, collider->LocalBounds());
        transformVersion = object.transformVersion();
        shapeVersion = collider->_shapeVersion;
    }

    Collider* collider;
    Mat4 toWorld{1}, toLocal{1};
    Bounds bounds;
    std::uint32_t transformVersion = 0, shapeVersion = 0;
    std::vector<Ref<Collider>> inside; // for a trigger: the movers' colliders in it
};

static bool AreTouching(const Bounds& a, const Bounds& b) {
    return glm::all(glm::lessThanEqual(a.min, b.max)) && glm::all(glm::lessThanEqual(b.min, a.max));
}

// Tests whether two colliders overlap, once their bounds are known to touch.
class Physics::OverlapTest {
public:
    bool operator()(const Body& a, const Body& b) {
        // The shapes must live until the test is over, since _a and _b hold only raw pointers to
        // them.
        const auto shapeA = Place(a, _a), shapeB = Place(b, _b);
        if (!shapeA || !shapeB) return false;
        Contact contact;
        _pairs.contactPairTest(&_a, &_b, contact);
        return contact.found;
    }

private:
    struct Contact : btCollisionWorld::ContactResultCallback {
        bool found = false;

        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                                 const btCollisionObjectWrapper*, int, int) override {
            // Bullet also reports points that are close but still apart, with a positive distance;
            // these are no overlap.
            found |= point.getDistance() <= 0;
            return 0;
        }
    };

    static std::unique_ptr<btCollisionShape> Place(const Body& body, btCollisionObject& object) {
        const Mat4& m = body.toWorld;
        Vec3 scale(glm::length(Vec3(m[0])), glm::length(Vec3(m[1])), glm::length(Vec3(m[2])));
        if (scale.x * scale.y * scale.z == 0) return nullptr; // flat: nothing can be inside
        // Lengths are never negative, so the mirroring is put on x. For the columns (-2,0,0),
        // (0,1,0), (0,0,1), scale.x becomes -2 and the x axis (1,0,0), which leaves a proper
        // rotation for Bullet.
        if (glm::determinant(m) < 0) scale.x = -scale.x;      // mirrored
        auto shape = body.collider->MakeShape(scale);
        const Vec3 x = Vec3(m[0]) / scale.x, y = Vec3(m[1]) / scale.y, z = Vec3(m[2]) / scale.z;
        const Vec3 at = Vec3(m * Vec4(body.collider->ShapeCenter(), 1));
        object.setWorldTransform(btTransform(
            btMatrix3x3(x.x, y.x, z.x, x.y, y.y, z.y, x.z, y.z, z.z), btVector3(at.x, at.y, at.z)));
        object.setCollisionShape(shape.get());
        return shape;
    }

    // Only one pair is tested at a time; Bullet's default pools for thousands take megabytes.
    static btDefaultCollisionConstructionInfo OnePair() {
        btDefaultCollisionConstructionInfo info;
        info.m_defaultMaxPersistentManifoldPoolSize = 16;
        info.m_defaultMaxCollisionAlgorithmPoolSize = 16;
        return info;
    }

    // The order of these members matters: the world uses the three above it, so it is built last
    // and destroyed before them.
    btDefaultCollisionConfiguration _configuration{OnePair()};
    btCollisionDispatcher _dispatcher{&_configuration};
    btDbvtBroadphase _broadphase;
    btCollisionWorld _pairs{&_dispatcher, &_broadphase, &_configuration};
    btCollisionObject _a, _b;
};

Physics::Physics(World& world) : _overlapTest(std::make_unique<OverlapTest>()) {
    world.FrameBegan += {this, &Physics::TestTriggers};
}

// Defined here because unique_ptr can delete Body and OverlapTest only where they are complete
// types.
Physics::~Physics() = default;

void Physics::Add(Collider& collider) {
    _bodies.push_back(std::make_unique<Body>(collider));
}

// Raises no events. A removed trigger takes its list of visitors along; a removed visitor stays in
// the triggers' lists, so the next test finds that it has left.
void Physics::Remove(Collider& collider) {
    std::erase_if(_bodies, [&](const auto& body) { return body->collider == &collider; });
}

void Physics::Refresh() {
    for (const auto& body : _bodies) {
        body->Refresh();
    }
}

// --- Rays ---

// How far along the ray a hit within the bounds is possible. An endless ray is cut off there, to
// keep its precision.
static float Reach(const Ray& ray, const Bounds& bounds) {
    // The distance to the farthest corner, found axis by axis. From the origin, bounds of (1,0,0)
    // to (3,4,0) give (3,4,0), so the reach is 5.01.
    const Vec3 farthest =
        glm::max(glm::abs(bounds.min - ray.origin), glm::abs(bounds.max - ray.origin));
    return glm::length(farthest) + 0.01f;
}

std::vector<RayHit> Physics::RaycastAll(const Ray& ray, float maxDistance) {
    Refresh();
    std::vector<RayHit> hits;
    for (const auto& body : _bodies) {
        const float reach = std::min(maxDistance, Reach(ray, body->bounds));
        const Vec3 end = ray.At(reach);
        if (!AreTouching(body->bounds, {glm::min(ray.origin, end), glm::max(ray.origin, end)}))
            continue;
        Vec3 normal;
        // An affine matrix keeps proportions along a line, so the part found in local space holds
        // in the world, too. With a reach of 10, a part of 0.3 is a hit at distance 3; above 1 is
        // a miss.
        const float part = body->collider->Hit(Vec3(body->toLocal * Vec4(ray.origin, 1)),
                                               Vec3(body->toLocal * Vec4(end, 1)), normal);
        if (part > 1) continue;
        // Under uneven scale a normal needs the inverse transpose of toWorld to stay
        // perpendicular, and toLocal is that inverse already.
        normal = glm::normalize(Vec3(glm::transpose(body->toLocal) * Vec4(normal, 0)));
        if (glm::dot(normal, ray.direction) > 0) normal = -normal;
        hits.push_back({.object = &body->collider->object(),
                        .collider = body->collider,
                        .point = ray.At(part * reach),
                        .normal = normal,
                        .distance = part * reach});
    }
    std::ranges::stable_sort(hits, {}, &RayHit::distance);
    return hits;
}

std::optional<RayHit> Physics::Raycast(const Ray& ray, float maxDistance) {
    auto hits = RaycastAll(ray, maxDistance);
    if (hits.empty()) return std::nullopt;
    return std::move(hits.front());
}

// --- Triggers ---

void Physics::TestTriggers() {
    struct News {
        Ref<Collider> trigger, visitor;
        bool entered;
    };
    std::vector<News> news;
    Refresh();
    for (const auto& trigger : _bodies) {
        if (!trigger->collider->isTrigger) continue;
        std::vector<Ref<Collider>> inside;
        for (const auto& visitor : _bodies) {
            if (visitor == trigger || !AreTouching(trigger->bounds, visitor->bounds)) continue;
            const auto* mover = visitor->collider->object().GetComponentInParents<Mover>();
            // A trigger ignores colliders that move along with it under the same Mover. The exact
            // test is the most expensive, so it comes last.
            if (!mover || mover == trigger->collider->object().GetComponentInParents<Mover>() ||
                !(*_overlapTest)(*trigger, *visitor))
                continue;
            inside.push_back(visitor->collider);
        }
        for (const auto& visitor : inside) {
            // Erasing those still inside leaves the ones that have left. If A and B were inside
            // and now B and C are, B is erased, C has entered and A has left.
            if (std::erase(trigger->inside, visitor) == 0) {
                news.push_back({trigger->collider, visitor, true});
            }
        }
        for (const auto& visitor : trigger->inside) {
            news.push_back({trigger->collider, visitor, false});
        }
        trigger->inside = std::move(inside);
    }
    // The events are raised last, since a handler may add and remove colliders.
    for (const News& each : news) {
        if (!each.trigger || !each.visitor) continue;
        (each.entered ? each.trigger->Entered : each.trigger->Left).Invoke(*each.visitor);
    }
}

} // namespace engine
