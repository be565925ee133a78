#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/avatars/BodySkinData.h"

#include <string>

namespace engine {
class Animator;
class Camera;
} // namespace engine
class AvatarCustomizationController;

// The player's figure on a screen: it breathes and now and then makes a gesture. It is destroyed
// when the preview closes, since it refers to catalogs that a new sign-in replaces.
class AvatarPreview : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::AVATAR_PREVIEW; }

    // Replaces the figure that is shown.
    AvatarCustomizationController& CreateAvatar(const std::optional<Skin>& skin);
    bool IsComplete() const; // no part of the figure is still loading

    // Restarts the random gestures. The first one comes after `delay` seconds; it is
    // `firstAnimation`, unless that is empty.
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

    engine::Ref<AvatarCustomizationController> _myAvatar;
    engine::RoutineHandle _gestures;
};
