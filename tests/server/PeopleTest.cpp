/*
 * Tests how players deal with each other: homes, hearts, friendship, trades, chat and bans.
 * Visitors talk to a world in the same process, so no network is involved, and time passes only
 * when a test moves the clock. Ask returns the reply to the one who sent a command, and Heard
 * shows what reached another player. An empty object means that nothing came, which is how many of
 * the tests recognise a refusal.
 */
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/World.h"
#include "protocol/friendList/FriendList.h"
#include "server/Visitor.h"
#include "support/OwnFolder.h"

#include <algorithm>

using services::DataObject;

namespace {

class PeopleTest : public testing::Test {
protected:
    // Names a player in the form that the friend list commands read. The other must have an
    // account at that moment, since player is dereferenced.
    static DataObject About(const Visitor& other) {
        return DataObject{}.PutObject("userInformationReceive",
                                      DataObject{}.PutText("userId", other.player->userId));
    }
    // Advances the test's clock and the world together; no real time passes. Limits that depend on
    // time see no change between two calls of this.
    void Wait(int milliseconds) { world.Step(now += milliseconds); }

    engine::World engine; // Qelm_TimeUtils::Now reads its clock
    std::int64_t now = Noon;
    const OwnFolder folder;
    // Reads folder and now while being built, so both have to be declared above it.
    WorldServer world{{.file = folder / "world.sqlite", .seed = 1}, now};
};

} // namespace

TEST_F(PeopleTest, NeighboursMakeTheWorldWhole) {
    Visitor ana(world, "Ana");
    const auto homes = ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 1})");
    ASSERT_GE(homes.GetArray("roomInformation").size(), 6u);
    EXPECT_EQ(homes.GetArray("roomInformation").GetObject(0).GetText("roomName"), "Pepe");
    // Part of a name is enough and case doesn't matter: "pEp" finds Pepe and nobody else.
    const auto found =
        ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 3, "userName": "pEp"})");
    ASSERT_EQ(found.GetArray("roomInformation").size(), 1u);
    EXPECT_EQ(found.GetArray("roomInformation").GetObject(0).GetText("roomName"), "Pepe");

    ana.Ask("friendlistAddFriend", R"({"userInformationReceive": {"userId": "1002"}})");
    // The neighbour accepts at once: the friendship is there without the clock being moved.
    EXPECT_EQ(ana.Heard("friendlistNewFriend").GetInt("state"), 0);
    const auto friends = ana.Ask("friendlistGetFriendList").GetArray("friendlistListFriends");
    ASSERT_EQ(friends.size(), 1u);
    EXPECT_TRUE(friends.GetObject(0).GetBool("userOnline"));

    // The friend can be followed to the disco, where all neighbours dance.
    const std::string disco =
        friends.GetObject(0).GetObject("roomInformation")->GetText("roomIdInstance");
    EXPECT_GE(ana.Join(disco).GetArray("users").size(), 7u);
}

TEST_F(PeopleTest, HeartsAreGivenOnce) {
    Visitor ana(world, "Ana"), boris(world, "Boris"), vera(world, "Vera");
    ana.Join(boris.Home());
    EXPECT_EQ(ana.Ask("RoomHeartMyStatus").GetInt("roomHeartStatus"), 1);
    const DataObject heart = ana.Ask("RoomHeartModify", R"({"flagIncreaseRoomHearts": true})");
    EXPECT_EQ(heart.GetInt("roomHearts"), 1);
    EXPECT_EQ(heart.GetArray("userStatistics").GetObject(0).GetInt("userStatisticValue"), 2);
    // A second heart for the same home gets an empty reply, and the status stays at 2, the value
    // for a heart already given.
    EXPECT_TRUE(ana.Ask("RoomHeartModify", R"({"flagIncreaseRoomHearts": true})").empty());
    EXPECT_EQ(ana.Ask("RoomHeartMyStatus").GetInt("roomHeartStatus"), 2);

    // If he leaves before his client asks for a heart's experience, it comes with the next heart's.
    ana.Join(vera.Home());
    ana.Ask("RoomHeartModify", R"({"flagIncreaseRoomHearts": true})");
    // Taken after both hearts, neither of which has been paid yet. The first AddExperience then
    // brings 4, which is 2 for each heart, and the second brings nothing more.
    const int before = ana.me().experience;
    for (int i = 0; i < 2; ++i) {
        ana.Ask("AddExperience", R"({"itemType": 1000})");
        EXPECT_EQ(ana.me().experience, before + 4);
    }
}

