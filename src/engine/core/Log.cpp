/*
 * Hands each message to the current sink, or prints it to standard error with a prefix for its
 * level.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace engine {

namespace {
std::mutex mutex;
LogSink currentSink;

void Write(LogLevel level, std::string_view text) {
    LogSink sink;
    {
        std::scoped_lock lock(mutex);
        // Copied under the lock but called after its release, so a sink may itself log or call
        // SetLogSink without a deadlock.
        sink = currentSink;
    }
    if (sink) return sink(level, text);
    // Indexed by LogLevel, so both must keep the same order.
    static constexpr const char* Prefix[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", Prefix[static_cast<int>(level)], static_cast<int>(text.size()),
                 text.data());
}
} // namespace

void Log(std::string_view text) {
    Write(LogLevel::Info, text);
}
void LogWarning(std::string_view text) {
    Write(LogLevel::Warning, text);
}
void LogError(std::string_view text) {
    Write(LogLevel::Error, text);
}

LogSink SetLogSink(LogSink sink) {
    std::scoped_lock lock(mutex);
    return std::exchange(currentSink, std::move(sink));
}

} // namespace engine
