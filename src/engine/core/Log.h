#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Writes a line (or a few) to the engine's log: standard error, unless a sink has been set.
void Log(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

using LogSink = std::function<void(LogLevel, std::string_view)>;

// Sends the log to `sink`, or to standard error if it is empty. Returns the former sink.
LogSink SetLogSink(LogSink sink);

} // namespace engine
