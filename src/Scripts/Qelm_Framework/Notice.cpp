/*
 * Shows a text with an OK button in a centred message panel, which is set up first and then shown.
 */
#include "Scripts/Qelm_Framework/Notice.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"

void Notice(std::string text) {
    UI_MsgPanelManager::SetCloseTextButtonType(
        Qelm_Language::GetTextByKey("generic.label.ok"), std::move(text),
        UI_MsgPanelManager::AnchorPanel::MIDDLE_CENTER, true, {});
    UI_SystemManager::Instance().ShowMessage();
}
