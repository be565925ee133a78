/*
 * Lets the player type a code and hands it on through an event, without judging it. The send
 * button and the keyboard's Done key both lead to SendCode, which locks the panel while the answer
 * is awaited. The seconds of the counter are set from outside.
 */
#include "outside/UI_TempleSecretCode.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextEntry.h"

ENGINE_COMPONENT(UI_TempleSecretCode);

void UI_TempleSecretCode::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_inputField", _inputField)("_btnSendCode", _btnSendCode)("_btnClose", _btnClose);
    f("_txtBtnSendCode", _txtBtnSendCode)("_txtCounterDown", _txtCounterDown)("_loader", _loader);
    f("_counter", _counter);
}

void UI_TempleSecretCode::OnStarted() {
    _btnSendCode->Clicked += {this, &UI_TempleSecretCode::SendCode};
    _btnClose->Clicked += {this, &UI_TempleSecretCode::CloseAndExitTemple};
    _inputField->KeyboardChanged += {this, &UI_TempleSecretCode::ProcessDonePressed};
}

void UI_TempleSecretCode::OnOpen() {
    _inputField->SetPlaceholder(Qelm_Language::GetTextByKey("label.enterTheCode"));
    _inputField->SetText("");
    _txtBtnSendCode->SetText(Qelm_Language::GetTextByKey("label.send"));
    // Only opening the panel lifts the lock that SendCode has set; without this, the panel would
    // come back with its buttons hidden.
    SetBusy(false);
}

void UI_TempleSecretCode::SetBusy(bool busy) {
    _isBusy = busy;
    _btnSendCode->object().SetActive(!busy);
    _btnClose->object().SetActive(!busy);
    _loader->SetActive(busy);
    _inputField->SetInteractable(!busy);
}

void UI_TempleSecretCode::SendCode() {
    // Hiding the button doesn't stop the keyboard's Done key, so this check keeps a code from
    // being sent twice.
    if (_isBusy) return;
    SetBusy(true);
    OnEnterCodeToSend.Invoke(_inputField->text());
}

void UI_TempleSecretCode::ProcessDonePressed(engine::KeyboardStatus status) {
    // A Done that arrives once the panel is closed must not send anything.
    if (isOpen() && status == engine::KeyboardStatus::Done) SendCode();
}

void UI_TempleSecretCode::CloseAndExitTemple() {
    Close();
    OnClosePanel.Invoke();
}

void UI_TempleSecretCode::SetCounter(int seconds) {
    _txtCounterDown->SetText(std::to_string(seconds));
    _counter->SetActive(true);
}

void UI_TempleSecretCode::CleanCounter() {
    _txtCounterDown->SetText("");
    _counter->SetActive(false);
}
