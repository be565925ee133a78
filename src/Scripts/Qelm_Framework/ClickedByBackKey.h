#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "engine/core/Component.h"

// Beside a button: the device's back key clicks it while it is to be seen. For close buttons.
class ClickedByBackKey : public engine::Component, public IAndroidBackButton {
public:
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
};
