/*
 * Builds the path below settings and reads the file in binary mode, so line endings arrive
 * unchanged; a failed open is logged, not thrown.
 */
#include "Scripts/Qelm_Framework/TextResource.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"

#include <fstream>
#include <iterator>

std::string TextResource(std::string_view name) {
    const auto file = engine::ContentPath("settings/" + std::string(name) + ".json");
    std::ifstream stream(file, std::ios::binary);
    if (!stream) engine::LogError(file.string() + ": cannot be read");
    return engine::ReadToEnd<std::string>(stream);
}
