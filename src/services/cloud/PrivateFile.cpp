#include "services/cloud/PrivateFile.h"

#include "engine/core/Log.h"

#include <cerrno>
#include <fcntl.h>
#include <unistd.h>

namespace services {

// Writes a draft that nobody else can ever open. It is on the disk when this returns true, so that
// it can replace the file.
static bool WriteDraft(const std::filesystem::path& draft, std::string_view text) {
    std::error_code ignored;
    std::filesystem::remove(draft, ignored); // left by a program that ended while writing
    const int file = ::open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return false;
    bool isWritten = true;
    while (isWritten && !text.empty()) {
        const ssize_t count = ::write(file, text.data(), text.size());
        if (count > 0) text.remove_prefix(static_cast<std::size_t>(count));
        isWritten = count > 0 || errno == EINTR;
    }
    isWritten = isWritten && ::fsync(file) == 0;
    return ::close(file) == 0 && isWritten;
}

std::error_code WritePrivateFile(const std::filesystem::path& file, std::string_view text) {
    std::filesystem::path draft = file;
    draft += ".new";
    std::error_code error, ignored;
    if (WriteDraft(draft, text)) {
        std::filesystem::rename(draft, file, error);
    } else {
        error = {errno, std::generic_category()};
        std::filesystem::remove(draft, ignored); // on a full disk the draft would take up the rest
    }
    if (error) engine::LogError(file.string() + ": " + error.message());
    return error;
}

} // namespace services
