/*
 * Deactivates its object if UI_SystemManager has no element of type `panel`, at the start and
 * whenever it is enabled later.
 */
#include "rooms/hud/OnlyWithPanel.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"

ENGINE_COMPONENT(OnlyWithPanel);

void OnlyWithPanel::OnStarted() {
    _hasStarted = true;
    HideWithoutPanel();
}

void OnlyWithPanel::OnEnabled() {
    if (_hasStarted) HideWithoutPanel();
}

void OnlyWithPanel::HideWithoutPanel() {
    if (!UI_SystemManager::Instance().GetElementByElementType(panel)) object().SetActive(false);
}
