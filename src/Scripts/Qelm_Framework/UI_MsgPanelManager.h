#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>
#include <vector>

namespace engine {
class Button;
class Camera;
class Label;
class RectTransform;
} // namespace engine

// The one dialog through which the game tells the player something. Prepare it, then show it:
//
//     UI_MsgPanelManager::SetCloseTextButtonType(ok, text, AnchorPanel::MIDDLE_CENTER, true, {});
//     UI_SystemManager::Instance().ShowMessage();
//
// A button closes it and calls the callback, which may prepare and show the next message; the X and
// Close() only close it. What was prepared stays for the next showing.
class UI_MsgPanelManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    enum class POP_UP_TYPE {
        NONE, // the pop-up doesn't open
        CLOSE_BUTTON,
        DUAL_BUTTONS,
        NEXT_BUTTON,
        CLOSE_BUTTON_TEXT,
        ONLY_TEXT
    };
    enum class AnchorPanel {
        UPPER_LEFT,
        UPPER_CENTER,
        UPPER_RIGHT,
        MIDDLE_LEFT,
        MIDDLE_CENTER,
        MIDDLE_RIGHT
    };
    enum class BUTTON_RESULT { AGREE, DISCARD, CLOSE_TEXT, CLOSE, NEXT };
    using ResultCallback = engine::Callback<void(BUTTON_RESULT)>;

    // `showFadePanel` dims what lies behind. Only SetOnlyText keeps the callback of an earlier
    // call.
    static void SetDualButtonsType(std::string agree, std::string discard, std::string msg,
                                   AnchorPanel anchor, bool showFadePanel, ResultCallback callback);
    static void SetCloseButtonType(std::string msg, AnchorPanel anchor, bool showFadePanel,
                                   ResultCallback callback);
    static void SetCloseTextButtonType(std::string button, std::string msg, AnchorPanel anchor,
                                       bool showFadePanel, ResultCallback callback);
    static void SetNextButtonType(std::string msg, bool showFadePanel, AnchorPanel anchor,
                                  ResultCallback callback);
    static void SetOnlyText(std::string msg, AnchorPanel anchor, bool showFadePanel);

    // Shows the presenter beside the message: what the scene's "PresenterAvatarCamera" sees. Every
    // call above resets this.
    static void SetRawImageVisible(bool visible);
    // Makes the Agree button red, for what can't be undone. Reset in the same way.
    static void SetWarning();

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::MSG_PANEL; }
    bool CameByItself() const override { return true; }
    void Open() override;
    void Close() override;
    bool OnAndroidBackButtonPressed() override;

    // For tutorials: opens without a sound, with this text instead of the prepared one.
    void QuickOpen(std::string_view text, bool showNext, bool showClose);
    void SetText(std::string_view text);
    void HideNextButton();
    engine::Button* GetBtnAgree() const { return _btnAgree; }

    // The factor that lets the pop-up fit screens that are less wide than 3:2.
    float GetFinalSize() const;

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void Answer(BUTTON_RESULT result);
    void OnPressButtonAgree() { Answer(BUTTON_RESULT::AGREE); }
    void OnPressButtonDiscard() { Answer(BUTTON_RESULT::DISCARD); }
    void OnPressButtonCenter() { Answer(BUTTON_RESULT::CLOSE_TEXT); }
    void OnPressButtonNext() { Answer(BUTTON_RESULT::NEXT); }

    void HideButtons();
    void Grow(float size);
    void UpdateAnchor(); // call it again after the pop-up's size has changed
    void ShowPresenter(bool visible);
    void SetStateCamera(bool on);

    engine::Ref<engine::Button> _btnClose, _btnNext, _btnAgree, _btnDiscard, _btnCloseCenter;
    engine::Ref<engine::Label> _txtDescription;
    engine::Ref<engine::SceneObject> _popUp, _fadePanel, _rawImage, _buttons;
    engine::Ref<engine::RectTransform> _taskPopUpRect; // gets the position; _popUp gets the scale
    std::vector<engine::Ref<engine::RectTransform>> _positionReferences; // by AnchorPanel
    bool _useCameraPresenter = false;
    engine::Ref<engine::Camera> _cameraPresenter;
    engine::Tween _grow;
};
