/*
 * A tap asks the UI system for the workshop's catalog panel.
 */
#include "rooms/hud/UI_ButtonCraft.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"

ENGINE_COMPONENT(UI_ButtonCraft);

void UI_ButtonCraft::OnClick() {
    UI_SystemManager::Instance().Open(UI_ElementType::CATALOG_WORKSHOP);
}
