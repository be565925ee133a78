/*
 * Shows a pop-up message with a text, a choice of buttons, an optional presenter picture and a
 * fade. The preparing functions fill one settings record, which Open then reads, so a caller
 * prepares first and opens afterwards. QuickOpen takes its text and buttons directly instead.
 * Answer closes the panel and hands the result to the stored callback. Whatever changes the text
 * or the buttons ends in UpdateAnchor, because the place of the pop-up depends on its size.
 */
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Shape.h"

#include <algorithm>

ENGINE_COMPONENT(UI_MsgPanelManager);

using engine::SceneObject;
using engine::Vec2;

namespace {

// The message that the next opening shows.
struct Settings {
    // NONE lasts until the first preparation; Open does nothing until then.
    UI_MsgPanelManager::POP_UP_TYPE popUpType = UI_MsgPanelManager::POP_UP_TYPE::NONE;
    UI_MsgPanelManager::AnchorPanel anchor = UI_MsgPanelManager::AnchorPanel::UPPER_LEFT;
    std::string textMsg;
    bool showFadePanel = false;
    bool showRawImage = false;
    bool isWarning = false;
    std::string textBtnAgree, textBtnDiscard, textBtnCloseCenter;
    UI_MsgPanelManager::ResultCallback callbackPopUpResult;
};
// Shared by all panels of this class and not reset by opening or closing, so another Open without
// a new preparation shows the same message.
Settings settings;

// Clears the picture and warning flags, so SetRawImageVisible and SetWarning have to come after
// the preparing function and before Open. The button texts and the callback are left to the
// caller, which sets those its type needs.
void Prepare(UI_MsgPanelManager::POP_UP_TYPE type, std::string msg,
             UI_MsgPanelManager::AnchorPanel anchor, bool showFadePanel) {
    settings.popUpType = type;
    settings.textMsg = std::move(msg);
    settings.anchor = anchor;
    settings.showFadePanel = showFadePanel;
    settings.showRawImage = false;
    settings.isWarning = false;
}

// An empty text keeps the label that the button already has, as for the close and next buttons,
// which are shown without a text.
void Show(engine::Button& button, std::string_view text = {}) {
    button.object().SetActive(true);
    if (text.empty()) return;
    if (auto* label = button.object().GetComponentBelow<engine::Label>(true)) label->SetText(text);
}

} // namespace

// --- Preparing ---

void UI_MsgPanelManager::SetDualButtonsType(std::string agree, std::string discard, std::string msg,
                                            AnchorPanel anchor, bool showFadePanel,
                                            ResultCallback callback) {
    Prepare(POP_UP_TYPE::DUAL_BUTTONS, std::move(msg), anchor, showFadePanel);
    settings.textBtnAgree = std::move(agree);
    settings.textBtnDiscard = std::move(discard);
    settings.callbackPopUpResult = std::move(callback);
}

void UI_MsgPanelManager::SetCloseButtonType(std::string msg, AnchorPanel anchor, bool showFadePanel,
                                            ResultCallback callback) {
    Prepare(POP_UP_TYPE::CLOSE_BUTTON, std::move(msg), anchor, showFadePanel);
    settings.callbackPopUpResult = std::move(callback);
}

void UI_MsgPanelManager::SetCloseTextButtonType(std::string button, std::string msg,
                                                AnchorPanel anchor, bool showFadePanel,
                                                ResultCallback callback) {
    Prepare(POP_UP_TYPE::CLOSE_BUTTON_TEXT, std::move(msg), anchor, showFadePanel);
    settings.textBtnCloseCenter = std::move(button);
    settings.callbackPopUpResult = std::move(callback);
}

// Takes showFadePanel before anchor, unlike the other preparing functions.
void UI_MsgPanelManager::SetNextButtonType(std::string msg, bool showFadePanel, AnchorPanel anchor,
                                           ResultCallback callback) {
    Prepare(POP_UP_TYPE::NEXT_BUTTON, std::move(msg), anchor, showFadePanel);
    settings.callbackPopUpResult = std::move(callback);
}

// No button is shown for this type, and the back key finds none to press, so the message stays
// until code calls Close.
void UI_MsgPanelManager::SetOnlyText(std::string msg, AnchorPanel anchor, bool showFadePanel) {
    Prepare(POP_UP_TYPE::ONLY_TEXT, std::move(msg), anchor, showFadePanel);
}

void UI_MsgPanelManager::SetRawImageVisible(bool visible) {
    settings.showRawImage = visible;
}

