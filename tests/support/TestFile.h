#pragma once

#include "engine/core/ContentPath.h"

// A file that tests read, by its path under tests/.
inline std::filesystem::path TestFile(std::string_view relative) {
    return engine::ContentPath().parent_path() / "tests" / relative;
}
