#pragma once

#include "engine/core/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

struct SceneDrawList;

// Draws a mesh at the place of its object.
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
    bool isSolid = false; // it hides its own far side, also while it can be seen through

    // For what only sways, or can be seen through for a while: its shadow stays as it is now, so that
    // none has to be drawn anew.
    void KeepShadow();

    virtual Bounds WorldBounds() const;

    // Adds what is to be drawn.
    virtual void Collect(SceneDrawList& list) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    // Where its bones and the weights of its shapes begin in the list; -1: it has none.
    void AddParts(SceneDrawList& list, std::int32_t firstBone = -1, std::int32_t shapes = -1) const;

private:
    bool IsRestless(const Mat4& place) const;

    MeshRef _mesh;
    std::vector<MaterialRef> _materials;
    std::vector<bool> _owned;
    std::unique_ptr<const Mat4> _keptShadow;

    // Where it was last drawn, when it began to move, and when it last did.
    mutable Mat4 _place{0};
    mutable double _startedAt = 0, _movedAt = -1000;
};

void SetShadowBelow(const SceneObject& object, bool castsShadow);

// The box around all surfaces below an object, the light aside that they throw. Empty, at the
// object's place, when there are none.
Bounds BoundsBelow(const SceneObject& object);

} // namespace engine
