#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

// Asks for consent to tracking, on systems that want it.
class AppTrackingTransparencyPopUp : public Qelm_UI_AbstractElement {
public:
    UI_ElementType elementType() const override {
        return UI_ElementType::APP_TRACKING_TRANSPARENCY;
    }
    void RequestAuthorizationTracking() {}
};
