/*
 * Gives colliders their shapes, in two forms: Hit tests a line directly in the object's space, and
 * MakeShape creates a Bullet shape for a given scale. Enabling and disabling a collider adds it to
 * Physics and removes it. Boxes are computed from centre and size, while mesh colliders share one
 * search tree per mesh through Triangles. Changing a box or a mesh raises the shape version.
 */
#include "engine/physics/Collider.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Mesh.h"

#include <btBulletCollisionCommon.h>

#include <BulletCollision/CollisionShapes/btScaledBvhTriangleMeshShape.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include <map>

namespace engine {

ENGINE_COMPONENT(BoxCollider);
ENGINE_COMPONENT(MeshCollider);

// Hits lie between 0 and 1 along the line, so anything above 1 means none.
constexpr float Miss = 2;

static btVector3 ToBullet(const Vec3& v) {
    return {v.x, v.y, v.z};
}

static Vec3 FromBullet(const btVector3& v) {
    return {v.x(), v.y(), v.z()};
}

void Collider::Fields(FieldList& f) {
    f("isTrigger", isTrigger);
}

void Collider::OnEnabled() {
    world().System<Physics>().Add(*this);
}

void Collider::OnDisabled() {
    world().System<Physics>().Remove(*this);
}

// --- Box ---

void BoxCollider::Fields(FieldList& f) {
    Collider::Fields(f);
    f("center", _center)("size", _size);
}

void BoxCollider::SetBox(const Vec3& center, const Vec3& size) {
    _center = center;
    _size = size;
    MarkChanged();
}

Bounds BoxCollider::LocalBounds() const {
    // A negative size would otherwise swap the two corners of the bounds.
    const Vec3 half = glm::abs(_size) * 0.5f;
    return {_center - half, _center + half};
}

float BoxCollider::Hit(const Vec3& from, const Vec3& to, Vec3& normal) const {
    const Bounds bounds = LocalBounds();
    btScalar part = 1;
    btVector3 side(0, 0, 0); // stays 0 if the line starts inside
    const bool hit = btRayAabb(ToBullet(from), ToBullet(to), ToBullet(bounds.min),
                               ToBullet(bounds.max), part, side);
    normal = FromBullet(side);
    // A line that starts inside counts as a miss. For a box of size 1 around 0, a line from x = -2
    // to x = 2 enters at -0.5, so the part is 1.5 / 4 = 0.375.
    return hit && normal != Vec3(0) ? part : Miss;
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape(const Vec3& scale) const {
    // Bullet takes half the size and puts the box around its own origin; ShapeCenter supplies the
    // offset.
    return std::make_unique<btBoxShape>(ToBullet(glm::abs(_size * scale) * 0.5f));
}

// --- Mesh ---

// A mesh in the form that Bullet can search.
struct MeshCollider::Triangles {
    explicit Triangles(std::shared_ptr<const Mesh> source) : mesh(std::move(source)) {
        btIndexedMesh part;
        part.m_numTriangles = int(mesh->indices().size() / 3);
        // Bullet reads the indices and vertices where they are, without a copy.
        part.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(mesh->indices().data());
        part.m_triangleIndexStride = 3 * sizeof(std::uint32_t);
        part.m_numVertices = int(mesh->vertices().size());
        part.m_vertexBase =
            reinterpret_cast<const unsigned char*>(&mesh->vertices().data()->position);
        part.m_vertexStride = sizeof(Vertex);
        array.addIndexedMesh(part);
        shape = std::make_unique<btBvhTriangleMeshShape>(&array, true);
    }

    static std::shared_ptr<Triangles> Of(const std::shared_ptr<const Mesh>& mesh) {
        // Weak pointers, so the tree goes away with its last collider; entries left over are
        // removed at the next call. There is no lock, so calls must not overlap between threads.
        static std::map<std::uint32_t, std::weak_ptr<Triangles>> known;
        std::erase_if(known, [](const auto& each) { return each.second.expired(); });
        auto& slot = known[mesh->id()];
        auto triangles = slot.lock();
        if (!triangles) slot = triangles = std::make_shared<Triangles>(mesh);
        return triangles;
    }

    // The shape points to the array, and the array into the mesh. This order destroys them from
    // the shape back to the mesh.
    std::shared_ptr<const Mesh> mesh;
    btTriangleIndexVertexArray array;
    std::unique_ptr<btBvhTriangleMeshShape> shape;
};

void MeshCollider::SetMesh(std::shared_ptr<const Mesh> mesh) {
    _mesh = std::move(mesh);
    // A mesh without indices is treated like no mesh, so the other methods need to check just
    // `_triangles`.
    _triangles = _mesh && !_mesh->indices().empty() ? Triangles::Of(_mesh) : nullptr;
    MarkChanged();
}

Bounds MeshCollider::LocalBounds() const {
    return _triangles ? _mesh->bounds() : Bounds{};
}

float MeshCollider::Hit(const Vec3& from, const Vec3& to, Vec3& normal) const {
    struct Nearest : btTriangleRaycastCallback {
        using btTriangleRaycastCallback::btTriangleRaycastCallback;
        btVector3 normal{0, 0, 0};
        float part = Miss;

        btScalar reportHit(const btVector3& side, btScalar at, int, int) override {
            normal = side;
            // Bullet takes the returned part as the new end of the line, so the last report is the
            // nearest hit. After a hit at 0.6, a triangle at 0.8 is not reported, but one at 0.3
            // is.
            return part = at;
        }
    };
    if (!_triangles) return Miss;
    Nearest nearest(ToBullet(from), ToBullet(to));
    _triangles->shape->performRaycast(&nearest, ToBullet(from), ToBullet(to));
    normal = FromBullet(nearest.normal);
    return nearest.part;
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(const Vec3& scale) const {
    if (!_triangles) return nullptr;
    // The scaled shape only refers to the shared tree, so it must not be used after the last owner
    // of the triangles has gone.
    return std::make_unique<btScaledBvhTriangleMeshShape>(_triangles->shape.get(), ToBullet(scale));
}

} // namespace engine
