/*
 * Shows a newly built figure to the preview's camera and triggers gestures on it at random
 * intervals. CreateAvatar first clears away the previous figure and its routine through OnClose. A
 * single handle holds the gesture routine, so starting new gestures stops the old ones.
 */
#include "avatars/AvatarPreview.h"

#include "avatars/AvatarSkeletonFactory.h"
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/render/Camera.h"

ENGINE_COMPONENT(AvatarPreview);

void AvatarPreview::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_avatarContainer", _avatarContainer)("_camera", _camera);
}

void AvatarPreview::OnStarted() {
    _camera->subject = _avatarContainer;
}

AvatarCustomizationController& AvatarPreview::CreateAvatar(const std::optional<Skin>& skin) {
    OnClose();
    _myAvatar = &AvatarSkeletonFactory::Instance().GetSkeleton();
    _myAvatar->ApplySkin(skin);
    _myAvatar->object().SetParent(_avatarContainer);
    // RandomIndex(3) gives 0 to 2, so the first gesture comes after 5, 6 or 7 seconds.
    CreateRandomAnimations("", float(5 + engine::RandomIndex(3)));
    return *_myAvatar;
}

bool AvatarPreview::IsComplete() const {
    return _myAvatar && _myAvatar->IsAvatarFullLoaded();
}

void AvatarPreview::CreateRandomAnimations(std::string firstAnimation, float delay) {
    DestroyRandomAnimations();
    _gestures = StartRoutine(MakeGestures(std::move(firstAnimation), delay));
}

engine::Routine AvatarPreview::MakeGestures(std::string gesture, float delay) {
    static constexpr const char* Gestures[] = {"Clap",  "Talk",       "Wave",
                                               "Laugh", "PlayGuitar", "Jump"};
    co_await engine::Seconds(delay);
    while (_myAvatar) {
        if (gesture.empty()) gesture = Gestures[engine::RandomIndex(std::size(Gestures))];
        // Body and head have separate animators and either may be missing; both get the same
        // trigger to stay in step.
        for (auto* animator :
             {_myAvatar->GetComponent<engine::Animator>(), _myAvatar->GetHeadAnimator()}) {
            if (animator) animator->SetTrigger(gesture);
        }
        // Cleared so that a requested first gesture plays once; after that each round draws its
        // own.
        gesture.clear();
        co_await engine::Seconds(float(10 + engine::RandomIndex(5)));
    }
}

void AvatarPreview::OnClose() {
    DestroyRandomAnimations();
    if (_myAvatar) _myAvatar->object().DestroyNow();
}
