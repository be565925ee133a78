#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <memory>

class btCollisionShape;

namespace engine {

class Mesh;

// The shape of an object for rays and triggers, which find it only while the object is active. It
// moves with the object in the same frame.
class Collider : public Component {
public:
    void Fields(FieldList& f) override;

    // A trigger tells which colliders of movers (objects with a Mover on them or above) are inside
    // it. Rays hit it like any other collider.
    bool isTrigger = false;

    // Raised by a trigger at the start of the frame after the movement, with the mover's collider.
    // Switching a mover off raises Left; destroying it raises nothing.
    Event<Collider&> Entered;
    Event<Collider&> Left;

protected:
    friend class Physics;

    void OnEnabled() override;
    void OnDisabled() override;
    void MarkChanged() { ++_shapeVersion; }

    // In the object's space, like everything below.
    virtual Bounds LocalBounds() const = 0;
    // How far along the line (0..1) it first meets the shape; more than 1: it doesn't.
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

// Rays hit the triangles from both sides. Without a mesh there is nothing to hit.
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
    std::shared_ptr<Triangles> _triangles; // shared by all colliders of the mesh
};

} // namespace engine
