/*
 * Poses a mesh by bones and hands the pose to a draw list. SetSkin sizes the bone list to the
 * skin, and Bind, which has to follow it, fills that list with scene objects by name. Collect and
 * WorldBounds both go through BonePlace, so that the drawn shape and the box around it follow the
 * same pose. The matrices are worked out from the bones' present places at each call.
 */
#include "engine/render/SkinnedMeshRenderer.h"

#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SceneDrawList.h"

#include <algorithm>
#include <string>
#include <unordered_map>

namespace engine {

ENGINE_COMPONENT(SkinnedMeshRenderer);

// Skins come from models, never from scene files: they are a field so that copies get them.
static bool ReadField(std::string_view, std::shared_ptr<const Skin>&) {
    return false;
}

void SkinnedMeshRenderer::Fields(FieldList& f) {
    MeshRenderer::Fields(f);
    f("skin", _skin)("shapeWeights", _shapeWeights);
    f.Optional("bones", _bones).Optional("rootBone", _rootBone);
}

void SkinnedMeshRenderer::SetSkin(std::shared_ptr<const Skin> skin) {
    _skin = std::move(skin);
    // One empty slot for each bone, in the skin's order. The former objects are dropped, as their
    // indexes belong to the former skin, so Bind has to be called again.
    _bones.assign(_skin ? _skin->bones.size() : 0, nullptr);
    _rootBone = nullptr;
}

static void GatherByName(const SceneObject& object,
                         std::unordered_map<std::string_view, SceneObject*>& found) {
    for (const auto& child : object.children()) {
        // The keys are views, not copies, so the map mustn't outlive the names. When a name occurs
        // twice, the object visited last wins.
        found[child->name()] = child.get();
        GatherByName(*child, found);
    }
}

bool SkinnedMeshRenderer::Bind(const SceneObject& skeleton) {
    if (!_skin) return false;
    std::unordered_map<std::string_view, SceneObject*> objects;
    GatherByName(skeleton, objects);
    bool any = false;
    for (std::size_t i = 0; i < _bones.size(); ++i) {
        const auto bone = objects.find(_skin->bones[i]);
        if (bone == objects.end()) continue;
        _bones[i] = bone->second;
        any = true;
    }
    // The root bone doesn't count for the result: finding it alone still gives false.
    const auto root = objects.find(_skin->rootBone);
    if (root != objects.end()) _rootBone = root->second;
    return any;
}

float SkinnedMeshRenderer::shapeWeight(std::size_t shape) const {
    return shape < _shapeWeights.size() ? _shapeWeights[shape] : 0;
}

void SkinnedMeshRenderer::SetShapeWeight(std::size_t shape, float weight) {
    if (shape < _shapeWeights.size()) _shapeWeights[shape] = weight;
}

void SkinnedMeshRenderer::SetShapeWeights(std::vector<float> weights) {
    _shapeWeights = std::move(weights);
}

// A part whose bone is missing stays with the object.
Mat4 SkinnedMeshRenderer::BonePlace(std::size_t index) const {
    const SceneObject* bone = index < _bones.size() ? _bones[index] : nullptr;
    // Read from right to left: first from the mesh's space to that of the bone in its bind pose,
    // then to where the bone is now.
    return bone ? bone->worldMatrix() * _skin->inverseBind[index] : object().worldMatrix();
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
    if (!mesh() || !_skin) return MeshRenderer::WorldBounds();
    // Starts inside out, so that the first bone's box replaces it whole. Without bones it stays
    // so, 1e9 > -1e9, and the last line falls back to the plain bounds.
    Bounds all{Vec3(1e9f), Vec3(-1e9f)};
    for (const Mesh::Bone& bone : mesh()->bones()) {
        const Bounds each = TransformBounds(BonePlace(bone.number), bone.reach);
        all = {glm::min(all.min, each.min), glm::max(all.max, each.max)};
    }
    return all.min.x > all.max.x ? MeshRenderer::WorldBounds() : all;
}

void SkinnedMeshRenderer::Collect(SceneDrawList& list) const {
    if (!mesh()) return;
    // The list is shared by all renderers: if it already holds 40 matrices, this mesh's begin at
    // 40.
    const auto firstBone = std::int32_t(list.bones.size());
    for (const Mesh::Bone& bone : mesh()->bones()) {
        // The matrices follow the order of the mesh's bones, while `number` is the bone's index in
        // the skin.
        list.bones.push_back(BonePlace(bone.number));
    }
    // A mesh without bones still needs one matrix for `firstBone` to point at.
    if (mesh()->bones().empty()) list.bones.push_back(object().worldMatrix());
    std::int32_t shapes = -1;
    if (!_shapeWeights.empty()) {
        shapes = std::int32_t(list.shapeWeights.size());
        list.shapeWeights.insert(list.shapeWeights.end(), _shapeWeights.begin(),
                                 _shapeWeights.end());
        // Leaves exactly one weight for each shape of the mesh: with 3 weights and 5 shapes two
        // zeros are added, with 5 and 3 the last two go.
        list.shapeWeights.resize(std::size_t(shapes) + mesh()->shapes().size());
    }
    AddParts(list, firstBone, shapes);
}

} // namespace engine
