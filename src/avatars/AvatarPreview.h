#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/avatars/BodySkinData.h"

#include <string>

namespace engine {
class Animator;
class Camera;
class CameraPicture;
} // namespace engine
class AvatarCustomizationController;

// The player's figure on a screen: it breathes and now and then makes a gesture. It is gone when
// the preview closes, since it refers to what the player owns.
class AvatarPreview : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::AVATAR_PREVIEW; }

    // Takes the place of the figure that is there.
    AvatarCustomizationController& CreateAvatar(const std::optional<Skin>& skin);
    bool IsComplete() const; // all of the figure is to be seen

    // Gestures from now on, in place of those that were to come; the first one may be chosen.
    void CreateRandomAnimations(std::string firstAnimation, float delay);
    void DestroyRandomAnimations() { StopRoutine(_gestures); }

protected:
    void OnStarted() override;
    void OnClose() override;

private:
    engine::Routine MakeGestures(std::string gesture, float delay);

    // The figure stands in the world, where only the preview's camera sees it.
    engine::Ref<engine::SceneObject> _avatarContainer;
    engine::Ref<engine::Camera> _camera;
    engine::Ref<engine::CameraPicture> _picture;

    engine::Ref<AvatarCustomizationController> _myAvatar;
    engine::RoutineHandle _gestures;
};
