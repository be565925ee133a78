#include "engine/storage/SetAside.h"

#include "engine/core/Log.h"

#include <string>

namespace engine {

bool SetAside(const std::filesystem::path& file) {
    std::error_code error;
    const std::string name = file.string() + ".unreadable";
    std::string free = name;
    for (int i = 2; std::filesystem::exists(free, error); ++i) {
        free = name + std::to_string(i);
    }
    // Linked, not renamed, so that FILE is never missing: a start without it would begin anew.
    std::filesystem::create_hard_link(file, free, error);
    if (error) std::filesystem::copy_file(file, free, error);
    if (error) {
        LogError(file.string() + " is damaged, and can't be put aside: " + error.message());
        return false;
    }
    LogError(file.string() + " is damaged, and was put aside as " + free);
    std::filesystem::rename(file.string() + "-wal", free + "-wal", error);
    std::filesystem::remove(file.string() + "-shm", error);
    return true;
}

} // namespace engine
