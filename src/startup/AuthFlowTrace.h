#pragma once

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "services/cloud/Cloud.h"

#include <string>

// A line about the way from launch to the hub, when such traces are on.
inline void TraceAuthFlow(const std::string& text) {
    if (!Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::AUTH_FLOW)) return;
    Qelm_DebugConsole::TraceLog(LOG_TYPE::AUTH_FLOW, text);
}

// The id is what the player proves himself with: its first letters tell users apart.
inline std::string ShortId(const std::string& userId) {
    return userId.substr(0, 4) + "...";
}

inline void TraceUser(const std::string& text, const services::User& user) {
    TraceAuthFlow(text + user.displayName + " UserId: " + ShortId(user.userId));
}
