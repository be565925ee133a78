#pragma once

#include <filesystem>

namespace engine {

// Keeps a damaged file as FILE.unreadable, or what is free beside it, for whoever knows how to mend
// it: its own name may then be written over. What a database had still to write goes along. False:
// it can't be kept.
bool SetAside(const std::filesystem::path& file);

} // namespace engine
