#pragma once

#include <filesystem>
#include <string_view>

namespace services {

// Replaces a file that only this user may read. A crash leaves the old one whole; what goes wrong
// is logged.
void WritePrivateFile(const std::filesystem::path& file, std::string_view text);

} // namespace services
