#pragma once

#include "engine/render/Device.h"

// The graphics context of the whole test process: made when first asked for, and kept to the end,
// since the driver leaves traces when it is unloaded earlier.
inline engine::Device& TestDevice() {
    static auto* device = new engine::Device({.title = "tests", .window = false});
    return *device;
}