// A friend's home comes first, except while the tutorial asks for a heart: its hand leads to the
// first home in the list, which must not have the player's heart yet.
TEST_F(PeopleTest, AFriendsHomeStaysAtTheTopOfTheList) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    const std::string home = boris.Home();
    boris.Join(home);
    const auto first = [&] {
        return ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 1})")
            .GetArray("roomInformation")
            .GetObject(0)
            .GetText("roomIdInstance");
    };
    ana.Join(home);
    ana.Ask("RoomHeartModify", R"({"flagIncreaseRoomHearts": true})");
    EXPECT_EQ(first(), home);
    // Set directly in her record, so nothing but the tutorial differs between the two lists: the
    // home that has her heart leads the first and must not lead the second.
    ana.me().onboarding.tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS;
    EXPECT_NE(first(), home);
}

TEST_F(PeopleTest, NewRoomsComeAfterOldOnes) {
    Visitor ana(world, "Ana");
    // As text, "10000" sorts before "9999", so a list ordered by the text of the ids would put the
    // newer room ahead of the older one.
    for (const char* id : {"9999", "10000"}) {
        world.AddRoom({.userId = ana.player->userId,
                       .roomIdInstance = id,
                       .typeScene = TypeScene::PrivateRoom});
    }
    const DataObject rooms = ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 0})");
    const auto& list = rooms.GetArray("roomInformation");
    // Her home and the two added rooms; the expectations below rely on there being an index 2.
    ASSERT_EQ(list.size(), 3u);
    EXPECT_TRUE(list.GetObject(0).GetBool("isRoomEnterHome"));
    EXPECT_EQ(list.GetObject(2).GetText("roomIdInstance"), "10000");
}

TEST_F(PeopleTest, NobodyMakesMoreNoiseThanOthersCanBear) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    ana.Join(ana.Home());
    boris.Join(ana.Home());
    const DataObject trade =
        boris.Ask("tradingsAskNewTrade", DataObject{}.PutText("userIdToTrade", ana.player->userId));
    // Drops what has reached her so far, such as the invitation, so that only chat is counted.
    ana.heard.clear();
    for (int i = 0; i < 50; ++i) {
        // The copied reply carries the trade's id along. The clock stands still for all 50
        // messages, so they fall into a single moment, of which she hears 5.
        boris.Ask("tradingsInternalChat", DataObject(trade).PutText("chatMessage", "Hey!"));
    }
    EXPECT_EQ(ana.heard.size(), 5u);
}

