/*
 * Appends analytics events to one open stream that the whole process shares; Open must come before
 * the first Write that is to be kept.
 */
#include "services/analytics/EventFile.h"

#include "services/cloud/PrivateFile.h"

#include <nlohmann/json.hpp>

#include <fstream>

namespace services {

static std::ofstream& File() {
    static std::ofstream file;
    return file;
}

void EventFile::Open(std::filesystem::path file) {
    constexpr std::uintmax_t Large = 1024 * 1024;
    std::error_code error;
    const auto size = std::filesystem::file_size(file, error);
    // A missing file gives an error too and is created here; one above 1 MiB is emptied.
    if (error || size > Large) WritePrivateFile(file, "");
    File() = std::ofstream(file, std::ios::app);
}

void EventFile::Write(std::string_view service, std::string_view event,
                      const EventParameters& parameters) {
    using nlohmann::ordered_json;
    if (!File().is_open()) return;
    ordered_json line{{"service", service}, {"event", event}};
    for (const auto& [key, value] : parameters) {
        std::visit([&, &name = key](const auto& each) { line[name] = each; }, value);
    }
    // Text that isn't valid UTF-8 is replaced, where dump would otherwise throw. The flush keeps
    // finished lines if the process crashes.
    File() << line.dump(-1, ' ', false, ordered_json::error_handler_t::replace) << std::endl;
}

} // namespace services
