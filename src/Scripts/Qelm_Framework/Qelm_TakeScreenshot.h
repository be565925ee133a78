#pragma once

#include "engine/core/Component.h"

#include <string>

// Saves what its camera sees, on a transparent ground: how developers make pictures for the game.
class Qelm_TakeScreenshot : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void TakeScreenshot(); // two frames from now, for what has just been set up

private:
    engine::Routine Capture();

    std::string _folder;                // as for Qelm_CameraSnapshot::SavePNG
    std::string _prefix = "Screenshot"; // a running number follows
};
