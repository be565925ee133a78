/*
 * Puts two people, the host and a guest, into one world and checks what each of them hears of the
 * other's actions, and what a third who joins later is told. The fixture's constructor brings both
 * into the host's home. Tests place avatars directly where the way there doesn't matter, send
 * commands as clients do, and let time pass in steps of 300 milliseconds or more. They cover
 * seats, walking, editing rights, places outside and rooms that are full.
 */
#include "engine/core/World.h"
#include "server/Visitor.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"
#include "support/OwnFolder.h"

#include <algorithm>
#include <cmath>
#include <memory>

using services::DataObject;

namespace {

constexpr int Chair = 1068;

class VisitingTest : public testing::Test {
protected:
    VisitingTest() {
        home = ana.Home();
        // The host joins first, which makes her entry 0 and the guest entry 1 in the lists of
        // users that the tests read by index.
        ana.Join(home);
        boris.Join(home);
    }

    // The host puts a chair from her bag at 9,5,2 and its id is returned. The tests choose their
    // cells around this one, such as 9,6,2 beside it.
    std::string PutChair() {
        const std::string chair = ana.me().Find(ItemType::OBJECT, Chair)->idInstance;
        EXPECT_EQ(ana.Ask("AddObject",
                          DataObject{}
                              .PutText("idInstance", chair)
                              .PutObject("object", DataObject{}.PutText("position", "9,5,2,0")))
                      .GetInt("state"),
                  0);
        return chair;
    }
    // Step takes the time itself, not the time passed, so the clock is kept in the fixture and
    // moved on.
    void Wait(int milliseconds) { world.Step(now += milliseconds); }

    engine::World engine; // Qelm_TimeUtils::Now reads its clock
    // The order of these members matters: the server is built from the time and the folder, and
    // the visitors from the server. They are destroyed in reverse, so the visitors go before the
    // server and the server before its folder.
    std::int64_t now = Noon;
    const OwnFolder folder;
    WorldServer world{{.file = folder / "world.sqlite", .seed = 1}, now};
    Visitor ana{world, "Ana"}, boris{world, "Boris"};
    std::string home;
};

} // namespace

TEST_F(VisitingTest, SeatsAreTakenFromTheCellBeforeThem) {
    const std::string chair = PutChair();
    EXPECT_TRUE(boris.Ask("UserSeatAction").empty()) << "there is none";
    Matrix& grid = RoomContents::Of(world, *boris.me().room).grid;
    // Tries the four neighbours of the chair and moves him to one from which the grid finds a
    // seat, so the test needn't know which way the chair faces.
    for (const Tile& cell : {Tile(8, 5, 2), Tile(10, 5, 2), Tile(9, 4, 2), Tile(9, 6, 2)}) {
        if (grid.GetSitableTileAround(cell.gridx, cell.gridy, cell.gridz))
            WorldAvatar::MoveTo(world, boris.me(), cell);
    }
    // Differs from the 5 that is expected below, so that check shows that sitting down has turned
    // him.
    boris.me().Of<WorldAvatar>().orientation = 7; // towards the chair
    EXPECT_EQ(boris.Ask("UserSeatAction").GetText("idInstance"), chair);
    EXPECT_EQ(ana.Heard("UserSeatAction").GetText("userId"), boris.me().userId);
    Visitor clara(world, "Clara");
    const DataObject joined = clara.Join(home);
    ASSERT_EQ(joined.GetArray("sittables").size(), 1u) << "who comes later sees him sit";
    EXPECT_EQ(joined.GetArray("users").GetObject(1).GetInt("orientation"), 5) << "his back to it";

    // His seat is removed: he stands up where he is, and WalkAvatars says so.
    boris.heard.clear();
    ana.Ask("RemoveObject", DataObject{}.PutText("idInstance", chair));
    EXPECT_TRUE(boris.Heard("WalkAvatars").GetText("walkTiles").starts_with(boris.me().userId));
    EXPECT_EQ(clara.Join(home).GetArray("sittables").size(), 0u);
}

