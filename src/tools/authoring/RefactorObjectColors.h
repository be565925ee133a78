#pragma once

#include <filesystem>

// Replaces the first palette's colours with today's in the looks of all objects, and writes these
// looks into a separate folder.
struct RefactorObjectColors {
    static int NewColor(int oldColor); // returns colours that the first palette lacks unchanged

    static bool RefactorAllJSONItems(const std::filesystem::path& folder);
};