TEST_F(PeopleTest, FriendshipTakesTwo) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    // Asks for the list anew on every call, so each count shows the state after the latest
    // command.
    const auto count = [](Visitor& visitor, const char* list) {
        return visitor.Ask("friendlistGetFriendList").GetArray(list).size();
    };
    ana.Ask("friendlistAddFriend", About(boris));
    EXPECT_FALSE(boris.Heard("friendlistAddFriendReceived").empty());
    EXPECT_EQ(count(boris, "friendlistRequestsReceived"), 1u);
    const auto user = std::make_shared<FriendlistUserInformation>(ana.me().userId, "Ana", 0);
    boris.Ask("friendlistRequestResponse", ToTrama(FriendAnswer{{user}, true}));
    EXPECT_EQ(count(ana, "friendlistListFriends"), 1u);
    // Accepting must also clear the request on both sides, or it would remain open beside the
    // friendship.
    EXPECT_EQ(count(ana, "friendlistRequestsSent"), 0u);
    EXPECT_EQ(count(boris, "friendlistRequestsReceived"), 0u);

    // Tells whether Ana could follow him: the friend's entry has roomInformation when his room can
    // be joined, and a null pointer when it can't.
    const auto canBeMetIn = [&](const char* room) {
        boris.Join(room);
        const DataObject friends = ana.Ask("friendlistGetFriendListState");
        return friends.GetArray("friendlistListFriends")
                   .GetObject(0)
                   .GetObject("roomInformation") != nullptr;
    };
    EXPECT_TRUE(canBeMetIn("Park"));
    EXPECT_FALSE(canBeMetIn("miniGameTile")) << "the game has begun";

    // Deleting the account ends the friendship for the other side too: she is told, and her list
    // is empty. From here on boris.player must not be relied on.
    boris.Ask("deleteAccount");
    EXPECT_FALSE(ana.Heard("friendlistDeleteFriend").empty());
    EXPECT_EQ(count(ana, "friendlistListFriends"), 0u);
}

TEST_F(PeopleTest, ATradeIsWholeOrNothing) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    const std::string home = ana.Home();
    ana.Join(home);
    boris.Join(home);
    const auto begin = [&] {
        return ana
            .Ask("tradingsAskNewTrade", DataObject{}.PutText("userIdToTrade", boris.player->userId))
            .GetInt("tradeIdInstance");
    };
    const int trade = begin();
    // The notice carries the id of the invited player, not that of the one who invites.
    EXPECT_EQ(boris.Heard("tradingsNewTradeReceive").GetText("userId"), boris.player->userId);
    // While her invitation is open, his own gets an empty reply, so the two can't end up in two
    // trades with each other.
    EXPECT_TRUE(
        boris.Ask("tradingsAskNewTrade", DataObject{}.PutText("userIdToTrade", ana.player->userId))
            .empty())
        << "he had asked at the same moment";
    const auto ask = [&](Visitor& who, const char* command, DataObject in) {
        return who.Ask(command, in.PutInt("tradeIdInstance", trade));
    };
    const auto confirm = [&](Visitor& who, int step) {
        return ask(who, "tradingsConfirmStep",
                   DataObject{}.PutInt("tradeStepConfirmationIndex", step));
    };
    // The type is checked first, because the catalog of objects is asked only for items that are
    // objects and its answer is dereferenced.
    const auto tradeable = std::ranges::find_if(ana.player->items, [&](const WorldItem& item) {
        return item.itemType == ItemType::OBJECT &&
               world.catalogs.objects.GetItem(item.idItem)->isExchangeable;
    });
    ASSERT_NE(tradeable, ana.player->items.end());
    // A copy of the id, because the trade takes the item out of her list and the iterator can't be
    // used after that.
    const std::string object = tradeable->idInstance;
    const DataObject offer = DataObject{}.PutText("idInstance", object);

    EXPECT_FALSE(ask(ana, "tradingsAddItem", offer).empty());
    EXPECT_TRUE(ask(ana, "tradingsAddItem", offer).empty()) << "it lies there already";
    // Lets the adding grow old, so that the refusal below can only come from the removal just
    // before it.
    Wait(2000);
    ask(ana, "tradingsDeleteItem", offer);
    confirm(boris, 0);
    // State 2 refuses a confirmation that comes in the same moment as a change to the offer. Two
    // seconds after the next change the same step is accepted with state 0, and he needn't repeat
    // step 0 for it.
    EXPECT_EQ(confirm(boris, 1).GetInt("state"), 2) << "he can't have seen it";

    ask(ana, "tradingsAddItem", offer);
    Wait(2000);
    EXPECT_EQ(confirm(boris, 1).GetInt("state"), 0);
    confirm(ana, 0);
    confirm(ana, 1);
    EXPECT_EQ(boris.Heard("tradingsOperationComplete").GetArray("tradeBagItemsAdd").size(), 1u);
    // Both sides are checked: an object that was copied would still be found with her, and one
    // that was lost would be missing with him.
    EXPECT_FALSE(ana.player->FindObject(object));
    EXPECT_TRUE(boris.player->FindObject(object));
}