// If his place on a sofa has just been taken, his client asks for the next one as he passes it.
TEST_F(VisitingTest, WhoPassesASeatCanTakeIt) {
    const std::string chair = PutChair();
    // His way from 12,6 to 6,6 leads past the chair at 9,5.
    WorldAvatar::MoveTo(world, boris.me(), Tile(12, 6, 2));
    boris.Ask("WalkAvatars", DataObject{}.PutText("finalPosition", "6,6,2,0"));
    std::string seat;
    // Asks again after every tick, and an empty id means that no seat was in reach. The way is six
    // cells long, so twenty tries outlast it.
    for (int i = 0; i < 20 && seat.empty(); ++i) {
        Wait(300);
        seat = boris.Ask("UserSeatAction").GetText("idInstance");
    }
    EXPECT_EQ(seat, chair);
    const Tile place = boris.me().Of<WorldAvatar>().cell;
    // Two more ticks must not move him: taking the seat has ended his walk.
    Wait(600);
    EXPECT_EQ(boris.me().Of<WorldAvatar>().cell, place);
}

// The floor under him has been removed, but he is moved to another one only at the next step.
TEST_F(VisitingTest, NobodySitsDownInTheAir) {
    PutChair();
    Matrix& grid = RoomContents::Of(world, *boris.me().room).grid;
    const Tile place(9, 6, 2);
    // Makes sure that the seat can be reached from this cell; otherwise the refusal below would
    // prove nothing about the missing floor.
    ASSERT_TRUE(grid.GetSitableTileAround(place.gridx, place.gridy, place.gridz));
    WorldAvatar::MoveTo(world, boris.me(), place);
    ana.Ask("WalkAvatars", DataObject{}.PutText("finalPosition", "6,6,2,0")); // the world ticks
    // The cell one level below him, 9,6,1, is the floor he stands on.
    grid.GetNode(place.gridx, place.gridy, place.gridz - 1)->SetType(TileTypes::EMPTY, "");
    WorldAvatar::FindFloor(world, *boris.me().room);
    ASSERT_TRUE(boris.me().Of<WorldAvatar>().cell.EqualTo(place));
    EXPECT_TRUE(boris.Ask("UserSeatAction").empty());
    Wait(300);
    EXPECT_FALSE(boris.me().Of<WorldAvatar>().cell.EqualTo(place));
}

// He passes his host when a chair is put where he wanted to go.
TEST_F(VisitingTest, WhoIsStoppedInPassingStandsBesideTheOther) {
    // References, not copies: they follow both avatars as the world moves them.
    const Tile &host = ana.me().Of<WorldAvatar>().cell, &guest = boris.me().Of<WorldAvatar>().cell;
    WorldAvatar::MoveTo(world, ana.me(), Tile(8, 5, 2));
    WorldAvatar::MoveTo(world, boris.me(), Tile(7, 5, 2));
    // The first step comes with the command and takes him from 7,5 to 8,5, which is his host's
    // cell. The chair then occupies 9,5, so he can't simply walk on.
    boris.Ask("WalkAvatars", DataObject{}.PutText("finalPosition", "9,5,2,0"));
    ASSERT_TRUE(guest.EqualTo(host));
    PutChair();
    Wait(300);
    EXPECT_FALSE(guest.EqualTo(host));
}

TEST_F(VisitingTest, ModeratorsEditEverywhereAndKeepNothing) {
    const std::string chair = PutChair();
    const auto edit = [&](const char* command, DataObject in) {
        return boris.Ask(command, in.PutText("idInstance", chair)).GetInt("state");
    };
    const DataObject away = DataObject{}.PutText("position", "12,5,2,0");
    EXPECT_EQ(edit("MoveObject", away), 2) << "only a visitor";
    boris.me().moderator = true;
    EXPECT_EQ(edit("MoveObject", away), 0);
    EXPECT_EQ(ana.Heard("MoveObject").GetText("position"), "12,5,2,0");
    EXPECT_EQ(edit("RemoveObject", {}), 0);
    // The moderator removes the chair, yet it returns to the bag of its owner, who is told so, and
    // not to his.
    EXPECT_TRUE(ana.me().FindObject(chair));
    EXPECT_FALSE(ana.Heard("AddItemToBag").empty());
    EXPECT_FALSE(boris.me().FindObject(chair));
}

