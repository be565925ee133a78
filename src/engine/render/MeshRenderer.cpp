/*
 * Offers a mesh for drawing: Collect has AddParts append one item for each part to the draw list,
 * with its material and whether it casts a shadow. Items point at the mesh, the materials and the
 * kept shadow without owning them, so these must stay in place until the list has been used. While
 * enabled, a renderer stands in the Stage's list.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/RenderFields.h"
#include "engine/render/Stage.h"

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(MeshRenderer);

void MeshRenderer::Fields(FieldList& f) {
    f("mesh", _mesh)("materials", _materials)("castsShadow", castsShadow);
}

MaterialRef MeshRenderer::material(std::size_t index) const {
    return index < _materials.size() ? _materials[index] : nullptr;
}

// Gives this renderer a private copy, so that changes don't show on other surfaces. The first call
// for a slot clones, later ones return the same copy. The flags are resized here because Fields
// can fill `_materials` without touching them.
MaterialRef MeshRenderer::Own(std::size_t index) {
    if (index >= _materials.size() || !_materials[index]) return nullptr;
    _owned.resize(_materials.size());
    if (!_owned[index]) _materials[index] = _materials[index]->Clone();
    _owned[index] = true;
    return _materials[index];
}

// Slots skipped while growing stay null. The flag is cleared because the new material may be
// shared, so the next Own clones it again.
void MeshRenderer::SetMaterial(MaterialRef material, std::size_t index) {
    if (index >= _materials.size()) _materials.resize(index + 1);
    _materials[index] = std::move(material);
    _owned.resize(_materials.size());
    _owned[index] = false;
}

void MeshRenderer::SetMaterials(std::vector<MaterialRef> materials) {
    _materials = std::move(materials);
    _owned.assign(_materials.size(), false);
}

Bounds MeshRenderer::WorldBounds() const {
    const Vec3 place = object().position();
    return _mesh ? TransformBounds(object().worldMatrix(), _mesh->bounds()) : Bounds{place, place};
}

// Whether the object has been moving for a while, like a bird or water. It then casts no shadow:
// otherwise all shadows would have to be drawn anew in every frame.
bool MeshRenderer::IsRestless(const Mat4& place) const {
    constexpr double patience = 4, rest = 0.5; // seconds
    const double now = world().time();
    // Pauses of up to half a second don't end a movement. An object that moves in every frame from
    // second 10 is restless once 14 has passed; if it stops at 20, it counts as still from 20.5
    // on.
    if (place != _place) {
        if (now - _movedAt > rest) _startedAt = now;
        _movedAt = now;
        _place = place;
    }
    return now - _movedAt < rest && now - _startedAt > patience;
}

// Pins the shadow to where the object is now, even if it moves afterwards. Calling it again pins
// it anew.
void MeshRenderer::KeepShadow() {
    _keptShadow = std::make_unique<const Mat4>(object().worldMatrix());
}

void SetShadowBelow(const SceneObject& object, bool castsShadow) {
    for (MeshRenderer* renderer : object.GetComponentsBelow<MeshRenderer>(true))
        renderer->castsShadow = castsShadow;
}

// Needs a mesh, which Collect checks before the call.
void MeshRenderer::AddParts(SceneDrawList& list, std::int32_t firstBone,
                            std::int32_t shapes) const {
    static const Material plain;
    SceneDrawList::Item item{.mesh = _mesh.get(),
                             .place = object().worldMatrix(),
                             .shadowPlace = _keptShadow.get(),
                             .firstBone = firstBone,
                             .shapes = shapes,
                             .isSolid = isSolid,
                             .hidesShades = hidesShades};
    // A kept shadow doesn't move with the object, so restlessness doesn't matter. IsRestless also
    // records movement, and it isn't called for objects whose shadow is off or kept.
    item.castsShadow = castsShadow && (_keptShadow || !IsRestless(item.place));
    for (std::size_t part = 0; part < _mesh->parts().size(); ++part) {
        item.part = std::uint32_t(part);
        // If there are fewer materials than parts, the last one is used for the rest.
        item.material =
            _materials.empty() ? &plain : _materials[std::min(part, _materials.size() - 1)].get();
        // A slot may be empty, for instance after SetMaterial has skipped it.
        if (!item.material) item.material = &plain;
        list.items.push_back(item);
    }
}

void MeshRenderer::Collect(SceneDrawList& list) const {
    if (_mesh) AddParts(list);
}

void MeshRenderer::OnEnabled() {
    world().System<Stage>().renderers.push_back(this);
}
void MeshRenderer::OnDisabled() {
    std::erase(world().System<Stage>().renderers, this);
}

// Light and renderers without a mesh don't count. The first box replaces the starting point
// instead of growing it, so the object's own position needn't lie inside. If nothing counts, the
// result is a box without size at that position.
Bounds BoundsBelow(const SceneObject& object) {
    bool any = false;
    Bounds all{object.position(), object.position()};
    for (const MeshRenderer* renderer : object.GetComponentsBelow<MeshRenderer>()) {
        const MaterialRef material = renderer->material();
        const bool isLight = material && material->look().pass == Shader::Pass::Light;
        if (!renderer->mesh() || isLight) continue;
        const Bounds each = renderer->WorldBounds();
        all = any ? Bounds{glm::min(all.min, each.min), glm::max(all.max, each.max)} : each;
        any = true;
    }
    return all;
}

} // namespace engine
