#pragma once

#include "engine/core/Component.h"

#include <string>

// Saves what its camera sees, on a transparent background. Developers make pictures with it.
class Qelm_TakeScreenshot : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void TakeScreenshot(); // takes it two frames later, when recent changes are visible

private:
    engine::Routine Capture();

    std::string _folder;                // empty: the default of Qelm_CameraSnapshot::SavePNG
    std::string _prefix = "Screenshot"; // a running number follows
};
