/*
 * Sets up the shared message panel with one closing button and then shows it, centred. Nothing
 * further is triggered when the player closes it.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"

#include <string>

// Tells why something cannot be had.
inline void ShowStoreMessage(std::string text) {
    UI_MsgPanelManager::SetCloseTextButtonType(
        Qelm_Language::GetTextByKey("generic.label.ok"), std::move(text),
        UI_MsgPanelManager::AnchorPanel::MIDDLE_CENTER, true, {});
    UI_SystemManager::Instance().ShowMessage();
}
