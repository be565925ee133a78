/*
 * Checks the grid of a room: what may be placed where, who owns a cell, how cells map to places in
 * the world, and which paths avatars find. The fixture lays a floor in layer 1, tests put single
 * cells on it, and then ask the matrix or the pathfinder. Footprints are given as the same text
 * that the object catalogue uses, and paths are compared as text, one "x,y,z,orientation" for each
 * step.
 */
#include "data/rooms/Matrix.h"
#include "data/rooms/Pathfinding.h"
#include "data/rooms/RoomObjectData.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;
using enum TileTypes;

namespace {

// A room whose floor fills layer 1, so that avatars stand in layer 2.
class Room : public testing::Test {
protected:
    void SetUp() override {
        // The outermost ring, 0 and 11, stays without a floor, although its cells exist.
        for (int x = 1; x < 11; ++x) {
            for (int y = 1; y < 11; ++y) {
                matrix.GetNode(x, y, 1)->SetType(FLOOR, "floor");
            }
        }
    }
    void Put(int x, int y, int z, TileTypes type) { matrix.GetNode(x, y, z)->SetType(type, "it"); }

    bool CanPut(int x, int y, int z, const char* footprint, FlipTypes flip = FlipTypes::G0) const {
        return matrix.CanPutObjectInMatrix({x, y, z}, flip,
                                           Tile::GetTilesFromObjCatString(footprint));
    }
    // The starting tile is not part of the text. An empty text means that there is no path, or
    // that start and goal are the same.
    std::string Path(Tile from, Tile to) {
        return Node::getTilesStringFromNodes(Pathfinding::FindPath(
            from.gridx, from.gridy, from.gridz, to.gridx, to.gridy, to.gridz, matrix));
    }

    Matrix matrix{12, 12, 12};
};

// The footprint of an object that fills a single cell.
std::string Cell(TileTypes type) {
    return "0,0,0," + std::to_string(static_cast<int>(type));
}

} // namespace

TEST_F(Room, ObjectsNeedRoomAndTheRightGround) {
    Put(3, 3, 2, OBJECT);
    Put(4, 3, 2, SUSTAIN_DOWN);
    struct Case {
        const char* what;
        int x, y, z;
        std::string footprint;
        bool fits;
    };
    // The cells in use are (3, 3, 2), which is a plain object and carries nothing, and (4, 3, 2),
    // which carries small things. Coordinates end at 11, so the row that reaches out of the room
    // fails only with its third cell, at x = 12.
    for (const Case& test : {
             Case{"on the floor", 2, 2, 2, Cell(OBJECT), true},
             {"on another object", 3, 3, 3, Cell(OBJECT), false},
             {"small things on a table", 4, 3, 3, Cell(SUSTAIN_UP), true},
             {"in an object", 3, 3, 2, Cell(OBJECT), false},
             {"in the air", 2, 2, 5, Cell(OBJECT), false},
             {"its upper part in an object", 3, 3, 1, "0,0,0,2;0,0,1,2", false},
             {"a carpet under an object", 3, 3, 2, Cell(CARPET), true},
             {"outside the room", 12, 2, 2, Cell(OBJECT), false},
             {"reaching out of the room", 10, 2, 2, "0,0,0,2;1,0,0,2;2,0,0,2", false},
             {"nothing at all", 2, 2, 2, "", true},
         }) {
        EXPECT_EQ(CanPut(test.x, test.y, test.z, test.footprint.c_str()), test.fits) << test.what;
    }
}

TEST_F(Room, OneSupportedCellCarriesAStack) {
    Put(3, 3, 2, LEGO);
    // Two cells side by side. At (3, 3, 3) only the first has a brick below it and the second
    // hangs over, which is enough; at (5, 3, 3) neither is supported.
    const std::string two = Cell(LEGO) + ";1,0,0," + std::to_string(static_cast<int>(LEGO));
    EXPECT_TRUE(CanPut(3, 3, 3, two.c_str()));
    EXPECT_FALSE(CanPut(5, 3, 3, two.c_str()));
}

TEST_F(Room, WhatHangsNeedsAWallBehindIt) {
    // With G90 the wall is looked for at x + 1, where it stands. Nothing lies below the object, so
    // for hanging things the wall takes the place of the ground.
    Put(6, 5, 5, WALL);
    EXPECT_TRUE(CanPut(5, 5, 5, Cell(OBJECT_WALL).c_str(), FlipTypes::G90));
    EXPECT_FALSE(CanPut(5, 5, 5, Cell(OBJECT_WALL).c_str(), FlipTypes::G0));
}

