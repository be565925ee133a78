#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// One line (or a few) to the engine's log: standard error, unless a sink has been set.
void Log(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

using LogSink = std::function<void(LogLevel, std::string_view)>;

// Replaces where the log goes and returns the former sink. Empty: standard error.
LogSink SetLogSink(LogSink sink);

} // namespace engine
