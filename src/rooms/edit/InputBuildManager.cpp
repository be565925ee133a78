#include "rooms/edit/InputBuildManager.h"

#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(InputBuildManager);

void InputBuildManager::Fields(engine::FieldList& f) {
    f.Optional("removeObjectZone", removeObjectZone).Optional("clickImage", clickImage);
}

void InputBuildManager::SetEnable(bool enable) {
    flagBuildMode = enable;
}

void InputBuildManager::StartDraggingBagObject(const ObjectBagItem&, float) {}
void InputBuildManager::ResetIfDraggingToDefault() {}
bool InputBuildManager::IsInAlertZone() const {
    return false;
}
void InputBuildManager::ReceiveTrama(const Qelm_AbstractIncomingTrama&) {}
void InputBuildManager::OnStarted() {}
void InputBuildManager::OnUpdate() {}
