#pragma once

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "services/cloud/Cloud.h"

#include <string>

// Logs a line about the start-up, from launch to the hub, if such traces are on.
inline void TraceAuthFlow(const std::string& text) {
    if (!Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::AUTH_FLOW)) return;
    Qelm_DebugConsole::TraceLog(LOG_TYPE::AUTH_FLOW, text);
}

// Shortens a user id for the log. Never log all of it: it is the player's proof to the game server.
inline std::string ShortId(const std::string& userId) {
    return userId.substr(0, 4) + "...";
}

inline void TraceUser(const std::string& text, const services::User& user) {
    TraceAuthFlow(text + user.displayName + " UserId: " + ShortId(user.userId));
}
