#pragma once

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

// Logs a line about purchases, adverts or analytics, if such traces are on.
inline void Trace(LOG_TYPE logType, std::string_view text) {
    if (Qelm_DebugConsole::isLogTypeEnable(logType)) Qelm_DebugConsole::TraceLog(logType, text);
}
