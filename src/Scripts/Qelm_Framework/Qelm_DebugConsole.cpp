/*
 * Builds rich-text lines for the engine's log; error lines also go, in a plain form, to one
 * optional crash-report function. A constant table gives trace categories their colour, prefix and
 * on/off flag, and both the enabled check and the trace look them up there.
 */
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

#include "engine/core/Log.h"

#include <string>

namespace {

struct Qelm_DebugLogItem {
    LOG_TYPE logType;
    std::string_view prefix;
    std::string_view color;
    bool active;
};

// A category without a row counts as disabled, and a trace of it is plain green without a prefix.
constexpr Qelm_DebugLogItem LogElements[] = {
    {LOG_TYPE::TRAMA_IN, "<<<<<", "green", false},
    {LOG_TYPE::TRAMA_OUT, ">>>>>", "yellow", false},
    {LOG_TYPE::TRAMA_IN_WITH_STATE, "<<<<<", "gray", false},
    {LOG_TYPE::IAP, "--", "yellow", true},
    {LOG_TYPE::ADVERTISING, "...", "blue", false},
    {LOG_TYPE::ANALYTICS, "", "blue", false},
    {LOG_TYPE::AUTH_FLOW, "", "green", false},
};

const Qelm_DebugLogItem* Find(LOG_TYPE logType) {
    for (const Qelm_DebugLogItem& item : LogElements) {
        if (item.logType == logType) return &item;
    }
    return nullptr;
}

std::string Join(std::initializer_list<std::string_view> parts) {
    std::string joined;
    for (std::string_view part : parts) {
        joined += part;
    }
    return joined;
}

Qelm_DebugConsole::CrashLog crashLog;

} // namespace

void Qelm_DebugConsole::ErrorLog(std::string_view className, std::string_view msg,
                                 std::string_view error) {
    engine::Log(Join(
        {"<color=red>Error: </color> className:", className, "\n msg:", msg, "\n error:", error}));
    // An empty std::function throws when called, so without a receiver the work ends here.
    if (!crashLog) return;
    crashLog(Join({"[AppLog] - className: ", className, ", msg: ", msg, ", error:", error}));
}

bool Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE logType) {
    if (const auto* item = Find(logType)) return item->active;
    ErrorLog("DebugConsole:isLogTypeEnable", "Invalid Log Type:" + engine::EnumName(logType));
    return false;
}

void Qelm_DebugConsole::TraceLog(LOG_TYPE logType, std::string_view text) {
    const auto* item = Find(logType);
    if (!item) return engine::Log(Join({"<color=green> Log: </color>", text}));
    engine::Log(Join({"<color=", item->color, "> ", item->prefix, ": </color>", text}));
}

// Replaces the earlier receiver; an empty function switches the forwarding off.
void Qelm_DebugConsole::SetCrashLog(CrashLog log) {
    crashLog = std::move(log);
}
