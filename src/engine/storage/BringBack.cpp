/*
 * Restores a lost file by renaming its ".copy" neighbour, and leaves both alone in every other
 * case.
 */
#include "engine/storage/BringBack.h"

#include "engine/core/Log.h"

#include <string>

namespace engine {

bool BringBack(const std::filesystem::path& file) {
    std::error_code error;
    // A symbolic link isn't missing, even if its target is.
    const auto found = std::filesystem::symlink_status(file, error).type();
    // If the status can't be determined, the type isn't not_found either, so nothing is renamed
    // over a file that may exist.
    if (file.empty() || found != std::filesystem::file_type::not_found) return false;
    const std::string copy = file.string() + ".copy";
    if (!std::filesystem::exists(copy, error)) return false;
    std::filesystem::rename(copy, file, error);
    LogError(file.string() + " is gone, and its copy " +
             (error ? "can't take its place: " + error.message() : "has taken its place"));
    return !error;
}

} // namespace engine
