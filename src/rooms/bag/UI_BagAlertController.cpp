/*
 * Tints the drawer according to the alert that the room's build input raises during a drag; the
 * component subscribes once, when it starts.
 */
#include "rooms/bag/UI_BagAlertController.h"

#include "engine/ui/Groups.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_BagAlertController);

void UI_BagAlertController::Fields(engine::FieldList& f) {
    f("_imageBackgroungAlert", _imageBackgroungAlert);
}

void UI_BagAlertController::OnStarted() {
    const CurrentRoom* room = CurrentRoom::Instance();
    if (!room) return; // the panel is shown alone, without a room
    room->GetInputBuildManager()->OnBagAlert += {this, &UI_BagAlertController::OnBagAlert};
}

void UI_BagAlertController::OnBagAlert(BagAlert alert) {
    _imageBackgroungAlert->object().SetActive(alert != BagAlert::NORMAL);
    // NORMAL also gets 0.6, which has no visible effect because the image has just been switched
    // off.
    _imageBackgroungAlert->SetOpacity(alert == BagAlert::WHEN_REMOVE ? 0.9f : 0.6f);
}