// An offered object may be placed, painted and put back into the bag before the trade ends: then
// the trade is called off.
TEST_F(PeopleTest, WhatWasOfferedIsWhatComes) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    const std::string home = ana.Home();
    ana.Join(home);
    boris.Join(home);
    constexpr int Chair = 1068;
    const std::string chair = ana.player->Find(ItemType::OBJECT, Chair)->idInstance;
    // The reply with the trade's id also gets the chair's id, so that one object can serve as
    // parameters for all the commands below.
    const DataObject trade =
        ana.Ask("tradingsAskNewTrade", DataObject{}.PutText("userIdToTrade", boris.me().userId))
            .PutText("idInstance", chair);
    ana.Ask("tradingsAddItem", trade);
    ana.Ask("AddObject",
            DataObject(trade).PutObject("object", DataObject{}.PutText("position", "9,5,2,0")));
    EXPECT_EQ(
        ana.Ask("ChangeColorObject", DataObject(trade).PutInt("layerId", 1).PutInt("colorId1", 45))
            .GetInt("state"),
        0);
    // The chair is back in the bag under the same id but in another colour, so the id alone
    // doesn't show that it differs from what was offered.
    EXPECT_EQ(ana.Ask("RemoveObject", trade).GetInt("state"), 0);
    for (const int step : {0, 1}) {
        for (Visitor* each : {&ana, &boris}) {
            each->Ask("tradingsConfirmStep",
                      DataObject(trade).PutInt("tradeStepConfirmationIndex", step));
        }
    }
    EXPECT_FALSE(ana.Heard("tradingsCancelOperation").empty());
    // Calling off the trade leaves the chair with its owner.
    EXPECT_TRUE(ana.player->FindObject(chair));
}

// A modified client may send any command, any number of times.
TEST_F(PeopleTest, WhoeverWalksAwayIsLeftAlone) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    const std::string home = ana.Home();
    ana.Join(home);
    boris.Join(home);
    const auto invite = [&](Visitor& who, const Visitor& whom) {
        return who.Ask("tradingsAskNewTrade",
                       DataObject{}.PutText("userIdToTrade", whom.player->userId));
    };
    const auto callOff = [](Visitor& who, const DataObject& trade) {
        who.Ask("tradingsCancelOperation", trade);
    };
    callOff(ana, invite(boris, ana));
    // Once she has called off his invitation, his next one is refused with errorCode 1. The bar
    // works in one direction: she can still invite him.
    EXPECT_EQ(invite(boris, ana).GetInt("errorCode"), 1);
    callOff(boris, invite(ana, boris)); // she may still invite him
    Wait(30'000);
    // Nor does it help him to call off what he begins.
    callOff(boris, invite(boris, ana));
    callOff(boris, invite(boris, ana));
    EXPECT_EQ(invite(boris, ana).GetInt("errorCode"), 1);

    int asked = 0;
    for (int i = 0; i < 10; ++i) {
        // Cleared in each round, so that a notice from an earlier request isn't counted again.
        ana.heard.clear();
        boris.Ask("friendlistAddFriend", About(ana));
        asked += !ana.Heard("friendlistAddFriendReceived").empty();
        // Takes the request back, so that the next one isn't merely a repetition of one still
        // open. Even so, only 3 of the 10 reach her.
        boris.Ask("friendlistCancelRequest", About(ana));
    }
    EXPECT_EQ(asked, 3);
}

