/*
 * Finds the content folder once, at the first request, and keeps it for the rest of the run, while
 * built files are looked up beside the executable at each call.
 */
#include "engine/core/ContentPath.h"

#include <cstdlib>

namespace engine {

namespace fs = std::filesystem;

static fs::path FindContent() {
    if (const char* named = std::getenv("ZAREDO_CONTENT")) return named;
    std::error_code ignored;
    // For /a/b/game this tests /a/b/content, /a/content, then /content; an unreadable link gives
    // an empty path and no turns.
    for (fs::path at = fs::read_symlink("/proc/self/exe", ignored); at.has_relative_path();
         at = at.parent_path()) {
        if (fs::is_directory(at.parent_path() / "content", ignored)) {
            return at.parent_path() / "content";
        }
    }
    return "content";
}

fs::path ContentPath(std::string_view relative) {
    static const fs::path content = FindContent();
    return relative.empty() ? content : content / relative;
}

fs::path BuiltPath(std::string_view relative) {
    std::error_code ignored;
    return fs::read_symlink("/proc/self/exe", ignored).parent_path() / relative;
}

} // namespace engine
