/*
 * Shows a figure through its own camera, which draws into a picture on the screen. CreateAvatar
 * puts a figure into the container and starts its gestures; OnClose ends both. CreateAvatar calls
 * OnClose first, so one figure at most is there.
 */
#include "startup/AvatarPreview.h"

#include "avatars/AvatarSkeletonFactory.h"
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/render/Camera.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(AvatarPreview);

void AvatarPreview::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_avatarContainer", _avatarContainer)("_camera", _camera)("_picture", _picture);
}

void AvatarPreview::OnStarted() {
    _camera->subject = _avatarContainer;
    // Drawn larger than it is shown: that smooths its edges.
    const auto size = 2.0f * _picture->GetComponent<engine::RectTransform>()->ScreenRect().Size();
    // A picture shown at 300 by 400 is drawn at 600 by 800.
    _picture->SetTexture(_camera->ShowInPicture(int(size.x), int(size.y)));
}

void AvatarPreview::CreateAvatar(const std::optional<Skin>& skin) {
    OnClose();
    _myAvatar = &AvatarSkeletonFactory::Instance().GetSkeleton();
    _myAvatar->ApplySkin(skin);
    _myAvatar->object().SetParent(_avatarContainer);
    _gestures = StartRoutine(MakeGestures());
}

engine::Routine AvatarPreview::MakeGestures() {
    static constexpr const char* Gestures[] = {"Clap",  "Talk",       "Wave",
                                               "Laugh", "PlayGuitar", "Jump"};
    // RandomIndex(3) gives 0 to 2, so the first gesture comes after 5, 6 or 7 seconds; later
    // pauses last 10 to 14.
    co_await engine::Seconds(float(5 + engine::RandomIndex(3)));
    while (_myAvatar) {
        const char* gesture = Gestures[engine::RandomIndex(std::size(Gestures))];
        // Body and head have separate animators and get the same trigger, so that they move
        // together. Either may be missing.
        for (auto* animator :
             {_myAvatar->GetComponent<engine::Animator>(), _myAvatar->GetHeadAnimator()}) {
            if (animator) animator->SetTrigger(gesture);
        }
        co_await engine::Seconds(float(10 + engine::RandomIndex(5)));
    }
}

void AvatarPreview::OnClose() {
    StopRoutine(_gestures);
    // There is no figure yet when the first CreateAvatar calls this.
    if (_myAvatar) _myAvatar->object().DestroyNow();
}
