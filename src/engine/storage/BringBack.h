#pragma once

#include <filesystem>

namespace engine {

// If FILE is missing, renames FILE.copy to FILE. A cleaning tool or a disk repair may have removed
// it; players who want to begin anew delete both. True: FILE is back, and a new copy is needed.
bool BringBack(const std::filesystem::path& file);

} // namespace engine
