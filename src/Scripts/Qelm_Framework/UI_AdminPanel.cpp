/*
 * Fills and shows a notice whose two buttons both close it. The base class takes the parameters
 * first, and the texts are then read back through objectParameters().
 */
#include "Scripts/Qelm_Framework/UI_AdminPanel.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_AdminPanel);

void UI_AdminPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnClose", _btnClose)("_btnOk", _btnOk)("_txtTitle", _txtTitle)("_txtMessage", _txtMessage);
    f("_txtOk", _txtOk)("_popUp", _popUp)("_titleContainer", _titleContainer);
}

void UI_AdminPanel::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    _btnClose->Clicked += {this, &UI_AdminPanel::Close};
    _btnOk->Clicked += {this, &UI_AdminPanel::Close};
}

void UI_AdminPanel::OpenWithParameters(std::any parameters) {
    Qelm_UI_AbstractElement::OpenWithParameters(std::move(parameters));
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    // Ends a growth that is still running, so that two tweens do not drive the same pop-up.
    _grow.Kill();
    _grow = engine::PopUp(*_popUp);

    const auto* data = std::any_cast<UI_AdminPanelData>(&objectParameters());
    // The cast gives null for any other type; the panel then stays open with the texts it had.
    if (!data) return;
    _btnClose->object().SetActive(data->showCloseBtn);
    _txtTitle->SetText(data->textTitle);
    _txtMessage->SetText(data->textMessage);
    _txtOk->SetText(data->textBtnOk);
    _titleContainer->SetActive(data->showTitle);
}
