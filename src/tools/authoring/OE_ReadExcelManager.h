#pragma once

#include <filesystem>
#include <set>
#include <string_view>

// Brings what the spreadsheets say into the catalogs' files.
struct OE_ReadExcelManager {
    enum class Kind { Textures, Stickers, Colors, Formulas, Objects };

    // Sheets lie in the folder `sheets` of the catalogs' folder. Either all that was asked for is
    // read and then written, or nothing is: false, and the log says which cell is wrong.
    static bool Import(const std::filesystem::path& catalogs, const std::set<Kind>& kinds);
};