TEST_F(Room, SeatsAndStairsTurnWithTheirObject) {
    // The chair faces right in its footprint, and three quarter turns make that up. It can then be
    // reached from (3, 4), but not from the side at (4, 3).
    EXPECT_TRUE(matrix.SetTiles({3, 3, 2}, FlipTypes::G270, "chair", {{0, 0, 0, CHAIR_RIGHT}}));
    EXPECT_EQ(matrix.TypeAt(3, 3, 2), CHAIR_UP);
    EXPECT_EQ(matrix.GetSitableTileAround(3, 4, 2)->type, CHAIR_UP);
    EXPECT_FALSE(matrix.GetSitableTileAround(4, 3, 2));
    // The cell is taken, so the second object is refused.
    EXPECT_FALSE(matrix.SetTiles({3, 3, 2}, FlipTypes::G0, "other", {{0, 0, 0, OBJECT}}));

    RoomObjectData chair;
    chair.position = {3, 3, 2};
    // Cells are cleared only for the instance that owns them. Otherwise removing one object could
    // tear a hole into another.
    chair.idInstance = "other";
    matrix.CleanObjectsCells(chair, {{0, 0, 0, CHAIR_RIGHT}});
    EXPECT_EQ(matrix.TypeAt(3, 3, 2), CHAIR_UP) << "somebody else's cell";
    chair.idInstance = "chair";
    EXPECT_TRUE(matrix.CleanObjectsCells(chair, {{0, 0, 0, CHAIR_RIGHT}}));
    EXPECT_EQ(matrix.TypeAt(3, 3, 2), EMPTY);
}

TEST_F(Room, WhoCrossesSomebodyDoesNotWipeHimOff) {
    matrix.AddAvatarToTile(5, 5, 2, "anna");
    // Two avatars may share a tile for a moment while they cross. Removing bert must leave anna
    // there, and as long as she stands in the cell no object fits.
    matrix.AddAvatarToTile(5, 5, 2, "bert");
    matrix.RemoveAvatarFromTile(5, 5, 2, "bert");
    EXPECT_EQ(matrix.GetAvatar(5, 5, 2), "anna");
    EXPECT_FALSE(CanPut(5, 5, 2, Cell(OBJECT).c_str()));
    matrix.RemoveAvatarFromTile(5, 5, 2, "anna");
    EXPECT_TRUE(CanPut(5, 5, 2, Cell(OBJECT).c_str()));
}

TEST(Matrix, CellsAndPlacesAgree) {
    // The units are static and so hold for the class as a whole, not for one matrix.
    Matrix::SET_UNIT_MATRIX_XYZ(0.5f, 0.5f, 0.3f);
    // The axes change places: gridx runs along z and gridy along x, both to the middle of the
    // tile, and gridz is the height. x = (3 + 0.5) * 0.5 = 1.75, y = 1 * 0.3, z = (2 + 0.5) * 0.5
    // = 1.25.
    const engine::Vec3 place = Matrix::GetVector3FromTile(2, 3, 1);
    EXPECT_EQ(place, engine::Vec3(1.75f, 0.3f, 1.25f));
    EXPECT_TRUE(Matrix::GetTileFromVector3(place).EqualTo({2, 3, 1}));
    // 1.0 / 0.5 - 0.5 = 1.5 becomes 2, and in the next check 0.5 becomes 0. Rounding halves up
    // would give 1 there.
    EXPECT_EQ(Matrix::GetTileFromVector3({0, 0, 1.0f}).gridx, 2) << "halves go to the even cell";
    EXPECT_EQ(Matrix::GetTileFromVector3({0, 0, 0.5f}).gridx, 0);
}

TEST_F(Room, PathsAreStraightDiagonalAndGoAroundCorners) {
    EXPECT_EQ(Path({2, 2, 2}, {5, 2, 2}), "3,2,2,4;4,2,2,4;5,2,2,4");
    EXPECT_EQ(Path({2, 2, 2}, {4, 4, 2}), "3,3,2,2;4,4,2,2");
    // The object beside the diagonal makes the avatar go round it in two straight steps.
    Put(3, 2, 2, OBJECT);
    EXPECT_EQ(Path({2, 2, 2}, {3, 3, 2}), "2,3,2,5;3,3,2,4");
    EXPECT_EQ(Path({2, 2, 2}, {2, 2, 2}), "");
    EXPECT_EQ(Path({2, 2, 2}, {3, 2, 2}), "") << "onto an object";
    // The wall is three layers above the avatar's feet and still in its way.
    Put(8, 8, 5, WALL);
    EXPECT_EQ(Path({2, 2, 2}, {8, 8, 2}), "") << "too low for an avatar";
}

TEST_F(Room, StairsAreClimbedFromTheirEntryOnly) {
    Put(5, 2, 2, STAIR_RIGHT);
    // These cells lie in layer 2, so whoever walks on them stands in layer 3. The stairs lead from
    // (5, 2, 2) up to (6, 2, 3).
    Put(6, 2, 2, OBJECT_FLOOR);
    Put(7, 2, 2, OBJECT_FLOOR);
    EXPECT_EQ(Path({3, 2, 2}, {7, 2, 3}), "4,2,2,4;5,2,2,4;6,2,3,4;7,2,3,4");
    EXPECT_EQ(Path({7, 2, 3}, {4, 2, 2}), "6,2,3,6;5,2,2,6;4,2,2,6");
    Put(4, 3, 2, OBJECT);
    EXPECT_EQ(Path({5, 3, 2}, {7, 2, 3}), "4,2,2,3;5,2,2,4;6,2,3,4;7,2,3,4") << "round the corner";
    // The start (5, 3) touches the stairs from the side, but with their entry at (4, 2) blocked
    // there is no way up.
    Put(4, 2, 2, OBJECT);
    EXPECT_EQ(Path({5, 3, 2}, {7, 2, 3}), "");
}
