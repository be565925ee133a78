/*
 * Highlights the icon that leads to the hub and points at it after a tenth of a second, unless the
 * player has already reached his destination.
 */
#include "guides/TutorialMissionGoStepLeaveRoom.h"

#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "rooms/scene/UI_RoomReferences.h"

void TutorialMissionGoStepLeaveRoom::OnStart() {
    engine::CallLater(*this, 0.1f, {this, &TutorialMissionGoStepLeaveRoom::Point});
}

void TutorialMissionGoStepLeaveRoom::Point() {
    // With a null _isThere the icon is always shown.
    if (_isThere && _isThere()) return Complete();
    UI_RoomReferences& ui = references();
    ui.iconZaredoZaded->SetInteractable(true);
    ui.ActivateEffectZaredoZadedIcon();
    AtEnd([ui = engine::Ref(&ui)] {
        if (ui) ui->DeactivateEffectZaredoZadedIcon();
    });
    PointAt(ui.iconZaredoZaded);
}
