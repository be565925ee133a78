/*
 * Times the local data behind one big room in stages that build on each other, so their order
 * matters. The object catalog is loaded first, since the table's tiles are later taken from it.
 * The room's objects then fill a tile matrix, and both the placement tests and the path searches
 * run against that filled matrix. Times are reported in milliseconds for the catalog and in
 * microseconds for the rest, beside two plain counts.
 */
#include "bench/Bench.h"
#include "data/GameData.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/Pathfinding.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "data/rooms/RoomObjectData.h"
#include "engine/core/World.h"
#include "offline/tables/LocalCatalog.h"

#include <algorithm>
#include <cstdlib>

using bench::Report;
using bench::SecondsOf;

// The largest room, without a server: reading the catalog, joining the room, testing positions for
// a table, and the longest path.
BENCH(rooms) {
    engine::World world;
    Report("read_objects_ms",
           1e3 * SecondsOf([] {
               // A catalog that can't be read ends the program, since the table looked up below
               // would be missing and the later figures would mean nothing.
               if (!GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()))
                   std::abort();
           }));

    std::vector<RoomData> rooms;
    Report("room_table_us", 1e6 * SecondsOf([&] { rooms = LocalCatalog::GetCatalogRoomData(); }));
    const RoomData& room =
        *std::ranges::find(rooms, RoomInformation::NewBigRoom, &RoomData::idRoom);

    // Optional, so that building the matrix can happen inside the timed lambda while the matrix
    // itself outlives it.
    std::optional<Matrix> matrix;
    Report("join_us", 1e6 * SecondsOf([&] {
                          matrix.emplace(room.maxy, room.maxx, room.maxz);
                          for (const RoomObjectData& object : room.objects) {
                              matrix->SetTiles(object.position, object.flip, object.idInstance,
                                               object.GetCurrentTiles());
                          }
                      }));

    const auto& table = GameData::objectCatalog().GetItemByPrefabName("Table_o")->tiles();
    int fits = 0;
    int places = 0;
    const double placing = SecondsOf([&] {
        // x runs up to maxy and y up to maxx, in the same order in which the matrix was given its
        // sizes. Swapping them would leave a room that isn't square.
        for (int x = 0; x < room.maxy; ++x) {
            for (int y = 0; y < room.maxx; ++y) {
                ++places;
                fits += matrix->CanPutObjectInMatrix({x, y, 11}, FlipTypes::G90, table);
            }
        }
    });
    Report("places_that_fit", fits);
    Report("placement_test_us", 1e6 * placing / places);

    const Tile& start = room.initialPosition;
    std::size_t longest = 0;
    double slowest = 0;
    for (int x = 0; x < room.maxy; ++x) {
        for (int y = 0; y < room.maxx; ++y) {
            // Each search is timed by itself, so the slowest time is that of one target cell and
            // not a mean. The longest path and the slowest search may belong to different cells.
            const double seconds = SecondsOf([&] {
                longest =
                    std::max(longest, Pathfinding::FindPath(start.gridx, start.gridy, start.gridz,
                                                            x, y, start.gridz, *matrix)
                                          .size());
            });
            slowest = std::max(slowest, seconds);
        }
    }
    Report("longest_path_cells", static_cast<double>(longest));
    Report("slowest_path_us", 1e6 * slowest);
}