void UI_MsgPanelManager::SetWarning() {
    settings.isWarning = true;
}

// --- The panel ---

void UI_MsgPanelManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnClose", _btnClose)("_btnNext", _btnNext)("_btnAgree", _btnAgree);
    f("_btnDiscard", _btnDiscard)("_btnCloseCenter", _btnCloseCenter);
    f("_txtDescription", _txtDescription)("_popUp", _popUp)("_fadePanel", _fadePanel);
    f("_rawImage", _rawImage)("_buttons", _buttons)("_taskPopUpRect", _taskPopUpRect);
    f("_positionReferences", _positionReferences)("_useCameraPresenter", _useCameraPresenter);
}

void UI_MsgPanelManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    _btnClose->Clicked += {this, &UI_MsgPanelManager::Close};
    _btnAgree->Clicked += {this, &UI_MsgPanelManager::OnPressButtonAgree};
    _btnDiscard->Clicked += {this, &UI_MsgPanelManager::OnPressButtonDiscard};
    _btnCloseCenter->Clicked += {this, &UI_MsgPanelManager::OnPressButtonCenter};
    _btnNext->Clicked += {this, &UI_MsgPanelManager::OnPressButtonNext};
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_TOP);
}

void UI_MsgPanelManager::OnStarted() {
    if (!_useCameraPresenter) return;
    SceneObject* presenter = world().Find("PresenterAvatarCamera");
    _cameraPresenter = presenter ? presenter->GetComponent<engine::Camera>() : nullptr;
    if (!_cameraPresenter) return;
    if (auto* picture = _rawImage->GetComponentBelow<engine::CameraPicture>(true)) {
        picture->SetTexture(_cameraPresenter->ShowInPicture(320, 320));
    }
    // Until here SetStateCamera had no camera to act on. This switches the camera off unless an
    // open message wants the picture.
    SetStateCamera(isOpen() && settings.showRawImage);
}

void UI_MsgPanelManager::SetStateCamera(bool on) {
    if (_cameraPresenter) _cameraPresenter->SetEnabled(on);
}

// Applies the settings in a fixed order: the base class opens the panel, then come the text, the
// buttons and the presenter, and UpdateAnchor is last because it measures the result.
void UI_MsgPanelManager::Open() {
    if (settings.popUpType == POP_UP_TYPE::NONE) return;
    Qelm_UI_AbstractElement::Open();
    _txtDescription->SetText(settings.textMsg);
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    Grow(GetFinalSize());
    // The same five buttons serve all messages, so those of the previous one have to go before
    // this type's are shown.
    HideButtons();
    ShowPresenter(settings.showRawImage);
    _fadePanel->SetActive(settings.showFadePanel);
    switch (settings.popUpType) {
    case POP_UP_TYPE::CLOSE_BUTTON:
        Show(*_btnClose);
        break;
    case POP_UP_TYPE::DUAL_BUTTONS:
        Show(*_btnAgree, settings.textBtnAgree);
        // Set at each opening in both cases, since the button is reused and would otherwise keep
        // the style of an earlier warning.
        _btnAgree->GetComponent<engine::Shape>()->SetStyle(settings.isWarning ? "button"
                                                                              : "buttonConfirm");
        Show(*_btnDiscard, settings.textBtnDiscard);
        break;
    case POP_UP_TYPE::NEXT_BUTTON:
        Show(*_btnNext);
        break;
    case POP_UP_TYPE::CLOSE_BUTTON_TEXT:
        Show(*_btnCloseCenter, settings.textBtnCloseCenter);
        break;
    case POP_UP_TYPE::NONE:
    case POP_UP_TYPE::ONLY_TEXT:
        break;
    }
    UpdateAnchor();
}

// Opens without a preparation and ignores the prepared type and text. The picture flag still comes
// from the settings, and the fade panel stays as it was.
void UI_MsgPanelManager::QuickOpen(std::string_view text, bool showNext, bool showClose) {
    Qelm_UI_AbstractElement::Open();
    HideButtons();
    // Written to the settings because UpdateAnchor reads the anchor there, also when SetText or
    // HideNextButton calls it later.
    settings.anchor = AnchorPanel::UPPER_RIGHT;
    Grow(1);
    _txtDescription->SetText(text);
    if (showNext) Show(*_btnNext);
    if (showClose) Show(*_btnClose);
    ShowPresenter(settings.showRawImage);
    UpdateAnchor();
}

void UI_MsgPanelManager::Close() {
    Qelm_UI_AbstractElement::Close();
    // The presenter's camera need not render while its picture is hidden.
    SetStateCamera(false);
}

