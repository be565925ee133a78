#pragma once

#include "engine/core/Enum.h"

#include <functional>
#include <string_view>

NAMED_ENUM(LOG_TYPE, TRAMA_IN, TRAMA_OUT, TRAMA_IN_WITH_STATE, IAP, ADVERTISING, ANALYTICS,
           AUTH_FLOW);

// The game's log: an error line for every failure, and traces by category. TraceLog doesn't check
// whether its category is enabled: ask isLogTypeEnable first.
class Qelm_DebugConsole {
public:
    // `className` names the class and the method: "SmartfoxManager:AddItemsToBag".
    static void ErrorLog(std::string_view className, std::string_view msg = {},
                         std::string_view error = {});

    static bool isLogTypeEnable(LOG_TYPE logType);
    static void TraceLog(LOG_TYPE logType, std::string_view text);

    // A function that receives every error line, to attach it to crash reports.
    using CrashLog = std::function<void(std::string_view line)>;
    static void SetCrashLog(CrashLog crashLog);
};
