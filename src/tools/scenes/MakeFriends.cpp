/*
 * Puts two buttons in the scene, one to pose the avatars and one to take the picture. Posing runs
 * as a routine that pairs the avatars with a fixed table of clips and frames by their position in
 * the list, so the order of _avatars decides who does what.
 */
#include "Scripts/Qelm_Framework/Qelm_TakeScreenshot.h"
#include "engine/animation/Animator.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "tools/scenes/ActionButtons.h"

#include <algorithm>

using engine::Animator;

namespace {

// Freezes ten avatars in the middle of their animations, for a picture of friends.
class MakeFriends : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("_buttons", _buttons)("_avatars", _avatars)("takeScreenshot", takeScreenshot);
    }

protected:
    void OnStarted() override {
        AddButtons(*_buttons, {{"StartAnimations", {this, &MakeFriends::StartAnimations}},
                               {"TakeScreenShot", {this, &MakeFriends::TakeScreenShot}}});
    }

private:
    void StartAnimations() { StartRoutine(Pose()); }
    void TakeScreenShot() { takeScreenshot->TakeScreenshot(); }

    engine::Routine Pose() {
        struct Moment {
            const char* clip; // null: he cheers, and isn't frozen
            int frame;
        };
        static constexpr Moment Moments[] = {
            {"Rumba_dance", 53},  {"TK_wave", 3},          {"TK_jump", 10},  {"TK_run", 19},
            {"Guitar_play", 164}, {"Macarena_dance", 186}, {"TK_talk1", 24}, {nullptr, 0},
            {"TK_run", 22},       {"TK_clap", 6}};
        co_await engine::EndOfFrame();
        // Stops at the shorter of the two lists: avatars beyond the table are left alone, and
        // moments without an avatar are unused. Each avatar that is reached must have an Animator
        // below it.
        for (std::size_t i = 0; i < std::min(_avatars.size(), std::size(Moments)); ++i) {
            auto& animator = *_avatars[i]->GetComponentBelow<Animator>();
            if (Moments[i].clip) {
                SetFreezeFrame(animator, Moments[i].clip, Moments[i].frame);
            } else {
                animator.SetFloat("Hurray", 1);
            }
        }
    }

    static void SetFreezeFrame(Animator& animator, std::string_view nameClip, int targetFrame) {
        const auto& clips = animator.controller()->clips;
        const auto clip = std::ranges::find(
            clips, nameClip, [](const auto& each) { return std::string_view(each->name); });
        // Returns before the animator is touched, so this avatar goes on as it was and the others
        // are still posed.
        if (clip == clips.end()) return engine::LogError("Animation Clip not found!");
        // The frame divided by the clip's rate is a time in seconds: in a clip of 30 frames per
        // second, frame 15 is at 0.5. A speed of 0 then holds the avatar there.
        animator.Play(nameClip, float(targetFrame) / (*clip)->frameRate);
        animator.speed = 0;
    }

    engine::Ref<engine::SceneObject> _buttons;
    std::vector<engine::Ref<engine::SceneObject>> _avatars;
    engine::Ref<Qelm_TakeScreenshot> takeScreenshot;
};
ENGINE_COMPONENT(MakeFriends);

} // namespace
