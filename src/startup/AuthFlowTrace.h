#pragma once

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

#include <string>

// A line about the way from launch to the hub, when such traces are on.
inline void TraceAuthFlow(const std::string& text) {
    if (!Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::AUTH_FLOW)) return;
    Qelm_DebugConsole::TraceLog(LOG_TYPE::AUTH_FLOW, text);
}
