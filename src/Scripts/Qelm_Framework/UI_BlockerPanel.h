#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

// Keeps all touches and the back key from the scene while it is open. It is invisible.
class UI_BlockerPanel : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BLOCKER_PANEL; }
    bool OnAndroidBackButtonPressed() override { return isOpen(); }

protected:
    void OnCreated() override;
};
