#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "tools/authoring/OE_ReadExcelManager.h"
#include "tools/authoring/RefactorObjectColors.h"

#include <cstdio>
#include <string_view>

using Kind = OE_ReadExcelManager::Kind;

static constexpr std::pair<std::string_view, Kind> Kinds[] = {{"textures", Kind::Textures},
                                                              {"stickers", Kind::Stickers},
                                                              {"colors", Kind::Colors},
                                                              {"formulas", Kind::Formulas},
                                                              {"objects", Kind::Objects}};

static int Usage() {
    std::puts("catalogs import [textures] [stickers] [colors] [formulas] [objects]\n"
              "    brings content/catalogs/sheets into the catalogs; all of them if none is named\n"
              "catalogs repaint FOLDER\n"
              "    writes the objects' looks from the first palette's colours into today's");
    return 2;
}

static int Import(int count, char** names) {
    std::set<Kind> kinds;
    for (const auto& [name, kind] : Kinds) {
        bool asked = count == 0;
        for (int i = 0; i < count; ++i) {
            asked |= names[i] == name;
        }
        if (asked) kinds.insert(kind);
    }
    if (count > static_cast<int>(kinds.size()) && kinds.size() < std::size(Kinds)) return Usage();
    return OE_ReadExcelManager::Import(engine::ContentPath("catalogs"), kinds) ? 0 : 1;
}

int main(int count, char** arguments) {
    const std::string_view command = count > 1 ? arguments[1] : "";
    engine::World world;
    if (command == "import") return Import(count - 2, arguments + 2);
    if (command == "repaint" && count == 3)
        return RefactorObjectColors::RefactorAllJSONItems(arguments[2]) ? 0 : 1;
    return Usage();
}
