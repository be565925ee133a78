#pragma once

#include <filesystem>
#include <set>
#include <string_view>

// Imports the spreadsheets into the catalogs' files.
struct OE_ReadExcelManager {
    enum class Kind { Textures, Stickers, Colors, Formulas, Objects };

    // Reads the sheets in the folder `sheets` of the catalogs' folder. If any of them has a fault,
    // nothing is written: returns false, and the log says which cell is wrong.
    static bool Import(const std::filesystem::path& catalogs, const std::set<Kind>& kinds);
};
