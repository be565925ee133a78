#pragma once

#include <filesystem>

namespace engine {

// Lets FILE.copy take the place of a file that is gone: a cleaning tool or a repair of the disk may
// have taken it, and whoever wants to begin anew deletes both. True: it goes on as FILE, and there
// is no copy until one is made.
bool BringBack(const std::filesystem::path& file);

} // namespace engine
