/*
 * Declares a notice panel and the data that fills it, handed over inside a std::any when the panel
 * opens.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Button;
class Label;
} // namespace engine

// Both flags start as false, so the close button and the title stay hidden unless the caller asks
// for them.
struct UI_AdminPanelData {
    std::string textMessage, textTitle, textBtnOk;
    bool showCloseBtn = false;
    bool showTitle = false;
};

// A notice with a title and one button: UI_SystemManager::ShowAdminPanel(UI_AdminPanelData{…}).
class UI_AdminPanel : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::ADMIN_PANEL; }
    // Expects exactly a UI_AdminPanelData, not a pointer to one.
    void OpenWithParameters(std::any parameters) override;

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::Button> _btnClose, _btnOk;
    engine::Ref<engine::Label> _txtTitle, _txtMessage, _txtOk;
    engine::Ref<engine::SceneObject> _popUp, _titleContainer;
    engine::Tween _grow;
};
