/*
 * Fills in the task's title and icon and turns a tap into OnPressDown; while the click flag is off
 * the tap is swallowed, though the button itself stays interactable.
 */
#include "rooms/hud/UI_ButtonContextualTutorial.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_ButtonContextualTutorial);

void UI_ButtonContextualTutorial::Fields(engine::FieldList& f) {
    f("_txtTitleAction", _txtTitleAction)("_load2dObject", _load2dObject);
}

void UI_ButtonContextualTutorial::LoadTaskIcon(std::string_view taskName,
                                               std::string_view iconName) {
    _txtTitleAction->SetText(taskName);
    _load2dObject->Load(iconName);
}

void UI_ButtonContextualTutorial::OnClick() {
    if (_isClickActive) OnPressDown.Invoke();
}
