/*
 * Subscribes the panel to the back key in the top layer, after the base class's own creation step.
 */
#include "Scripts/Qelm_Framework/UI_BlockerPanel.h"

#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"

ENGINE_COMPONENT(UI_BlockerPanel);

void UI_BlockerPanel::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_TOP);
}
