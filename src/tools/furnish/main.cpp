// Checks the rooms in content/rooms, which every world begins with, and draws their plans.
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/World.h"
#include "server/rooms/FurnishedRoom.h"

#include <cstdio>
#include <set>

// The order of the tests matters. A walkable cell shows as floor even if an object covers it, as
// ":" where there is a carpet and "." elsewhere. Only a blocked cell is looked up by its object: a
// removable piece gives the first letter of its prefab, a fixed one "#", and a cell without a
// known object a blank.
static char SignOf(const RoomLayout& layout, const Node& cell) {
    if (cell.Walkable(layout.grid)) return cell.isCarpet ? ':' : '.';
    const RoomObjectData* object = layout.Find(cell._idInstanceObject);
    if (!object) return ' ';
    return object->objCat->isRemovable ? object->objCat->namePrefab[0] : '#';
}

// Draws a plan of each height on which somebody can stand.
static void DrawPlans(const RoomLayout& layout) {
    const Matrix& grid = layout.grid;
    // Index 0 is left out in all three directions, and so is the last one in x and y: with maxx
    // 12, the plan shows columns 1 to 10.
    for (int z = 1; z < grid.maxz(); ++z) {
        std::string plan;
        bool stands = false;
        for (int y = 1; y < grid.maxy() - 1; ++y) {
            std::string row;
            for (int x = 1; x < grid.maxx() - 1; ++x) {
                row += SignOf(layout, *grid.GetNode(x, y, z));
                stands |= row.back() == '.' || row.back() == ':';
            }
            // Blank rows are dropped, which is why each row that stays carries its own y.
            const auto last = row.find_last_not_of(' ');
            if (last == std::string::npos) continue;
            char number[16];
            std::snprintf(number, sizeof number, "%3d ", y);
            plan += number + row.substr(0, last + 1) + "\n";
        }
        // A height that holds only furniture, with no walkable cell, isn't printed.
        if (!stands) continue;
        std::printf("\n  z %d\n    ", z);
        // Only the last digit of each x is shown, so that column 12 appears as 2 and stays one
        // character wide. The four blanks before it match the width of "%3d ".
        for (int x = 1; x < grid.maxx() - 1; ++x) {
            std::printf("%d", x % 10);
        }
        std::printf("\n%s", plan.c_str());
    }
}

int main(int count, char** arguments) {
    if (count < 2) {
        std::puts("furnish FILE…: says what of a room in content/rooms doesn't fit, and draws its "
                  "plan. x counts to the right, y downwards; a piece shows its first letter.");
        return 2;
    }
    engine::World world;
    const WorldCatalogs catalogs;
    std::vector<std::string> faults;
    std::set<std::string> ids;
    for (int i = 1; i < count; ++i) {
        const auto room = FurnishedRoom::Read(arguments[i], catalogs, faults);
        if (!room) continue;
        // The insertion fails for an id that an earlier file has used. That counts as a fault, but
        // the room is still drawn.
        if (const std::string& id = room->room.roomIdInstance; !ids.insert(id).second)
            faults.push_back(std::string(arguments[i]) + ": another room has the id " + id);
        std::printf("%s: %d pieces\n", room->room.roomName.c_str(), room->layout.CountRemovable());
        DrawPlans(room->layout);
    }
    for (const std::string& fault : faults) {
        std::fprintf(stderr, "%s\n", fault.c_str());
    }
    return faults.empty() ? 0 : 1;
}
