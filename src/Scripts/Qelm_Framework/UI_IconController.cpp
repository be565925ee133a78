/*
 * Passes a button's click on to UI_SystemManager, which opens, switches or closes the panel of the
 * type set in the scene. The action is looked up at the click, not when the component is created.
 */
#include "Scripts/Qelm_Framework/UI_IconController.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(UI_IconController);

void UI_IconController::Fields(engine::FieldList& f) {
    f("_elementType", _elementType)("action", _action);
}

void UI_IconController::OnCreated() {
    // Without a button on the same object nothing is subscribed.
    if (auto* button = GetComponent<engine::Button>()) {
        button->Clicked += {this, &UI_IconController::OnMouseDown};
    }
}

void UI_IconController::OnMouseDown() {
    UI_SystemManager& panels = UI_SystemManager::Instance();
    switch (_action) {
    case UI_IconAction::OPEN:
        panels.Open(_elementType);
        break;
    case UI_IconAction::SWITCH:
        panels.Switch(_elementType);
        break;
    case UI_IconAction::CLOSE:
        panels.Close(_elementType);
        break;
    }
}
