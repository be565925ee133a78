#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/RenderFields.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <string>
#include <vector>

namespace engine {

namespace {

// "Floor: Mat_Pattern_2": what the part of that name wears in place of the model's own material.
// "HEAD 2: Iris_green" means the third of several.
struct Paint {
    std::string part;
    int index = 0;
    MaterialRef material;
};

[[maybe_unused]] bool ReadField(std::string_view text, Paint& paint) {
    const std::size_t colon = text.find(": ");
    if (colon == text.npos) return false;
    paint.part = text.substr(0, colon);
    const std::size_t space = paint.part.rfind(' ');
    if (space != paint.part.npos &&
        engine::ReadField(text.substr(space + 1, colon - space - 1), paint.index)) {
        paint.part.resize(space);
    }
    return engine::ReadField(text.substr(colon + 2), paint.material);
}

// Puts a model below its object: how scene files place models. What has bones hangs on those of
// `skeleton`, if one is given. What turns or sways on its spot may keep the shadow that it begins
// with (`keepsShadow`): no shadow has to be drawn anew for it.
class ModelInstance : public Component {
public:
    void Fields(FieldList& f) override {
        f("model", _model)("paint", _paint)("keepsShadow", _keepsShadow);
        f.Optional("skeleton", _skeleton);
    }

protected:
    void OnCreated() override {
        // A copy of the object has the copied model already.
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
