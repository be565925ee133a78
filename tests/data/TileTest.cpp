/*
 * Checks the tile arithmetic that rooms are built on: turning about the anchor, reading and
 * writing tiles as text, expanding the footprints of objects into cells, and the rules for each
 * tile type. Footprints come in a short form for one cell and a long form with ranges, where some
 * type numbers stand for shapes instead of a single type. Text that can't be read yields nothing
 * for that entry, and the entries around it still count.
 */
#include "Fixture.h"

#include "data/rooms/TileManager.h"

using testing::ElementsAre;
using testing::IsEmpty;
using enum TileTypes;

class Tiles : public DataTest {};

TEST_F(Tiles, TurnAboutTheAnchor) {
    const auto turned = [](FlipTypes flip) {
        // A quarter turn takes (x, y) to (-y, x), so (1, 0) becomes (0, 1), then (-1, 0), then (0,
        // -1). The height 5 stays.
        Tile tile{1, 0, 5};
        tile.ApplyFlip(flip);
        return tile;
    };
    EXPECT_EQ(turned(FlipTypes::G90), (Tile{0, 1, 5}));
    EXPECT_EQ(turned(FlipTypes::G180), (Tile{-1, 0, 5}));
    EXPECT_EQ(turned(FlipTypes::G270), (Tile{0, -1, 5}));
    EXPECT_EQ(FlipUtils::GetNextFlip(FlipTypes::G270), FlipTypes::G0);
    EXPECT_EQ(FlipUtils::GetPrevFlip(FlipTypes::G0), FlipTypes::G270);
}

TEST_F(Tiles, TravelAsText) {
    const Tile tile{3, -1, 2, FLOOR};
    EXPECT_EQ(tile.getTramaWithTile(), "3,-1,2,9");
    // Four numbers are needed, and a fifth is ignored.
    EXPECT_EQ(Tile::GetUnicTileFromString("3,-1,2,9,77"), tile);
    EXPECT_EQ(Tile::GetUnicTileFromString("3,-1,2"), std::nullopt);
    EXPECT_EQ(Tile::GetUnicTileFromString("3,-1,x,9"), std::nullopt);

    // The fields are user, x, y, z and orientation. The entry that can't be read is skipped
    // without ending the list.
    const auto steps = TileWalk::ListFromString("u1,2,3,1,5;bad;u2,4,4,1,0");
    ASSERT_EQ(steps.size(), 2u);
    EXPECT_EQ(steps[0].idUser, "u1");
    EXPECT_EQ(steps[0].orientation, 5);
    EXPECT_EQ(steps[1].tile, (Tile{4, 4, 1}));
}

TEST_F(Tiles, Footprints) {
    const auto read = Tile::GetTilesFromObjCatString;
    EXPECT_THAT(read("0,0,0,2;1,0,0,2"), ElementsAre(Tile{0, 0, 0, OBJECT}, Tile{1, 0, 0, OBJECT}));
    // Seven fields are the first and last x, y and z and then the type. x runs slowest and z
    // fastest, which fixes the order of the cells.
    EXPECT_THAT(read("0,1,0,0,0,1,2"), ElementsAre(Tile{0, 0, 0, OBJECT}, Tile{0, 0, 1, OBJECT},
                                                   Tile{1, 0, 0, OBJECT}, Tile{1, 0, 1, OBJECT}));
    // For 100 only the top cell of the column can carry things; those below it are plain object.
    EXPECT_THAT(read("0,0,0,0,0,2,100"), ElementsAre(Tile{0, 0, 0, OBJECT}, Tile{0, 0, 1, OBJECT},
                                                     Tile{0, 0, 2, SUSTAIN_DOWN}));
    // For 104 the stairs rise by one layer per tile although the z range is 0 to 0, and below each
    // step after the first lies a floor cell. 107 does the same from y = 1 towards y = 0.
    EXPECT_THAT(read("0,2,0,0,0,0,104"),
                ElementsAre(Tile{0, 0, 0, STAIR_RIGHT}, Tile{1, 0, 0, OBJECT_FLOOR},
                            Tile{1, 0, 1, STAIR_RIGHT}, Tile{2, 0, 1, OBJECT_FLOOR},
                            Tile{2, 0, 2, STAIR_RIGHT}));
    EXPECT_THAT(
        read("0,0,0,1,0,0,107"),
        ElementsAre(Tile{0, 1, 0, STAIR_UP}, Tile{0, 0, 0, OBJECT_FLOOR}, Tile{0, 0, 1, STAIR_UP}));
    // A wall is eight cells high, whatever the z range says.
    const auto wall = read("0,0,0,0,0,0,101");
    EXPECT_EQ(wall.size(), 8u);
    EXPECT_EQ(wall.back(), (Tile{0, 0, 7, WALL}));
    EXPECT_THAT(read(""), IsEmpty());
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(Tiles, AFootprintLargerThanAnyRoomIsLeftOut) {
    // The ranges would give a thousand million cells or more, or overflow an int when their length
    // or the height of a wall is added. They have to be refused before any cell is made.
    for (const char* entry :
         {"0,999,0,999,0,999,2", "0,2000000000,0,0,0,0,104", "-2147483648,2147483647,0,1,0,1,2",
          "2147483647,2147483647,0,0,2147483647,2147483647,101", "0,0,0,0,0,x,2", "1,2,3,x"}) {
        log.lines.clear();
        EXPECT_THAT(Tile::GetTilesFromObjCatString(std::string(entry) + ";1,1,1,2"),
                    ElementsAre(Tile{1, 1, 1, OBJECT}));
        EXPECT_TRUE(log.Has(entry)) << entry;
    }
}

TEST_F(Tiles, Rules) {
    EXPECT_TRUE(TileManager::IsTileWalkable(DOOR_DOWN));
    EXPECT_FALSE(TileManager::IsTileWalkable(WALL_LOCKED));
    // No list at all and an empty list are different answers: null for WALL_LOCKED, an empty list
    // for WALL.
    EXPECT_EQ(TileManager::GetCandidatesTyles(WALL_LOCKED), nullptr);
    EXPECT_EQ(TileManager::GetCandidatesTyles(FLOOR)->size(), 18u);
    EXPECT_THAT(*TileManager::GetCandidatesTyles(WALL), IsEmpty());
    EXPECT_EQ(TileManager::GetTileTypeOrientation(CHAIR_UP), 3);
    EXPECT_TRUE(TileManager::IsTileSittable(CHAIR_UP));
    // A number outside the enumeration has to be answered too, with false.
    EXPECT_FALSE(TileManager::IsTileTypeFloor(static_cast<TileTypes>(-5)));
    EXPECT_EQ(TileManager::GetTileBeforeStairTile(3), (Tile{0, 1, 0}));
}
