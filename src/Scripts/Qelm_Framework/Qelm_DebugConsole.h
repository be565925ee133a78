#pragma once

#include "engine/core/Enum.h"

#include <functional>
#include <string_view>

NAMED_ENUM(LOG_TYPE, TRAMA_IN, TRAMA_OUT, TRAMA_IN_WITH_STATE, IAP, ADVERTISING, ANALYTICS,
           AUTH_FLOW);

// The one log: an error line for every failure, and traces by category that are written only where
// the caller has asked isLogTypeEnable first.
class Qelm_DebugConsole {
public:
    // `className` names the class and the method: "SmartfoxManager:AddItemsToBag".
    static void ErrorLog(std::string_view className, std::string_view msg = {},
                         std::string_view error = {});

    static bool isLogTypeEnable(LOG_TYPE logType);
    static void TraceLog(LOG_TYPE logType, std::string_view text);

    // Where error lines go besides the engine's log: what is attached to crash reports.
    using CrashLog = std::function<void(std::string_view line)>;
    static void SetCrashLog(CrashLog crashLog);
};
