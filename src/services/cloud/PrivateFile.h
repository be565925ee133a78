#pragma once

#include <filesystem>
#include <string_view>
#include <system_error>

namespace services {

// Replaces a file that only this user may read. A crash leaves the old one whole; what goes wrong
// is logged.
std::error_code WritePrivateFile(const std::filesystem::path& file, std::string_view text);

} // namespace services
