#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

// Beside a button: the device's back key clicks it while it is to be seen. For close buttons.
class ClickedByBackKey : public engine::Component, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override { f("isOnTop", _isOnTop); }
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;

private:
    bool _isOnTop = false; // it goes first: its panel covers all others
};