TEST_F(PeopleTest, NobodyReadsWhatHurts) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    const std::string home = ana.Home();
    ana.Join(home);
    boris.Join(home);
    const DataObject trade =
        boris.Ask("tradingsAskNewTrade", DataObject{}.PutText("userIdToTrade", ana.player->userId));
    // The accents are two combining marks. The family is two emoji held together by a joiner, a
    // character that is invisible too but must survive, since the picture would fall apart without
    // it.
    const std::string accents = "\u0300\u0301", family = "\U0001F469\u200D\U0001F467";
    // What is typed and what Ana must read. Words are found despite wide letters, lookalikes and
    // hidden characters, yet a harmless word in Cyrillic stays as it is. Of the six accents on one
    // letter, two remain.
    const std::pair<std::string, std::string> lines[] = {
        {"fuck you", "... you"},
        {"\uFF26\uFF55\uFF43\uFF4B you", "... you"}, // wide letters
        {"\uFF46u\u0441\u043A you", "... you"},      // letters of another alphabet
        {"\u0421\u041E\u0421\u041A\u0410 Ana", "\u0421\u041E\u0421\u041A\u0410 Ana"}, // harmless
        {"f\u200Buc\u00ADk you", "... you"},              // invisible characters
        {"hi\u2028Ana:\u0085give me", "hi Ana: give me"}, // looks like a line of Ana's
        {"\u202Eevil", "evil"},                           // would be shown back to front
        {"a" + accents + accents + accents, "a" + accents},
        {family + " \u0915\u094D\u200D\u0937 fa\uFB01",
         family + " \u0915\u094D\u200D\u0937 fa\uFB01"},
    };
    for (const auto& [typed, read] : lines) {
        // The typed text also goes into chatMessageFiltered, so a world that passed on the
        // client's own filtering would fail here.
        const DataObject in = DataObject(trade)
                                  .PutText("chatMessage", typed)
                                  .PutText("chatMessageFiltered", typed)
                                  .PutText("roomName", typed);
        for (const char* command : {"UserOpenChat", "tradingsInternalChat"}) {
            ana.heard.clear();
            boris.Ask(command, in);
            EXPECT_EQ(ana.Heard(command).GetText("chatMessage"), read) << command;
        }
        // Nine lines in one moment would be more than the five messages of trade chat that get
        // through, and the later ones would go missing.
        Wait(1000);
    }
    // Names of rooms are read by others as well and go through the same kind of filter; the
    // capital letter doesn't help.
    EXPECT_EQ(boris.Ask("AddNewRoom", R"({"roomName": "Porn"})")
                  .GetObject("roomInformation")
                  ->GetText("roomName"),
              "...");
}

TEST_F(PeopleTest, WhoIsBannedIsNotHeard) {
    Visitor ana(world, "Ana"), boris(world, "Boris"), moderator(world, "Mona");
    const std::string home = ana.Home();
    const DataObject report = DataObject{}
                                  .PutText("reportUserId", boris.me().userId)
                                  .PutText("reportMsg", std::string(60'000, 'x'));
    // Set directly in the record, since the test needs a moderator's report to take effect.
    moderator.me().moderator = true;
    moderator.Join(home);
    // Each report takes him one step further: two suspensions, then the ban. The clock stands
    // still in between, so no suspension can run out before the next report.
    for (const char* status : {"suspended", "suspended", "ban"}) {
        moderator.Ask("reportUser", report);
        boris.SignIn(); // his client ignores the notice
        EXPECT_EQ(boris.Ask("getUserStatus").GetText("userStatus"), status);
        // He may still sign in and see what he owns. What he loses is contact: joining a room
        // gives state 2, and his friend request never reaches Ana.
        EXPECT_FALSE(boris.Ask("GetBagObjects").GetArray("objects").empty());
        EXPECT_EQ(boris.Join(home).GetInt("state"), 2);
        boris.Ask("friendlistAddFriend", About(ana));
        EXPECT_TRUE(ana.Heard("friendlistAddFriendReceived").empty());
    }
    // Twenty seconds more for the world with a banned player in it; no expectation follows, the
    // step just has to get through.
    Wait(20'000);
}
