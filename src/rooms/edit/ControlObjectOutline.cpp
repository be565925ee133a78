#include "rooms/edit/ControlObjectOutline.h"

#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectRoomController.h"

ENGINE_COMPONENT(ControlObjectOutline);

void ControlObjectOutline::OnStarted() {
    SelectedObjectManager::OnObjectSelected() += {this, &ControlObjectOutline::OnObjectSelected};
    SelectedObjectManager::OnObjectUnselected() +=
        {this, &ControlObjectOutline::OnObjectUnselected};
}

void ControlObjectOutline::OnObjectSelected(ObjectRoomController& object) {
    if (_objectSceneSelected != &object) SetOutline(_objectSceneSelected, false);
    _objectSceneSelected = &object;
    SetOutline(&object, true);
}

void ControlObjectOutline::OnObjectUnselected() {
    SetOutline(_objectSceneSelected, false);
    _objectSceneSelected = nullptr;
}

void ControlObjectOutline::SetOutline(ObjectRoomController*, bool) {}
