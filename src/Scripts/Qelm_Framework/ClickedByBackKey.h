#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

// For close buttons: while the button on this object is visible, the device's back key clicks it.
class ClickedByBackKey : public engine::Component, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override { f("isOnTop", _isOnTop); }
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;

private:
    bool _isOnTop = false; // true: asked before the screens that its panel covers
};
