/*
 * Sends a visitor's commands to a home and checks three things: the reply, the messages the
 * visitor hears, and what is left after the world has been restarted. In the replies, state 0
 * means that a command was carried out and 2 that it was refused. Tests that restart keep their
 * first visitor in an inner scope, so that she is gone before the world she refers to; a new
 * visitor of the same name then finds the same home and bag.
 */
#include "server/StoredWorldTest.h"

#include <gmock/gmock.h>

using services::DataArray;
using services::DataObject;

namespace {

class HomeTest : public StoredWorldTest {
protected:
    // The first object of this kind in the bag.
    static std::string Of(Visitor& visitor, int idItem) {
        const WorldItem* item = visitor.me().Find(ItemType::OBJECT, idItem);
        // The word "none" stands in for a missing piece, so no null pointer is followed here.
        return item ? item->idInstance : "none";
    }
    static DataObject Add(Visitor& visitor, const std::string& instance, const char* cell) {
        return visitor.Ask(
            "AddObject",
            DataObject{}
                .PutText("idInstance", instance)
                .PutObject("object", DataObject{}.PutText("position", cell).PutInt("flip", 0)));
    }
    static std::optional<DataObject> Find(const DataObject& joined, const std::string& instance) {
        const DataArray& objects = joined.GetArray("objects");
        for (std::size_t i = 0; i < objects.size(); ++i) {
            // Returns a copy, which stays valid when the reply passed in is a temporary, as in
            // Find(ana.Join(home), chair).
            if (objects.GetObject(i).GetText("idInstance") == instance) return objects.GetObject(i);
        }
        return std::nullopt;
    }
};

constexpr int Chair = 1068, Table = 1041;

} // namespace

TEST_F(HomeTest, StaysAsItWasLeft) {
    std::string chair, home;
    {
        Visitor ana(*world, "Ana");
        home = ana.Home();
        const DataObject joined = ana.Join(home);
        EXPECT_EQ(joined.GetInt("state"), 0);
        EXPECT_EQ(joined.GetObject("roomData")->GetInt("roomId"), 3);
        EXPECT_EQ(joined.GetArray("objects").size(), 4u) << "floor and walls";
        EXPECT_EQ(joined.GetArray("users").GetObject(0).GetText("position"), "6,2,2,0");
        EXPECT_EQ(ana.heard.size(), 1u) << "he himself would stand there twice";

        // The id is kept because the chair leaves the bag once it is placed, and Of would then no
        // longer find this one there.
        chair = Of(ana, Chair);
        EXPECT_EQ(Add(ana, chair, "9,5,2,0").GetObject("object")->GetInt("idItem"), Chair);
        EXPECT_EQ(ana.Heard("RemoveItemFromBag").GetObject("object")->GetText("idInstance"), chair);
        EXPECT_EQ(Add(ana, chair, "12,5,2,0").GetInt("state"), 2) << "it stands already";
        EXPECT_EQ(Add(ana, Of(ana, Table), "9,5,2,0").GetInt("state"), 2) << "the chair is there";

        // Adds the chair's id to a command and returns only the state. The data is taken by value,
        // so the caller's object isn't changed.
        const auto edit = [&](const char* command, DataObject in) {
            return ana.Ask(command, in.PutText("idInstance", chair)).GetInt("state");
        };
        EXPECT_EQ(edit("MoveObject", DataObject{}.PutText("position", "10,5,2,0")), 0);
        // A refused move must leave the chair alone: it is still at 10,5 in the checks that
        // follow.
        EXPECT_EQ(edit("MoveObject", DataObject{}.PutText("position", "30,5,2,0")), 2);
        // The position sent here is not the chair's. The room hears 10,5,2,0, so a rotation takes
        // over the flip and ignores the position.
        EXPECT_EQ(
            edit("RotateObject", DataObject{}.PutText("position", "1,1,2,0").PutInt("flip", 1)), 0);
        EXPECT_EQ(ana.Heard("RotateObject").GetText("position"), "10,5,2,0");
        EXPECT_EQ(
            edit("ChangeColorObject", DataObject{}.PutInt("layerId", 1).PutInt("colorId1", 45)), 0);
        EXPECT_EQ(
            edit("ChangeColorObject", DataObject{}.PutInt("layerId", 1).PutInt("colorId1", 46)), 2)
            << "she doesn't own it";
        // Color 45 was accepted a moment ago, so it is the layer that gets this refused.
        EXPECT_EQ(
            edit("ChangeColorObject", DataObject{}.PutInt("layerId", 9).PutInt("colorId1", 45)), 2);
        ana.Ask("UserLeaveRoom");
        EXPECT_EQ(ana.heard.front().command, "UserLeaveRoom");
    }
    Restart();
    Visitor ana(*world, "Ana");
    const auto object = Find(ana.Join(home), chair);
    ASSERT_TRUE(object);
    EXPECT_EQ(object->GetText("position"), "10,5,2,0");
    EXPECT_EQ(object->GetInt("flip"), 1);
    EXPECT_EQ(object->GetArray("materialInstance").GetObject(1).GetInt("colorId1"), 45);
    // Seven objects while the chair stands in the room, eight once it has been taken back.
    EXPECT_EQ(ana.Ask("GetBagObjects").GetArray("objects").size(), 7u);

    EXPECT_EQ(ana.Ask("RemoveObject", DataObject{}.PutText("idInstance", chair)).GetInt("state"),
              0);
    EXPECT_EQ(ana.Ask("GetBagObjects").GetArray("objects").size(), 8u);
    EXPECT_EQ(ana.me().FindObject(chair)->materialInstance[1].colorId1, 45) << "as she painted it";
}

