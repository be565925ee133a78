#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

// Where a file of the content folder is. The folder is the nearest `content` at or above the
// program's own place, or what the environment variable ZAREDO_CONTENT names.
std::filesystem::path ContentPath(std::string_view relative = {});

// Where the build has put what it makes of the content (atlases): beside the program.
std::filesystem::path BuiltPath(std::string_view relative);

} // namespace engine
