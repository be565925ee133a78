#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

// Where a file of the content folder is. The folder is the nearest `content` at or above the
// program's own place, or what the environment variable ZAREDO_CONTENT names.
std::filesystem::path ContentPath(std::string_view relative = {});

} // namespace engine
