/*
 * Gives a face and its hair a button for each experiment: set a blend shape, trigger an animation,
 * or move the hair to the target avatar. The skinned renderers of head and hair are looked up once
 * at the start, before the buttons exist, and the button methods rely on them. Attaching the hair
 * fully takes two parts, a bind at once and a rebind of the animators by a routine later.
 */
#include "engine/animation/Animator.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "tools/scenes/ActionButtons.h"

using engine::Animator;
using engine::SceneObject;
using engine::SkinnedMeshRenderer;

namespace {

// Tries out blend shapes and bones on a face and its hair.
class TestBlendShape : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("_buttons", _buttons)("_targetAvatar", _targetAvatar)("_head", _head)("_hair", _hair);
    }

protected:
    void OnStarted() override {
        using Self = TestBlendShape;
        _skinMeshRendererHead = _head->GetComponentBelow<SkinnedMeshRenderer>();
        _hairSkinned = _hair->GetComponentBelow<SkinnedMeshRenderer>();
        engine::Log("AMOUNT:" + std::to_string(_skinMeshRendererHead->shapeCount()));
        AddButtons(*_buttons, {{"UpperEye", {this, &Self::UpperEye}},
                               {"PlayLaugh", {this, &Self::PlayLaugh}},
                               {"HairMove", {this, &Self::HairMove}},
                               {"TargetBones", {this, &Self::HairMove}},
                               {"SwapSectionCommit", {this, &Self::SwapSectionCommit}}});
    }

private:
    std::vector<Animator*> Animators() const {
        return _targetAvatar->GetComponentsBelow<Animator>();
    }

    // Sets the shape with index 0, so the head's mesh needs at least one. No button sets it back.
    void UpperEye() { _skinMeshRendererHead->SetShapeWeight(0, 1); }
    void PlayLaugh() {
        for (Animator* animator : Animators()) {
            animator->SetTrigger("Laugh");
        }
    }
    // Changes only the hair's parent. Binding it to the avatar is left to SwapSectionCommit, which
    // in turn leaves the parent as it is.
    void HairMove() { _hairSkinned->object().SetParent(_targetAvatar); }
    void SwapSectionCommit() {
        _hairSkinned->Bind(*_targetAvatar);
        // Returns without waiting for the routine, so the animators are rebound about three
        // seconds after the hair was bound.
        StartRoutine(SwitchAnimator());
    }
    engine::Routine SwitchAnimator() {
        engine::Log("SwitchAnimator INIT");
        co_await engine::Seconds(3);
        // The animators are collected after the wait, so no pointer to one is kept while the
        // routine is suspended.
        for (Animator* animator : Animators()) {
            animator->Rebind();
        }
        engine::Log("SwitchAnimator COMPLETE");
    }

    engine::Ref<SceneObject> _buttons, _targetAvatar, _head, _hair;
    engine::Ref<SkinnedMeshRenderer> _skinMeshRendererHead, _hairSkinned;
};
ENGINE_COMPONENT(TestBlendShape);

} // namespace
