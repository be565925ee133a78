#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "engine/core/Math.h"
#include "engine/ui/TextEntry.h"

#include <string>
#include <vector>

namespace engine {
class Button;
class RectTransform;
} // namespace engine

// The form for a new player's nick.
class UI_ChooseAvatarInputUsername : public Qelm_UI_AbstractElement {
public:
    static constexpr int MIN_NAME_LENGHT = 3;

    engine::Event<const std::string&> OnRegisterUser; // raised only with a nick that is long enough

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::INPUT_USER_NAME; }

    void ShowDuplicatedNick();

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnOpen() override;

private:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    void AnimationIn();
    static void PopUp(engine::Sequence& sequence, const Objects& objects, float at);

    void OnValueChanged();
    void OnSelect();
    void OnDeselect();
    void ProcessDonePressed(engine::KeyboardStatus newStatus);
    void OnBtnRegisterClicked();
    bool IsLongEnough() const;
    void MoveForm(float y);

    engine::Ref<engine::TextEntry> _inputField;
    engine::Ref<engine::Button> _btnRegister;
    engine::Ref<engine::SceneObject> _txtUsernameAlreadyExist, _txtUsernameConditions;
    engine::Ref<engine::RectTransform> _containerInputFields;

    // What moves when the form opens. The avatars stand in the world and rise from below.
    Objects _backgrounds, _fields, _avatars;
    std::vector<engine::Vec3> _avatarPlaces;
    engine::Tween _animation;
};
