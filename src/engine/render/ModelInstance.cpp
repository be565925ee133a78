#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/RenderFields.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <string>
#include <vector>

namespace engine {

// "Floor: Mat_Pattern_2" gives the part "Floor" that material instead of the model's own.
// "HEAD 2: Iris_green" replaces the third material of "HEAD".
struct Paint {
    std::string part;
    int index = 0;
    MaterialRef material;
};

[[maybe_unused]] static bool ReadField(std::string_view text, Paint& paint) {
    const std::size_t colon = text.find(": ");
    if (colon == text.npos) return false;
    paint.part = text.substr(0, colon);
    const std::size_t space = paint.part.rfind(' ');
    if (space != paint.part.npos &&
        ReadField(text.substr(space + 1, colon - space - 1), paint.index)) {
        paint.part.resize(space);
    }
    return ReadField(text.substr(colon + 2), paint.material);
}

namespace {

// Builds a model below its object: scene files place models with this component. If a `skeleton` is
// given, its bones move the model's meshes. `keepsShadow` is for models that only turn or sway on
// the spot: they keep their first shadow, so that none has to be drawn anew.
class ModelInstance : public Component {
public:
    void Fields(FieldList& f) override {
        f("model", _model)("paint", _paint)("keepsShadow", _keepsShadow);
        f.Optional("skeleton", _skeleton);
    }

protected:
    void OnCreated() override {
        // If this object is a copy, the model was copied with it.
        if (!_model || object().FindPath(_model->nodes.front().name)) return;
        SceneObject& instance = _model->Instantiate(world(), &object());
        for (const Paint& paint : _paint) {
            SceneObject* part = instance.FindBelow(paint.part);
            auto* renderer = part ? part->GetComponent<MeshRenderer>() : nullptr;
            if (renderer)
                renderer->SetMaterial(paint.material, static_cast<std::size_t>(paint.index));
            else
                LogWarning(object().Path() + ": the model has no part \"" + paint.part + "\"");
        }
        if (!_skeleton) return;
        for (auto* skinned : instance.GetComponentsBelow<SkinnedMeshRenderer>(true))
            skinned->Bind(*_skeleton);
    }

    void OnStarted() override {
        if (!_keepsShadow) return;
        for (auto* renderer : object().GetComponentsBelow<MeshRenderer>(true))
            renderer->KeepShadow();
    }

private:
    std::shared_ptr<Model> _model;
    std::vector<Paint> _paint;
    bool _keepsShadow = false;
    Ref<SceneObject> _skeleton;
};
ENGINE_COMPONENT(ModelInstance);

} // namespace

} // namespace engine
