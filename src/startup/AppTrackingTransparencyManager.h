#pragma once

#include "engine/core/Component.h"

#include <string>

// Leads from the scene that holds the managers of the process to the hub. Where a system wants the
// player's consent to tracking first, AppTrackingTransparencyPopUp asks for it here; this one
// doesn't.
class AppTrackingTransparencyManager : public engine::Component {
public:
    // Or to another scene, or to a single panel's file, for whoever works on it.
    static void SetNext(std::string scene) { _next = std::move(scene); }

protected:
    void OnStarted() override;

private:
    static inline std::string _next = "ZaredoZaded";
};