TEST_F(HomeTest, KeepsUpWithPiecesThatGetNewParts) {
    std::string home, chair;
    std::size_t parts = 0;
    {
        Visitor ana(*world, "Ana");
        for (WorldItem& item : ana.me().items) {
            // Every chair in the bag loses its last part, after the full number has been noted.
            // One of them then goes into the room and another stays in the bag, so the restart has
            // to complete both the room's pieces and the bag's.
            if (item.idItem != Chair || item.itemType != ItemType::OBJECT) continue;
            parts = item.materialInstance.size();
            item.materialInstance.pop_back();
        }
        home = ana.Home();
        ana.Join(home);
        chair = Of(ana, Chair);
        EXPECT_EQ(Add(ana, chair, "9,5,2,0").GetInt("state"), 0);
    }
    Restart();
    Visitor ana(*world, "Ana");
    EXPECT_EQ(ana.me().Find(ItemType::OBJECT, Chair)->materialInstance.size(), parts);
    EXPECT_EQ(Find(ana.Join(home), chair)->GetArray("materialInstance").size(), parts);
}

// It would hang in the air, where the next visitor's client can't put it.
TEST_F(HomeTest, KeepsWhatACarpetLiesOn) {
    constexpr int Platform = 1314, Carpet = 1183;
    Visitor ana(*world, "Ana");
    ana.Join(ana.Home());
    for (const int item : {Platform, Carpet}) {
        WorldChanges(*world, ana.me()).Give(ItemType::OBJECT, item);
    }
    const std::string platform = Of(ana, Platform), carpet = Of(ana, Carpet);
    EXPECT_EQ(Add(ana, platform, "9,5,2,0").GetInt("state"), 0);
    // The same x and y as the platform but one level higher, 3 instead of 2, so the carpet rests
    // on it.
    EXPECT_EQ(Add(ana, carpet, "9,5,3,0").GetInt("state"), 0);
    const auto remove = [&](const std::string& instance) {
        return ana.Ask("RemoveObject", DataObject{}.PutText("idInstance", instance))
            .GetInt("state");
    };
    // The same request is refused while the carpet lies there and accepted once it is gone, which
    // shows that the carpet was the reason.
    EXPECT_EQ(remove(platform), 2);
    EXPECT_EQ(remove(carpet), 0);
    EXPECT_EQ(remove(platform), 0);
}

TEST_F(HomeTest, IsWalkedACellATick) {
    Visitor ana(*world, "Ana");
    ana.Join(ana.Home());
    const auto steps = [&] { return ana.Heard("WalkAvatars").GetText("walkTiles"); };
    const std::string id = ana.me().userId;
    // She arrives at 6,2 and wants to go to 8,2, two cells away. The first step is already heard
    // with the command, and each further 300 milliseconds bring one message: the second step, then
    // an empty one to end the walk.
    ana.Ask("WalkAvatars", R"({"finalPosition": "8,2,2,0"})");
    EXPECT_EQ(steps(), id + ",7,2,2,4");
    Wait(300);
    EXPECT_EQ(steps(), id + ",8,2,2,4");
    Wait(300);
    EXPECT_EQ(steps(), "") << "she has arrived";
    // Forgets the messages of the walk, so that whatever is heard from here on would be new. After
    // the empty message there must be silence.
    ana.heard.clear();
    Wait(300);
    EXPECT_TRUE(ana.heard.empty());
}
