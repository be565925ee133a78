#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Button;
class Label;
class TextEntry;
enum class KeyboardStatus;
} // namespace engine

// The panel in which the player types a code for the temple, before the time is up.
class UI_TempleSecretCode : public Qelm_UI_AbstractElement {
public:
    engine::Event<const std::string&> OnEnterCodeToSend;
    engine::Event<> OnClosePanel; // raised only when the player closes the panel

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TEMPLE_SECRET_CODE; }

    void SendCode();
    void CloseAndExitTemple();
    void SetCounter(int seconds);
    void CleanCounter();

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void ProcessDonePressed(engine::KeyboardStatus status);
    void SetBusy(bool busy);

    engine::Ref<engine::TextEntry> _inputField;
    engine::Ref<engine::Button> _btnSendCode, _btnClose;
    engine::Ref<engine::Label> _txtBtnSendCode, _txtCounterDown;
    engine::Ref<engine::SceneObject> _loader, _counter;
    bool _isBusy = false;
};
