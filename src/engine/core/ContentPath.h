#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

// The path of a file in the content folder. The environment variable ZAREDO_CONTENT may name that
// folder; otherwise it is the nearest `content` in the program's folder or above.
std::filesystem::path ContentPath(std::string_view relative = {});

// The path of a file that the build makes from the content, such as an atlas: it is beside the
// program.
std::filesystem::path BuiltPath(std::string_view relative);

} // namespace engine
