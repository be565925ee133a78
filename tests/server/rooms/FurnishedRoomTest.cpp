/*
 * Reads each .xml file of the content folder "rooms" into a furnished layout and tests that layout
 * with the grid and path search themselves: whether the arrival cell is free, whether each seat
 * can be reached and whether the pieces can be placed one by one. The fixture gives each test new
 * catalogs and an empty list of faults, which is passed to every read. One more test writes its
 * own faulty room to see how mistakes are reported.
 */
#include "server/rooms/FurnishedRoom.h"

#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/Pathfinding.h"
#include "data/rooms/TileManager.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "support/OwnFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class FurnishedRooms : public testing::Test {
protected:
    engine::World world;
    WorldCatalogs catalogs;
    std::vector<std::string> faults;
};

TEST_F(FurnishedRooms, OfTheGameHaveRoomForAllThatStandsInThem) {
    // Counts the files read, since a folder without any .xml file would otherwise pass with
    // nothing checked.
    int rooms = 0;
    for (const auto& file : std::filesystem::directory_iterator(engine::ContentPath("rooms"))) {
        if (file.path().extension() != ".xml") continue;
        ++rooms;
        auto furnished = FurnishedRoom::Read(file.path(), catalogs, faults);
        // Ends the test on failure, because the result is dereferenced right below.
        ASSERT_TRUE(furnished) << file.path();
        const Tile& start =
            std::ranges::find(catalogs.rooms, furnished->room.roomType, &RoomData::idRoom)
                ->initialPosition;
        Matrix& grid = furnished->layout.grid;
        EXPECT_TRUE(grid.GetNode(start.gridx, start.gridy, start.gridz)->Walkable(grid))
            << file.path() << ": something stands where people arrive";
    }
    EXPECT_GT(rooms, 0);
    EXPECT_THAT(faults, IsEmpty());
}

// One sits down from the cell before a seat.
TEST_F(FurnishedRooms, OfTheGameLetPeopleComeToEverySeat) {
    for (const auto& file : std::filesystem::directory_iterator(engine::ContentPath("rooms"))) {
        auto furnished = FurnishedRoom::Read(file.path(), catalogs, faults);
        ASSERT_TRUE(furnished) << file.path();
        const Tile start = catalogs.Room(furnished->room.roomType).initialPosition;
        Matrix& grid = furnished->layout.grid;
        for (const auto& [id, object] : furnished->layout.objects()) {
            for (Tile seat : object.objCat->tiles()) {
                if (!TileManager::IsTileSittable(seat.type)) continue;
                // A seat's cell is an offset within its piece, so the flip has to turn it before
                // the piece's position is added. Unflipped, an offset of 1 0 0 on a piece at 8 4 2
                // gives cell 9 4 2.
                seat.ApplyFlip(object.flip);
                const int x = object.position.gridx + seat.gridx,
                          y = object.position.gridy + seat.gridy,
                          z = object.position.gridz + seat.gridz;
                // The type comes from the grid, not from the catalog tile, so the direction fits
                // the piece as it stands in the room. The result is an offset too; only its x and
                // y are used, and the goal stays on the level of the seat.
                const Tile before = TileManager::GetTileBeforeStairTile(
                    TileManager::GetTileTypeOrientation(grid.TypeAt(x, y, z)));
                EXPECT_FALSE(Pathfinding::FindPath(start.gridx, start.gridy, start.gridz,
                                                   x + before.gridx, y + before.gridy, z, grid)
                                 .empty())
                    << file.path() << ": " << object.objCat->namePrefab << " at " << x << " " << y;
            }
        }
    }
}

TEST_F(FurnishedRooms, NameEveryMistakeByItsLine) {
    const OwnFolder folder;
    const auto file = folder / "Nina.xml";
    // The stream is a temporary, so the text is written out and the file closed before Read opens
    // it.
    std::ofstream(file) << R"(<room id="home1090" type="3" name="Nina">
    <Esel_a at="8 4 2"/>
    <Easel_a at="8,5 4 2"/>
    <Easel_a at="80 4 2"/>
    <Easel_a at="8 4 2" trun="90"/>
    <Floor_e colors="999"/>
</room>)";
    // Mistakes don't stop the reading: a room still comes back, and the faults are listed beside
    // it.
    EXPECT_TRUE(FurnishedRoom::Read(file, catalogs, faults));
    EXPECT_THAT(faults,
                ElementsAre("Nina.xml:2: Esel_a: no such piece", HasSubstr(":3: Easel_a: needs"),
                            HasSubstr(":4: Easel_a: doesn't fit there"), HasSubstr(":5: "),
                            "Nina.xml:6: Floor_e: colors: there is no 999"));
}

// Clients place the pieces one after the other: each must find its cells free.
static testing::AssertionResult CanBePutUp(const RoomLayout& layout, const RoomData& geometry) {
    // Starts with an empty grid of the room's size, because the layout's own grid already holds
    // the pieces. The constructor takes y before x.
    Matrix grid(geometry.maxy, geometry.maxx, geometry.maxz);
    for (const RoomObjectData* piece : layout.FromTheFloorUp()) {
        if (grid.SetTiles(piece->position, piece->flip, piece->idInstance,
                          piece->GetCurrentTiles()))
            continue;
        return testing::AssertionFailure() << piece->objCat->namePrefab << " finds no place";
    }
    return testing::AssertionSuccess();
}

TEST_F(FurnishedRooms, AreToldInAnOrderInWhichTheyCanBePutUp) {
    for (const RoomData& geometry : catalogs.rooms) {
        RoomLayout layout(geometry);
        for (RoomObjectData piece : geometry.objects) {
            // The number of pieces already restored serves as the id, "0" for the first and "1"
            // for the second, so no two share one. The piece is a copy, which leaves the catalog
            // as it was.
            piece.idInstance = std::to_string(layout.objects().size());
            layout.Restore(std::move(piece));
        }
        EXPECT_TRUE(CanBePutUp(layout, geometry)) << "empty room " << geometry.idRoom;
    }
    for (const auto& file : std::filesystem::directory_iterator(engine::ContentPath("rooms"))) {
        const auto furnished = FurnishedRoom::Read(file.path(), catalogs, faults);
        ASSERT_TRUE(furnished) << file.path();
        EXPECT_TRUE(CanBePutUp(furnished->layout, catalogs.Room(furnished->room.roomType)))
            << file.path();
    }
}
