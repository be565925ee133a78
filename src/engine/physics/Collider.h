#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <memory>

class btCollisionShape;

namespace engine {

class Mesh;

// Where rays hit an object, and what triggers notice of it. A collider counts while its object is
// active, and stands where the object stands, in the same frame.
class Collider : public Component {
public:
    void Fields(FieldList& f) override;

    // A trigger tells which colliders of movers (objects with a Mover on them or above) are inside
    // it. Rays hit it like any other collider.
    bool isTrigger = false;

    // Raised by a trigger at the start of the frame after the movement, with the mover's collider.
    // A mover that is switched off leaves; one that is destroyed goes without a word.
    Event<Collider&> Entered;
    Event<Collider&> Left;

protected:
    friend class Physics;

    void OnEnabled() override;
    void OnDisabled() override;
    void MarkChanged() { ++_shapeVersion; }

    // In the object's space, as everything below.
    virtual Bounds LocalBounds() const = 0;
    // The part of the way (0..1) at which the line first meets the shape, or more than 1.
    virtual float Hit(const Vec3& from, const Vec3& to, Vec3& normal) const = 0;
    virtual std::unique_ptr<btCollisionShape> MakeShape(const Vec3& scale) const = 0;
    virtual Vec3 ShapeCenter() const { return Vec3(0); }

private:
    std::uint32_t _shapeVersion = 1;
};

class BoxCollider final : public Collider {
public:
    void Fields(FieldList& f) override;

    // In the object's space.
    const Vec3& center() const { return _center; }
    const Vec3& size() const { return _size; }
    void SetBox(const Vec3& center, const Vec3& size);

private:
    Bounds LocalBounds() const override;
    float Hit(const Vec3& from, const Vec3& to, Vec3& normal) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vec3& scale) const override;
    Vec3 ShapeCenter() const override { return _center; }

    Vec3 _center{0};
    Vec3 _size{1};
};

// Both sides of the triangles take hits. Without a mesh it takes none.
class MeshCollider final : public Collider {
public:
    const std::shared_ptr<const Mesh>& mesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<const Mesh> mesh);

private:
    struct Triangles;

    Bounds LocalBounds() const override;
    float Hit(const Vec3& from, const Vec3& to, Vec3& normal) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vec3& scale) const override;

    std::shared_ptr<const Mesh> _mesh;
    std::shared_ptr<Triangles> _triangles; // shared by all who have the mesh
};

} // namespace engine
