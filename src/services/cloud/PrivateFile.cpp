#include "services/cloud/PrivateFile.h"

#include "engine/core/Log.h"

#include <fstream>

namespace services {

void WritePrivateFile(const std::filesystem::path& file, std::string_view text) {
    std::filesystem::path draft = file;
    draft += ".new";
    std::error_code error;
    {
        std::ofstream stream(draft);
        std::filesystem::permissions(
            draft, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, error);
        stream << text;
        if (!stream.flush()) return engine::LogError(draft.string() + ": cannot be written");
    }
    std::filesystem::rename(draft, file, error);
    if (error) engine::LogError(file.string() + ": " + error.message());
}

} // namespace services
