#pragma once

#include "engine/render/MeshRenderer.h"

#include <string_view>

namespace engine {

// Draws a mesh that is moved by bones. Bones are scene objects, found by name, so that one skeleton
// can move several meshes.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    void Fields(FieldList& f) override;

    void SetSkin(std::shared_ptr<const Skin> skin);

    // Takes the bones, and the root bone, from the objects below `skeleton`. A bone that isn't
    // found there keeps its former object. False when none of them was found.
    bool Bind(const SceneObject& skeleton);

    SceneObject* rootBone() const { return _rootBone; }
    const std::vector<Ref<SceneObject>>& bones() const { return _bones; }

    // The weight of each blend shape, 0..1. A shape that doesn't exist has 0, and setting it does
    // nothing.
    std::size_t shapeCount() const { return _shapeWeights.size(); }
    float shapeWeight(std::size_t shape) const;
    void SetShapeWeight(std::size_t shape, float weight);
    void SetShapeWeights(std::vector<float> weights);

    Bounds WorldBounds() const override;
    void Collect(SceneDrawList& list) const override;

private:
    Mat4 BonePlace(std::size_t index) const;

    std::shared_ptr<const Skin> _skin;
    std::vector<Ref<SceneObject>> _bones;
    Ref<SceneObject> _rootBone;
    std::vector<float> _shapeWeights;
};

} // namespace engine
