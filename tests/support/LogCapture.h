/*
 * Swaps the engine's log sink for one that collects lines, and puts the former one back at the
 * end.
 */
#pragma once

#include "engine/core/Log.h"

#include <string>
#include <utility>
#include <vector>

// Keeps what is logged while it lives, in place of printing it.
class LogCapture {
public:
    LogCapture()
        : _former(engine::SetLogSink(
              [this](engine::LogLevel, std::string_view text) { lines.emplace_back(text); })) {}
    ~LogCapture() { engine::SetLogSink(std::move(_former)); }
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    bool Has(std::string_view part) const {
        for (const std::string& line : lines) {
            if (line.find(part) != line.npos) return true;
        }
        return false;
    }

    // Declared before _former, so that it exists when the sink that fills it is installed.
    std::vector<std::string> lines;

private:
    engine::LogSink _former;
};
