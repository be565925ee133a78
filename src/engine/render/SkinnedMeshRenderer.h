#pragma once

#include "engine/render/MeshRenderer.h"

#include <string_view>

namespace engine {

// Draws a mesh that hangs on bones. Bones are scene objects, found by name, so that several meshes
// can share one skeleton and what moves the skeleton moves them all.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    void Fields(FieldList& f) override;

    void SetSkin(std::shared_ptr<const Skin> skin);

    // Takes the bones, and the root bone, from the objects below `skeleton`. A bone that is not
    // there stays where it was. False when none of them was found.
    bool Bind(const SceneObject& skeleton);

    SceneObject* rootBone() const { return _rootBone; }
    const std::vector<Ref<SceneObject>>& bones() const { return _bones; }

    // How far each blend shape is on, 0..1. Beyond the end: nothing.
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
