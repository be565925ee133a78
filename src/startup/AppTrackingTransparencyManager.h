#pragma once

#include "engine/core/Component.h"

#include <string>

// Starts last in the start scene, after the process-wide managers, and loads the hub. On systems
// that require the player's consent to tracking, AppTrackingTransparencyPopUp would ask for it
// here; this system doesn't require it.
class AppTrackingTransparencyManager : public engine::Component {
public:
    // What to load instead of the hub: another scene, or a single panel's file to work on.
    static void SetNext(std::string scene) { _next = std::move(scene); }

protected:
    void OnStarted() override;

private:
    static inline std::string _next = "ZaredoZaded";
};
