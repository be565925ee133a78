/*
 * Keeps the engine's outline component switched on for the one object that is selected. Two events
 * of SelectedObjectManager drive it: a selection moves the outline over, and an unselection turns
 * it off. The outlined object is remembered in between, because the second event does not say
 * which object it means.
 */
#include "rooms/edit/ControlObjectOutline.h"

#include "engine/render/Outline.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectRoomController.h"

ENGINE_COMPONENT(ControlObjectOutline);

void ControlObjectOutline::Fields(engine::FieldList& f) {
    f("color", color);
}

void ControlObjectOutline::OnStarted() {
    SelectedObjectManager::OnObjectSelected += {this, &ControlObjectOutline::OnObjectSelected};
    SelectedObjectManager::OnObjectUnselected += {this, &ControlObjectOutline::OnObjectUnselected};
}

void ControlObjectOutline::OnObjectSelected(ObjectRoomController& object) {
    // Selecting the same object again skips this, so its outline is only refreshed.
    if (_objectSceneSelected != &object) OnObjectUnselected();
    _objectSceneSelected = &object;
    auto* outline = object.GetComponent<engine::Outline>();
    if (!outline) outline = &object.object().AddComponent<engine::Outline>();
    outline->color = color;
    outline->hangs = object.roomObjectData().objCat->IsWallObject();
    outline->SetEnabled(true);
}

void ControlObjectOutline::OnObjectUnselected() {
    if (!_objectSceneSelected) return;
    if (auto* outline = _objectSceneSelected->GetComponent<engine::Outline>()) {
        // The component stays on the object, and the next selection finds it again.
        outline->SetEnabled(false);
    }
    _objectSceneSelected = nullptr;
}
