#pragma once

#include <filesystem>

// Objects that were painted with the first palette, in the colours of today's: writes the looks of
// all objects' models anew, into a folder of their own.
struct RefactorObjectColors {
    static int NewColor(int oldColor); // a colour that the first palette lacks stays

    static bool RefactorAllJSONItems(const std::filesystem::path& folder);
};
