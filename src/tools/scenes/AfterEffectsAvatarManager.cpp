/*
 * Runs through avatars and their animations without any input. One routine shows an avatar, then
 * starts a second routine for each trigger and waits for it, so that no two animations overlap.
 * Both rely on _indexAvatar, which ShowAvatarByIndex sets: changing the avatar while they run
 * makes the next trigger go to another one.
 */
#include "tools/scenes/AfterEffectsAvatarManager.h"

#include "avatars/AvatarAnimationsTrigger.h"
#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"

ENGINE_COMPONENT(AfterEffectsAvatarManager);

// The first avatar begins with the dances, the others with talking.
static constexpr std::string_view Triggers[] = {"Talk",       "Wave",       "Jump",
                                                "Laugh",      "Clap",       "DanceMacarena",
                                                "DanceFlair", "DanceSilly", "PlayGuitar"};
static constexpr std::size_t FirstOfTheFirst = 6;

void AfterEffectsAvatarManager::OnStarted() {
    if (!_avatars.empty()) StartRoutine(ShowAnimationsStepByStep());
}

void AfterEffectsAvatarManager::ShowAvatarByIndex(int index) {
    _indexAvatar = index;
    for (std::size_t i = 0; i < _avatars.size(); ++i) {
        _avatars[i]->SetActive(int(i) == index);
    }
}

void AfterEffectsAvatarManager::ChangeAvatar() {
    // With three avatars, 0 leads to 1 and 2 leads back to 0.
    ShowAvatarByIndex(_indexAvatar + 1 < int(_avatars.size()) ? _indexAvatar + 1 : 0);
}

engine::Routine AfterEffectsAvatarManager::ShowAnimationsStepByStep() {
    for (int avatar = 0; avatar < int(_avatars.size()); ++avatar) {
        ShowAvatarByIndex(avatar);
        // Lets the frame in which the avatar appears end before its first trigger.
        co_await engine::EndOfFrame();
        for (std::size_t i = avatar == 0 ? FirstOfTheFirst : 0; i < std::size(Triggers); ++i) {
            const engine::RoutineHandle playing = StartRoutine(PlayToTheEnd(Triggers[i]));
            co_await engine::Finished(playing);
        }
    }
    engine::Log("END");
}

engine::Routine AfterEffectsAvatarManager::PlayToTheEnd(std::string_view trigger) {
    auto* animator = _avatars[_indexAvatar]->GetComponentBelow<engine::Animator>();
    const std::string clip(AvatarAnimationsTrigger::GetAnimationNameFromTrigger(trigger));
    animator->SetTrigger(trigger);
    // The animator may still show the previous clip after the trigger. Without this wait, the loop
    // below would end at once and the animation would be skipped.
    while (animator->clipName() != clip) {
        co_await engine::NextFrame();
    }
    while (animator->clipName() == clip) {
        co_await engine::NextFrame();
    }
}