TEST_F(VisitingTest, GuestsDontStandInTheirHost) {
    const Tile host = ana.me().Of<WorldAvatar>().cell, guest = boris.me().Of<WorldAvatar>().cell;
    // The larger of the two differences counts: from 6,2 to 7,3 it would be 1, which is too close,
    // even diagonally.
    EXPECT_GE(std::max(std::abs(host.gridx - guest.gridx), std::abs(host.gridy - guest.gridy)), 2);
}

TEST_F(VisitingTest, FriendsWhoMeetOutsideDontStandInEachOther) {
    ana.Join("Forest");
    boris.Join("Forest");
    // This third visitor is gone after the statement, but the reply already lists her with the
    // other two.
    const DataObject joined = Visitor(world, "Clara").Join("Forest");
    std::vector<engine::Vec2> places;
    for (std::size_t i = 0; i < joined.GetArray("users").size(); ++i) {
        const DataObject& user = joined.GetArray("users").GetObject(i);
        const engine::Vec2 place(user.GetFloat("positionx"), user.GetFloat("positionz"));
        // Compares each place with those before it, so every pair is checked once.
        for (const engine::Vec2& other : places)
            EXPECT_GT(glm::distance(place, other), 0.85f);
        places.push_back(place);
    }
    EXPECT_EQ(places.size(), 3u);
}

TEST_F(VisitingTest, OutsidePeopleAreWhereTheyHaveGone) {
    ana.Join("Park");
    boris.Join("Park");
    const auto go = [&](float x) {
        // Clears what both have heard, so that an earlier message can't pass for an answer to this
        // one.
        ana.heard.clear();
        boris.heard.clear();
        // The message carries the guest's id although the host sends it. He hears it under her id,
        // so the sender counts and not the id in the data.
        ana.Ask("UserWalkOutside", DataObject{}
                                       .PutText("userId", boris.me().userId)
                                       .PutFloat("positionx", x)
                                       .PutFloat("positiony", 2)
                                       .PutFloat("positionz", 3));
    };
    go(-9);
    EXPECT_EQ(boris.Heard("UserWalkOutside").GetText("userId"), ana.me().userId);
    EXPECT_TRUE(ana.heard.empty()) << "she walks already";
    // A position that is not a number is not passed on, and it doesn't replace the last good one
    // either: whoever joins later is told -9.
    go(NAN);
    EXPECT_TRUE(boris.heard.empty());
    const DataObject joined = Visitor(world, "Clara").Join("Park");
    EXPECT_EQ(joined.GetArray("users").GetObject(0).GetFloat("positionx"), -9);
}

TEST_F(VisitingTest, FullRoomsOpenAnother) {
    const DataObject rooms = ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 2})");
    const std::string pink =
        rooms.GetArray("roomInformation").GetObject(3).GetText("roomIdInstance");
    // Keeps all ten guests in the room until the end of the test; it is their presence that makes
    // it full for the host, who comes eleventh.
    std::vector<std::unique_ptr<Visitor>> guests;
    std::size_t pieces = 0;
    for (int i = 0; i < 10; ++i) {
        guests.push_back(std::make_unique<Visitor>(world, "Guest " + std::to_string(i)));
        pieces = guests.back()->Join(pink).GetArray("objects").size();
        EXPECT_EQ(guests.back()->me().room->roomIdInstance, pink);
    }
    // The additional room has as many pieces as the one it stands in for.
    EXPECT_EQ(ana.Join(pink).GetArray("objects").size(), pieces);
    EXPECT_EQ(ana.me().room->roomIdInstance, pink + "_1");
    EXPECT_EQ(ana.me().room->roomName, "Pink Room - 1");
    EXPECT_EQ(boris.Join(pink + "_1").GetArray("users").size(), 2u) << "friends can follow";
    // Both have to leave before the additional room is given up.
    ana.Join(home);
    boris.Join(home);
    EXPECT_FALSE(world.FindRoom(pink + "_1")) << "it lasts as long as its people";
}
