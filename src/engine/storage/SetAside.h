#pragma once

#include <filesystem>

namespace engine {

// Keeps a damaged file as FILE.unreadable, or under the next free name, in case somebody can mend
// it. FILE may then be overwritten. A database's write-ahead log is kept too. False: that failed.
bool SetAside(const std::filesystem::path& file);

} // namespace engine
