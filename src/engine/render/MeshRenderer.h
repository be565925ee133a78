#pragma once

#include "engine/core/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

struct SceneDrawList;

// Draws a mesh with its object's transform.
class MeshRenderer : public Component {
public:
    void Fields(FieldList& f) override;

    const MeshRef& mesh() const { return _mesh; }
    void SetMesh(MeshRef mesh) { _mesh = std::move(mesh); }

    // The materials in the order of the mesh's parts. Several renderers may share one; `Own` gives
    // this renderer a copy of its own first, so that a change shows nowhere else.
    const std::vector<MaterialRef>& materials() const { return _materials; }
    MaterialRef material(std::size_t index = 0) const; // null beyond the end
    MaterialRef Own(std::size_t index = 0);
    void SetMaterial(MaterialRef material, std::size_t index = 0);
    void SetMaterials(std::vector<MaterialRef> materials);

    bool castsShadow = true;
    bool isSolid = false;     // it hides its own far side, even while it is translucent
    bool hidesShades = false; // the soft shades on the ground lie under it, and don't darken it

    // Keeps the shadow as it is now, so that the shadow map needn't be drawn anew. For objects that
    // only sway, or are translucent for a while.
    void KeepShadow();

    virtual Bounds WorldBounds() const;

    // Adds what it draws to the list.
    virtual void Collect(SceneDrawList& list) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    // `firstBone`, `shapes`: where its bones and its shapes' weights begin in the list; -1: none.
    void AddParts(SceneDrawList& list, std::int32_t firstBone = -1, std::int32_t shapes = -1) const;

private:
    bool IsRestless(const Mat4& place) const;

    MeshRef _mesh;
    std::vector<MaterialRef> _materials;
    std::vector<bool> _owned;
    std::unique_ptr<const Mat4> _keptShadow;

    // Its matrix when last drawn, and the times at which it began to move and last moved.
    mutable Mat4 _place{0};
    mutable double _startedAt = 0, _movedAt = -1000;
};

void SetShadowBelow(const SceneObject& object, bool castsShadow);

// The box around all surfaces below an object, but not around the glow of lamps. Without surfaces
// it is empty, at the object's position.
Bounds BoundsBelow(const SceneObject& object);

} // namespace engine
