/*
 * Registers with the back button manager on start, on the top layer or layer 0, and answers the
 * key by clicking this object's button; while inactive it declines, leaving the key to others.
 */
#include "Scripts/Qelm_Framework/ClickedByBackKey.h"

#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(ClickedByBackKey);

void ClickedByBackKey::OnStarted() {
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, _isOnTop ? BackKey::LAYER_TOP : BackKey::LAYER_0);
}

bool ClickedByBackKey::OnAndroidBackButtonPressed() {
    if (!object().isActive()) return false;
    GetComponent<engine::Button>()->Click();
    return true;
}
