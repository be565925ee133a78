#include "rooms/bag/UI_BagTabController.h"

ENGINE_COMPONENT(UI_BagTabController);

void UI_BagTabController::Fields(engine::FieldList& f) {
    f("_bgNormal", _bgNormal)("_bgSelected", _bgSelected);
}

void UI_BagTabController::Show(bool selected) {
    _bgNormal->SetActive(!selected);
    _bgSelected->SetActive(selected);
}
