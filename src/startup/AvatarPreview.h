#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/avatars/BodySkinData.h"

namespace engine {
class Animator;
class Camera;
class CameraPicture;
} // namespace engine
class AvatarCustomizationController;

// The player's own figure on a screen: it breathes and now and then makes a gesture. It is gone
// when the preview closes, since it refers to what the player owns.
class AvatarPreview : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::AVATAR_PREVIEW; }

    // Takes the place of the figure that is there.
    void CreateAvatar(const std::optional<Skin>& skin);

protected:
    void OnStarted() override;
    void OnClose() override;

private:
    engine::Routine MakeGestures();

    // The figure stands in the world, where only the preview's camera sees it.
    engine::Ref<engine::SceneObject> _avatarContainer;
    engine::Ref<engine::Camera> _camera;
    engine::Ref<engine::CameraPicture> _picture;

    engine::Ref<AvatarCustomizationController> _myAvatar;
    engine::RoutineHandle _gestures;
};