// Presses the visible button that closes the message, says no or goes on. If there is none, the
// player can't close the message.
bool UI_MsgPanelManager::OnAndroidBackButtonPressed() {
    // The agree button is left out, so the back key can't confirm anything: with two buttons,
    // _btnClose is inactive and _btnDiscard gets the click.
    for (engine::Button* button :
         {_btnClose.get(), _btnDiscard.get(), _btnCloseCenter.get(), _btnNext.get()}) {
        if (!button->object().isActive()) continue;
        button->Click();
        return true;
    }
    return false;
}

void UI_MsgPanelManager::Answer(BUTTON_RESULT result) {
    // Closes first, so that the callback can prepare and open the next message; closing afterwards
    // would shut that one.
    Close();
    const ResultCallback callback = settings.callbackPopUpResult; // a copy: the call may replace it
    callback(result);
}

void UI_MsgPanelManager::SetText(std::string_view text) {
    _txtDescription->SetText(text);
    // A new text can change the pop-up's height, and with it the place of its centre.
    UpdateAnchor();
}

void UI_MsgPanelManager::HideButtons() {
    for (engine::Button* button : {_btnClose.get(), _btnNext.get(), _btnAgree.get(),
                                   _btnDiscard.get(), _btnCloseCenter.get()}) {
        button->object().SetActive(false);
    }
}

void UI_MsgPanelManager::HideNextButton() {
    _btnNext->object().SetActive(false);
    UpdateAnchor();
}

void UI_MsgPanelManager::ShowPresenter(bool visible) {
    // Without a camera there is nothing to draw, so the picture stays hidden even if the message
    // asks for it.
    _rawImage->SetActive(visible && _cameraPresenter);
    SetStateCamera(visible);
}

void UI_MsgPanelManager::Grow(float size) {
    // A message can open while the last one is still growing; two tweens would then fight over the
    // scale.
    _grow.Kill();
    _grow = engine::PopUp(*_popUp, size);
}

// Depends on the screen's width divided by its height: 1024 by 768 gives 1.33, which lies between
// the limits 1.25 and 1.5 that go with the sizes 0.65 and 1.
float UI_MsgPanelManager::GetFinalSize() const {
    const Vec2 screen = world().System<engine::Screen>().size();
    return Qelm_Utils::Qelm_GetPercentageFrom2Ranges(1.25f, 1.5f, 0.65f, 1, screen.x / screen.y);
}

void UI_MsgPanelManager::UpdateAnchor() {
    // The anchor on the screen, and the direction from it to the pop-up's centre, in halves of the
    // pop-up's size.
    struct Place {
        Vec2 anchor, toMiddle;
    };
    // The anchor's numeric value picks the row here and the entry of _positionReferences, so the
    // enum, this table and the scene's list must keep the same order.
    static constexpr Place Places[] = {
        {{0, 1}, {1, -1}},   {{0.5f, 1}, {0, -1}},   {{1, 1}, {-1, -1}},
        {{0, 0.5f}, {1, 0}}, {{0.5f, 0.5f}, {0, 0}}, {{1, 0.5f}, {-1, 0}},
    };
    const auto index = static_cast<std::size_t>(settings.anchor);
    // Without a reference for this anchor, the pop-up stays where it is.
    if (index >= _positionReferences.size()) return;
    // Lays the pop-up out first: its text and its buttons give it its height.
    _buttons->SetActive(std::ranges::any_of(_buttons->children(), &SceneObject::activeSelf));
    if (auto* canvas = object().GetComponentInParents<engine::Canvas>()) canvas->Refresh();

    const bool isUpperCenter = settings.anchor == AnchorPanel::UPPER_CENTER;
    const float size = isUpperCenter ? 1 : GetFinalSize();
    const Place& place = Places[index];
    // Equal minimum and maximum anchors tie the pop-up to one point, so its size does not stretch
    // with its parent.
    _taskPopUpRect->SetAnchorMin(place.anchor);
    _taskPopUpRect->SetAnchorMax(place.anchor);
    // Moves the centre by half the scaled size, so that the pop-up's edge or corner meets the
    // reference. For the upper left, a pop-up of 400 by 200 at size 0.8 shifts by 160 to the right
    // and 80 down.
    _taskPopUpRect->SetAnchoredPosition(_positionReferences[index]->anchoredPosition() +
                                        place.toMiddle * size * _taskPopUpRect->Size() * 0.5f);
}
