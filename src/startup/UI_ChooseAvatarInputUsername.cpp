/*
 * Lets a new player type a nick and hands it on through OnRegisterUser once it is long enough.
 * Each change of the text runs OnValueChanged, which sets the hints and the button, while
 * selecting and deselecting the field moves the form up and down. Whoever handles the event
 * reports a nick that is taken by calling ShowDuplicatedNick. Opening plays an entrance that
 * starts from the avatar places recorded in OnCreated.
 */
#include "startup/UI_ChooseAvatarInputUsername.h"

#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "startup/ScreenTools.h"

#include <algorithm>

ENGINE_COMPONENT(UI_ChooseAvatarInputUsername);

using engine::Ease;
using engine::RectTransform;
using engine::Vec3;

namespace {

// The form's vertical position, at rest and above the device's keyboard.
constexpr float RestY = 73, TypingY = 263;

constexpr Vec3 OutOfSight{0, -2.5f, 0}; // relative to an avatar's position

} // namespace

void UI_ChooseAvatarInputUsername::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_inputField", _inputField)("_btnRegister", _btnRegister);
    f("_txtUsernameAlreadyExist", _txtUsernameAlreadyExist);
    f("_txtUsernameConditions", _txtUsernameConditions);
    f("_containerInputFields", _containerInputFields);
    f("_backgrounds", _backgrounds)("_fields", _fields)("_avatars", _avatars);
}

void UI_ChooseAvatarInputUsername::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    // The places have to be read before the first AnimationIn, which moves the avatars down. Read
    // later, they could be the shifted positions.
    for (const auto& avatar : _avatars) {
        _avatarPlaces.push_back(avatar->localPosition());
    }
}

void UI_ChooseAvatarInputUsername::OnStarted() {
    using Self = UI_ChooseAvatarInputUsername;
    _inputField->ValueChanged += {this, &Self::OnValueChanged};
    _inputField->Selected += {this, &Self::OnSelect};
    _inputField->Deselected += {this, &Self::OnDeselect};
    _inputField->KeyboardChanged += {this, &Self::ProcessDonePressed};
    _btnRegister->Clicked += {this, &Self::OnBtnRegisterClicked};
}

void UI_ChooseAvatarInputUsername::OnOpen() {
    _inputField->SetPlaceholder(Text("generic.label.enterYourNick"));
    // Brings hints and button in line with the text that the field holds at opening, and hides an
    // old message about a taken nick.
    OnValueChanged();
    AnimationIn();
    // A movement still running from before would carry the form away from the rest position set
    // below.
    engine::KillTweens(*_containerInputFields);
    _containerInputFields->SetAnchoredPosition({0, RestY});
}

// --- Movements ---

void UI_ChooseAvatarInputUsername::AnimationIn() {
    // Start times in seconds, used in turn: the fifth avatar, index 4, starts at 0.3 again. The
    // latest start is 0.6, so with 0.5 seconds of movement the entrance ends at 1.1.
    static constexpr float AvatarsAt[] = {0.3f, 0.5f, 0.6f, 0.4f};
    // An entrance that is still running would move the same objects as the new one.
    _animation.Kill();
    engine::Sequence sequence;
    PopUp(sequence, _backgrounds, 0);
    PopUp(sequence, _fields, 0.3f);
    for (std::size_t i = 0; i < _avatars.size(); ++i) {
        _avatars[i]->SetLocalPosition(_avatarPlaces[i] + OutOfSight);
        sequence.Insert(
            AvatarsAt[i % std::size(AvatarsAt)],
            engine::MoveTo(*_avatars[i], _avatarPlaces[i], 0.5f).SetEase(Ease::OutBack));
    }
    _animation = sequence;
}

void UI_ChooseAvatarInputUsername::PopUp(engine::Sequence& sequence, const Objects& objects,
                                         float at) {
    for (const auto& object : objects) {
        // The scale is set to zero right away, not by the sequence, so objects with a later start
        // stay invisible until their turn.
        object->SetLocalScale(Vec3(0));
        sequence.Insert(at, engine::ScaleTo(*object, Vec3(1), 0.5f).SetEase(Ease::OutBack));
    }
}

void UI_ChooseAvatarInputUsername::MoveForm(float y) {
    RectTransform& form = *_containerInputFields;
    engine::KillTweens(form);
    // The movement starts from the form's present height, so a change of focus halfway turns it
    // round without a jump.
    engine::TweenValue(
        form, [&form] { return form.anchoredPosition().y; },
        [&form](float height) {
            form.SetAnchoredPosition({0, height});
        },
        y, 0.5f)
        .SetEase(Ease::OutExpo);
}

void UI_ChooseAvatarInputUsername::OnSelect() {
    MoveForm(TypingY);
}

void UI_ChooseAvatarInputUsername::OnDeselect() {
    MoveForm(RestY);
}

// --- The nick ---

bool UI_ChooseAvatarInputUsername::IsLongEnough() const {
    // Counts characters, not bytes: in UTF-8 the bytes after a character's first have the form
    // 10xxxxxx and are skipped. "né" takes three bytes but counts as two characters, so it is too
    // short.
    const auto startsCharacter = [](unsigned char byte) { return (byte & 0xC0) != 0x80; };
    return std::ranges::count_if(_inputField->text(), startsCharacter) >= MIN_NAME_LENGHT;
}

void UI_ChooseAvatarInputUsername::OnValueChanged() {
    _txtUsernameAlreadyExist->SetActive(false);
    _txtUsernameConditions->SetActive(!IsLongEnough());
    _btnRegister->SetInteractable(IsLongEnough());
}

void UI_ChooseAvatarInputUsername::ProcessDonePressed(engine::KeyboardStatus newStatus) {
    // Goes through the button, so that the keyboard's key and a tap share one handler.
    if (newStatus == engine::KeyboardStatus::Done) _btnRegister->Click();
}

void UI_ChooseAvatarInputUsername::OnBtnRegisterClicked() {
    // Checked here too, so the promise made for OnRegisterUser doesn't depend on the button's
    // state.
    if (!IsLongEnough()) return;
    _txtUsernameAlreadyExist->SetActive(false);
    PlayClick();
    OnRegisterUser.Invoke(_inputField->text());
}

void UI_ChooseAvatarInputUsername::ShowDuplicatedNick() {
    // The taken nick has passed the length check, so this message replaces the other hint. The
    // next change of the text hides it again.
    _txtUsernameConditions->SetActive(false);
    _txtUsernameAlreadyExist->SetActive(true);
}
