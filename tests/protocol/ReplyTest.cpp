/*
 * Plays the server's part: scripted answers go through the bus, and the tests check what
 * subscribers hear, what the typed replies hold and what changes in the shared GameData. Answer
 * delivers one reply and returns what was heard as lines of name and state, such as
 * "MoveObject:3"; Asked sends the request first; Read hands back the typed reply itself. Catalogs
 * must be filled before a reply that names their items is delivered, because replies look the
 * items up. Since the tests sign in as "me", that userId in the JSON means this player and "you"
 * means somebody else.
 */
#include "protocol/Fixture.h"

#include "data/bags/TaskBag.h"
#include "protocol/Commands.h"
#include "protocol/avatar/Skin.h"
#include "protocol/avatar/Walking.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/catalogs/CatalogDownloads.h"
#include "protocol/connection/Account.h"
#include "protocol/dropSystem/Drops.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/gameRoom/GameRoom.h"
#include "protocol/outside/Stations.h"
#include "protocol/room/JoinRoom.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/store/Purchases.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/trading/Trading.h"
#include "protocol/tutorials/Steps.h"
#include "protocol/user/GetConfig.h"
#include "protocol/user/Prizes.h"
#include "protocol/user/Reports.h"

using testing::ElementsAre;
using testing::IsEmpty;

class Replies : public ProtocolTest {
protected:
    Replies() {
        Connect();
        EnterRoom();
        SignIn("me");
    }

    // Sends the request first: some answers are dropped when nobody waits for them.
    Lines Asked(const Qelm_AbstractTrama& request, std::string_view json) {
        // The answer goes out under the request's own TramaID, but it may be heard under another
        // name: the reply to OutputJoinRoomRequest is heard as "JoinRoom", and the one to
        // OutputGetConfig as "ConfigWithClient".
        bus.Send(request);
        return Answer(std::string(request.TramaID()), json);
    }
};

// Each command has its own way to treat replies whose state isn't 0.
TEST_F(Replies, TellOfFailuresByTheirRules) {
    // An expected silence further down proves something just for names subscribed here.
    // GetBubbleStatus is missing because its reply would be heard as ShowBubble.
    Listen({"MoveObject",
            "AddObject",
            "RemoveObject",
            "JoinRoom",
            "deleteAccount",
            "CanAddNewRoom",
            "BuyItemFromCatalog",
            "CraftItem",
            "AddExperience",
            "RoomHeartModify",
            "banUser",
            "dropItemCollect",
            "dropItemAdd",
            "dropSystemStatus",
            "dropSystemNpcReward",
            "gameRoomPrize",
            "TaskComplete",
            "TreeComponentCollection",
            "friendlistNewFriend",
            "tradingsAskNewTrade",
            "tradingsConfirmStep",
            "UserSetEmoji",
            "UserStatisticsInfo",
            "ContextTutorialStepComplete",
            "ConfigWithClient",
            "ShowBubble"});
    // State 3 is neither 0 nor 2, so the results can be told apart: a command that passes on the
    // server's state shows 3, and one that puts its own failure in its place shows 2.
    const std::string_view state3 = R"({"state": 3, "idInstance": "o1"})";

    // With these commands a state other than 0 leaves nothing to hear, not even a failure. The
    // name is streamed into the message because the loop would otherwise hide which command broke
    // the rule.
    for (const char* dropped :
         {"RoomHeartModify", "banUser", "dropItemCollect", "gameRoomPrize", "TaskComplete",
          "friendlistNewFriend", "tradingsConfirmStepOtherUser", "GetBubbleStatus"}) {
        EXPECT_THAT(Answer(dropped, state3), IsEmpty()) << dropped;
    }
    // Three rules side by side: the object edits keep the server's 3, the purchases, the
    // experience and the tree turn it into 2, and the emoji is still announced with 0.
    EXPECT_THAT(Answer("MoveObject", state3), ElementsAre("MoveObject:3"));
    EXPECT_THAT(Answer("RemoveObject", state3), ElementsAre("RemoveObject:3"));
    EXPECT_THAT(Answer("BuyItemFromCatalog", state3), ElementsAre("BuyItemFromCatalog:2"));
    EXPECT_THAT(Answer("CraftItem", state3), ElementsAre("CraftItem:2"));
    EXPECT_THAT(Answer("AddExperience", state3), ElementsAre("AddExperience:2"));
    EXPECT_THAT(Answer("TreeComponentCollection", state3),
                ElementsAre("TreeComponentCollection:2"));
    EXPECT_THAT(Answer("UserSetEmoji", state3), ElementsAre("UserSetEmoji:0"));

    // The same rules for commands whose request goes out first: deleteAccount and
    // dropSystemNpcReward keep the 3, JoinRoom turns it into 2 and dropSystemStatus stays silent.
    EXPECT_THAT(Asked(OutputDeleteAccount(), state3), ElementsAre("deleteAccount:3"));
    EXPECT_THAT(Asked(OutputJoinRoomRequest(), state3), ElementsAre("JoinRoom:2"));
    EXPECT_THAT(Asked(OutputDropSystemStatus(), state3), IsEmpty());
    EXPECT_THAT(Asked(OutputDropSystemNpcReward(), state3), ElementsAre("dropSystemNpcReward:3"));
    // These two answers carry no state at all. They fail by their content: an empty
    // prizeBundleData and a configuration without any field both end as state 2.
    EXPECT_THAT(Asked(OutputContextTutorialStepComplete(), R"({"prizeBundleData": []})"),
                ElementsAre("ContextTutorialStepComplete:2"));
    EXPECT_THAT(Asked(OutputGetConfig(), "{}"), ElementsAre("ConfigWithClient:2"));
}

TEST_F(Replies, EditsNameTheObjectAndWhatBecameOfIt) {
    // The text "1,2,3,0" holds the three coordinates and then the tile's type, in the order in
    // which OutputMoveObject writes them. Flip 2 is G180, as flip 1 is G90 in the requests.
    const auto moved = Read<IncomingMoveObject>(
        "MoveObject", R"({"idInstance": "o1", "position": "1,2,3,0", "flip": 2})");
    EXPECT_EQ(moved->position, (Tile{1, 2, 3}));
    EXPECT_EQ(moved->flip, FlipTypes::G180);
    // A refused move has no position and no flip, yet it must still be readable and name its
    // object, or a listener could not tell which edit failed.
    EXPECT_EQ(
        Read<IncomingMoveObject>("MoveObject", R"({"state": 1, "idInstance": "o1"})")->idInstance,
        "o1");

    // The reply carries just the idItem, and objCat is found through the object catalog, so item 4
    // has to be there first.
    Fill(GameData::objectCatalog(), {4});
    const auto added = Read<IncomingAddObject>(
        "AddObject", R"({"object": {"idItem": 4, "idInstance": "o2", "position": "1,1,0,0"}})");
    // This check must stop the test: if the item were not found, reading roomObjectData below
    // could go through a null pointer.
    ASSERT_EQ(added->state(), 0);
    EXPECT_EQ(added->idInstance, "o2") << "named in the object alone";
    EXPECT_EQ(added->roomObjectData->objCat->idItem, 4);

    // Item 5 is not in the catalog filled above. The reply then becomes a failure with state 2
    // that still names "o3", and the log gets a line with the same idInstance.
    const auto unknown = Read<IncomingAddObject>("AddObject", R"({"idInstance": "o3",
        "object": {"idItem": 5, "idInstance": "o3", "position": "1,1,0,0"}})");
    EXPECT_EQ(unknown->state(), 2);
    EXPECT_EQ(unknown->idInstance, "o3");
    EXPECT_TRUE(log.Has("className:SmartfoxManager:OnAddObject\n msg:idInstance:o3"));
}

TEST_F(Replies, OneThatIsBrokenCostsALineAndNotTheOthers) {
    Listen({"MoveObject", "UserSetEmoji", "dropItemCollect", "UserLevelUp"});
    // All six replies are queued before the single step. UserLevelUp comes last, so hearing it
    // proves that none of the five before it stopped the queue: a short position, a number in
    // place of a text, a number in place of a list, a command without a listener and a reply
    // without an object.
    server->Respond("MoveObject", Object(R"({"idInstance": "o1", "position": "1,2"})"));
    server->Respond("MoveObject", Object(R"({"idInstance": 5})"));
    server->Respond("dropItemCollect", Object(R"({"objects": 1})"));
    server->Respond("Unheard", Object("{}"));
    server->Push({.kind = services::GameServerEvent::Kind::ExtensionResponse,
                  .command = "UserSetEmoji"}); // without an object
    server->Respond("UserLevelUp", Object(R"({"userId": "you", "level": 3})"));
    world.Step(0.02f);
    // MoveObject, UserSetEmoji and dropItemCollect are subscribed too, so this list also shows
    // that no half-read reply reaches a listener.
    EXPECT_THAT(Heard(), ElementsAre("UserLevelUp:0"));
    EXPECT_EQ(
        std::ranges::count_if(
            log.lines, [](const auto& line) { return line.find("SmartfoxManager:") != line.npos; }),
        3);
}

// Bags and numbers are updated just before the reply is heard, or for some commands just after.
TEST_F(Replies, ApplyRewardsInTheirOrder) {
    Listen({"AddItemToBag", "AddItemsToBag", "UserStatisticsInfo", "UserStatisticsInfoNoAuto",
            "BuyItemFromCatalog", "CraftItem", "MiniGameComplete", "BubbleComponentCollection",
            "TreeComponentCollection", "BirdFlyOut", "RoomHeartModify", "UserChangeSkin",
            "ComponentCollectionTutorial", "OnboardingStepComplete", "secretCode", "AddExperience",
            "BuyBankBundle", "tradingsChangeUserFlagForTrading"});
    Fill(GameData::emojiCatalog(), {1});
    // One reward serves every command below. It has both a single "object" and an empty "objects"
    // list, since some commands announce AddItemToBag and others AddItemsToBag; the empty list is
    // announced as well. Statistic 0 is the coins, so its value 70 must show up in
    // userInformation.
    const std::string reward = R"("object": {"itemType": 10, "idItem": 1}, "objects": [],
        "userStatistics": [{"userId": "me", "userStatisticId": 0, "userStatisticValue": 70}])";
    // The two texts differ in the userId alone, so a different result for the same command can
    // come from nothing but whose reward it is.
    const std::string mine = "{\"userId\": \"me\", \"treeResult\": true, " + reward + "}";
    const std::string yours = "{\"userId\": \"you\", \"treeResult\": true, " + reward + "}";

    // ElementsAre compares the order too. The command's own reply has to be last, so that its
    // listener already finds the new bag and the new numbers.
    const auto first = [](const char* command) {
        return ElementsAre("AddItemToBag:0", "UserStatisticsInfo:0", command);
    };
    const auto allFirst = [](const char* command) {
        return ElementsAre("AddItemsToBag:0", "UserStatisticsInfo:0", command);
    };
    EXPECT_THAT(Answer("BuyItemFromCatalog", mine), first("BuyItemFromCatalog:0"));
    EXPECT_EQ(GameData::userInformation().coins, 70);
    EXPECT_THAT(Answer("CraftItem", mine), first("CraftItem:0"));
    // A mini game's reward is applied although the reply names "you". BubbleComponentCollection
    // does look at the userId: for "you" its own line is heard and nothing is announced for the
    // bag or the numbers.
    EXPECT_THAT(Answer("MiniGameComplete", yours), allFirst("MiniGameComplete:0"));
    EXPECT_THAT(Answer("BubbleComponentCollection", mine), allFirst("BubbleComponentCollection:0"));
    EXPECT_THAT(Answer("BubbleComponentCollection", yours),
                ElementsAre("BubbleComponentCollection:0"));
    // A missing "objects" list is not the same as an empty one: the whole reply is dropped, with a
    // line in the log.
    EXPECT_THAT(Answer("BubbleComponentCollection", R"({"userId": "you"})"), IsEmpty());
    EXPECT_TRUE(log.Has("SmartfoxManager:OnBubbleComponentCollection\n msg:objects == null"));
    EXPECT_THAT(Answer("TreeComponentCollection", mine), allFirst("TreeComponentCollection:0"));
    // With treeResult false the reply needs no objects and no statistics, and it is heard alone
    // with state 0.
    EXPECT_THAT(Answer("TreeComponentCollection", R"({"userId": "me", "treeResult": false})"),
                ElementsAre("TreeComponentCollection:0"));
    // These two announce the numbers and leave the bag alone, even though the same reply also
    // carries an object.
    EXPECT_THAT(Answer("RoomHeartModify", mine),
                ElementsAre("UserStatisticsInfo:0", "RoomHeartModify:0"));
    EXPECT_THAT(Answer("tradingsChangeUserFlagForTrading", mine),
                ElementsAre("UserStatisticsInfo:0", "tradingsChangeUserFlagForTrading:0"));

    // Here the numbers come before the bag, the reverse of the purchases above; the command itself
    // is still last.
    EXPECT_THAT(Asked(OutputUserChangeSkin(), mine),
                ElementsAre("UserStatisticsInfo:0", "AddItemsToBag:0", "UserChangeSkin:0"));
    // From here two commands are heard before their rewards, so their listeners can't count on the
    // new bag or numbers yet.
    EXPECT_THAT(Asked(OutputBirdFlyOut(), mine),
                ElementsAre("BirdFlyOut:0", "UserStatisticsInfo:0"));
    EXPECT_THAT(
        Asked(OutputComponentCollectionTutorial(), mine),
        ElementsAre("ComponentCollectionTutorial:0", "AddItemsToBag:0", "UserStatisticsInfo:0"));

    // No line for the statistics is heard here, neither UserStatisticsInfo nor
    // UserStatisticsInfoNoAuto. HoldWhenNobodyHearsThem shows that the coins of such a reply are
    // applied all the same.
    EXPECT_THAT(Answer("AddExperience", mine), ElementsAre("AddItemsToBag:0", "AddExperience:0"));
    // After these two the numbers are announced as UserStatisticsInfoNoAuto, so a listener of
    // UserStatisticsInfo alone does not hear of them.
    EXPECT_THAT(
        Asked(OutputOnboardingStepComplete(), mine),
        ElementsAre("OnboardingStepComplete:0", "AddItemsToBag:0", "UserStatisticsInfoNoAuto:0"));
    EXPECT_THAT(Asked(OutputSecretCode(), mine),
                ElementsAre("secretCode:0", "AddItemsToBag:0", "UserStatisticsInfoNoAuto:0"));
}

// The screen that asked may be gone, or may have given up.
TEST_F(Replies, HoldWhenNobodyHearsThem) {
    Fill(GameData::emojiCatalog(), {1});
    Fill(GameData::taskCatalog(), {1});
    // The same prize is put both at the top of the answer and inside prizeBundleData, so that one
    // text suits commands that look for it in different places.
    const std::string prize = R"("objects": [{"itemType": 10, "idItem": 1}],
        "userStatistics": [{"userId": "me", "userStatisticId": 0, "userStatisticValue": 70}])";
    const std::string answer = R"({"userId": "me", "idInstance": "mission", "tutorialStatus": 2,
        "contextTutorialId": 4, "treeResult": true, "prizeBundleData": [{)" +
                               prize + "}], " + prize + "}";
    // A reference and not a copy, so that the checks below see what the replies change in the
    // shared data.
    UserInformation& me = GameData::userInformation();
    // The bag and the test share this object. The answer names it with idInstance "mission", so
    // its complete flag can be read here after the loop without a new lookup.
    const auto mission =
        std::make_shared<TaskBagItem>(*GameData::taskCatalog().GetItemByIndex(0), "mission", 0);
    GameData::tutorialMissionsBag().Initialize({mission});

    for (const char* command :
         {"AddExperience", "BuyBankBundle", "CollectPendingPrizes", "ComponentCollectionTutorial",
          "ContextTutorialStepComplete", "LinkAccount", "OnboardingStepComplete", "TaskComplete",
          "TutorialMissionComplete", "UserChangeSkin", "creditPurchase", "dropItemCollect",
          "dropSystemNpcReward", "gameRoomPrize", "secretCode"}) {
        // Set back to 5 for each command. Otherwise the 70 from the command before would let one
        // pass that gives nothing.
        me.coins = 5;
        Answer(command, answer);
        EXPECT_EQ(me.coins, 70) << command;
    }
    // These come from the same answer: idItem 1 went into the emoji bag, contextTutorialId 4 is
    // PLACE_AN_ITEM and tutorialStatus 2 is TUTORIAL_MISSIONS.
    EXPECT_TRUE(GameData::emojiBag().GetItemById(1));
    EXPECT_EQ(me.onboardingStatus.contextTutorialID, ContextTutorialId::PLACE_AN_ITEM);
    EXPECT_EQ(me.onboardingStatus.tutorialStatus,
              OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS);
    EXPECT_TRUE(mission->complete);

    // Everybody in the room hears of another player's prize. It must not change this player's
    // coins.
    me.coins = 5;
    Answer("dropItemCollect", R"({"userId": "you", )" + prize + "}");
    EXPECT_EQ(me.coins, 5);

    // An answer that is dropped when nobody waits for it must not give anything.
    const services::GameServerRoom room{7, "room"};
    // Calls the readers straight from the command table, with no request and no bus between. A
    // reader that already pays out while it reads would change the 5 coins, so a command with such
    // a reader can't be marked as awaited. A new command in the table is covered without a change
    // here.
    for (const auto& [name, command] : Commands::All()) {
        if (!command.awaited) continue;
        // The coins are compared after the catch, so a reader that pays first and then fails on a
        // missing field is found too.
        try {
            command.read({.kind = services::GameServerEvent::Kind::ExtensionResponse,
                          .command = std::string(name),
                          .params = Object(answer),
                          .room = room});
        } catch (const std::exception&) { // this answer lacks some of its fields
        }
        EXPECT_EQ(me.coins, 5) << name << " must not be awaited";
    }
}

TEST_F(Replies, ChangeOnlyTheOwnNumbers) {
    Lines changes;
    // Called once for each number that is applied, which lets the test see the single changes and
    // not just their final result.
    SmartfoxManager::OnStatisticUpdate +=
        {&ear, [&](const UserStatisticInformation& change) {
             changes.push_back(std::to_string(static_cast<int>(change.userStatisticId)));
         }};
    // The second entry is the trap: it would set the coins, statistic 0, to 9, but it belongs to
    // "you". So the changes are 4, 7 and 8, and the coins stay 0.
    Answer("UserStatisticsInfo", R"({"userStatistics": [
        {"userId": "me", "userStatisticId": 4, "userStatisticValue": 0},
        {"userId": "you", "userStatisticId": 0, "userStatisticValue": 9},
        {"userId": "me", "userStatisticId": 7, "userStatisticValue": 9},
        {"userId": "me", "userStatisticId": 8, "userStatisticValue": 2}]})");
    EXPECT_THAT(changes, ElementsAre("4", "7", "8"));
    EXPECT_EQ(GameData::userInformation().coins, 0);
    EXPECT_TRUE(GameData::userInformation().disableTrades);
    EXPECT_THAT(analytics.events(), ElementsAre("custom_run_out_of_energy"));
}

TEST_F(Replies, JoiningARoomBringsAllThatIsInIt) {
    // The answer below gives no more than roomId 5. The size 20 that is checked later can come
    // from this catalog entry alone.
    GameData::roomDataCatalog().Initialize({{.idRoom = 5, .maxx = 20, .startZoom = 1}});
    // Joins a room once and returns a copy of the reply, or nothing if no JoinRoom was heard. The
    // copy is needed because the callback gets just a reference to the reply.
    const auto join = [this](std::string_view json) {
        std::optional<IncomingJoinRoom> joined;
        const Qelm_Multiuser::TramaCallback keep{&ear,
                                                 [&](const Qelm_AbstractIncomingTrama& trama) {
                                                     joined.emplace(*trama.As<IncomingJoinRoom>());
                                                 }};
        bus.Suscribe("JoinRoom", keep);
        bus.Send(OutputJoinRoomRequest({"r1", 5, 1}));
        server->Respond("JoinRoomRequest", Object(json), services::GameServerRoom{42, "r1"});
        world.Step(0.02f);
        // The callback writes to a local variable of this lambda, so it must be gone before the
        // return; a later JoinRoom would otherwise write to memory that is no longer there.
        bus.Unsuscribe("JoinRoom", keep);
        return joined;
    };
    // One bad entry must not cost the whole room: "lost" has a position that can't be read and is
    // left out, so one of the two users remains. For "you" the position gives gridy 5, and
    // orientation 11 comes out as 5. The gameRoomData here leads to no gameRoomParameters.
    const auto room = join(R"({"roomData": {"roomId": 5}, "userId": "me", "roomHearts": 3,
        "users": [{"userId": "you", "position": "4,5,0,0", "orientation": 11},
                  {"userId": "lost", "position": "here"}],
        "sittables": [{"userId": "you", "idInstance": "chair"}],
        "gameRoomData": {"roomId": 1}})");
    ASSERT_TRUE(room);
    EXPECT_EQ(room->roomData.maxx, 20);
    ASSERT_EQ(room->listAvatars.size(), 1u);
    EXPECT_EQ(room->listAvatars[0].gridy, 5);
    EXPECT_EQ(room->listAvatars[0].orientation, 5);
    EXPECT_EQ(room->listSeatUnit.size(), 1u);
    EXPECT_FALSE(room->gameRoomParameters);

    // The server has moved the player even if the room can't be shown.
    EXPECT_EQ(Sent(OutputUserLeaveRoom())->room->id, 42);
    // Puts the player back into the fixture's room, so that the 42 expected at the end comes from
    // the failed join below and not from the first one.
    EnterRoom();
    EXPECT_FALSE(join("{}"));
    EXPECT_TRUE(log.Has("className:OutputJoinRoomRequest:FromTrama"));
    EXPECT_EQ(Sent(OutputUserLeaveRoom())->room->id, 42);
}

TEST_F(Replies, DownloadsArriveInTheOrderOfTheirCatalogsAndBags) {
    // Writes the ids as one text, so that order and content are compared together. Bag entries
    // reach their id through getObjCat and catalog items have it themselves; the choice is made at
    // compile time, because the other branch would not compile.
    const auto ids = [](const auto& items) {
        std::string text;
        for (const auto& item : items) {
            if constexpr (requires { item->getObjCat(); }) {
                text += std::to_string(item->getObjCat()->idItem) + " ";
            } else {
                text += std::to_string(item.idItem) + " ";
            }
        }
        return text;
    };
    // The 5 in the list is no object and is skipped. The items arrive as 9 and 2 and come out as 2
    // and 9.
    bus.Send(OutputGetCatalogObjects());
    EXPECT_EQ(ids(Read<IncomingGetCatalogObjects>(
                      "GetCatalogObjects", R"({"objects": [{"idItem": 9}, {"idItem": 2}, 5]})")
                      ->items),
              "2 9 ");
    // Colors are sorted by orderInCatalog with the highest first: item 2 has order 5 and goes
    // before item 1 with order 1.
    bus.Send(OutPutGetCatalogColors());
    EXPECT_EQ(ids(Read<IncomingGetCatalogColors>("GetCatalogColors", R"({"colors": [
                      {"idItem": 1, "orderInCatalog": 1, "color": "ffffff"}, {"idItem": 2, "orderInCatalog": 5, "color": "ffffff"}]})")
                      ->items),
              "2 1 ");

    std::vector<ComponentCatalogItem> rows(3);
    // Gives the ids 3, 5 and 7, of which 7 is not active in the catalog.
    for (int i = 0; i < 3; ++i) {
        rows[i].idItem = 3 + 2 * i;
        rows[i].activeInCatalog = i < 2;
    }
    ASSERT_TRUE(GameData::componentCatalog().Initialize(rows));
    // The answer holds 7, 5 and 3. The inactive 7 is left out of the bag, and the other two come
    // out in the catalog's order and not in the answer's.
    bus.Send(OutputGetBagComponents());
    EXPECT_EQ(
        ids(Read<IncomingGetBagComponents>(
                "GetBagComponent", R"({"objects": [{"idItem": 7}, {"idItem": 5}, {"idItem": 3}]})")
                ->listBagObjects),
        "3 5 ");

    // Both bags get the same list, 4, 9 and 1, to show that their orders differ: tasks come out
    // reversed as 1, 9, 4, while tutorial missions follow the catalog as 1, 4, 9. The text ends
    // with the brace that closes the object opened in each call.
    Fill(GameData::taskCatalog(), {1, 4, 9});
    const std::string tasks =
        R"([{"idItem": 4, "idInstance": "a"}, {"idItem": 9, "idInstance": "b"},
                                  {"idItem": 1, "idInstance": "c"}]})";
    bus.Send(OutputGetBagTasks());
    bus.Send(OutputGetBagTutorialMissions());
    EXPECT_EQ(ids(Read<IncomingGetBagTasks>("GetBagTasks", "{\"tasks\": " + tasks)->listBagObjects),
              "1 9 4 ");
    EXPECT_EQ(ids(Read<IncomingGetBagTutorialMissions>("GetBagTutorialMissions",
                                                       "{\"tutorialMissions\": " + tasks)
                      ->listBagObjects),
              "1 4 9 ");
}

TEST_F(Replies, TradesOpenForThePlayerOnly) {
    const auto asked = [this](std::string_view json) {
        bus.Send(OutputAskForNewTrade({"you"}));
        return *Read<IncomingAskForNewTrade>("tradingsAskNewTrade", json);
    };
    // A trade opens when the answer names this player. With "you" the same answer turns into state
    // 2, while a refusal keeps the server's state 1 and brings its errorCode as errorId.
    EXPECT_EQ(asked(R"({"tradeIdInstance": 4, "userId": "me"})").tradeIdInstance, 4);
    EXPECT_EQ(asked(R"({"tradeIdInstance": 4, "userId": "you"})").state(), 2);
    const auto refused = asked(R"({"state": 1, "errorCode": 2})");
    EXPECT_EQ(refused.state(), 1);
    EXPECT_EQ(refused.errorId, 2);

    // These arrive without a request. An invitation that names somebody else gives no reply at
    // all, unlike the answer above, which becomes a failure.
    EXPECT_TRUE(Read<IncomingAskForNewTrade>("tradingsNewTradeReceive", R"({"userId": "me"})"));
    EXPECT_FALSE(Read<IncomingAskForNewTrade>("tradingsNewTradeReceive", R"({"userId": "you"})"));
    EXPECT_TRUE(Read<IncomingTradingsAddItem>("tradingsAddItemOtherUser", "{}"));
}

TEST_F(Replies, ThatDifferFromTheirKeys) {
    // Steps are separated by semicolons, and the last number of a step is the orientation. "x,1"
    // is too short and is skipped without losing the step before it.
    const auto steps =
        Read<IncomingWalkAvatars>("WalkAvatars", R"({"walkTiles": "you,3,4,0,2;x,1"})");
    ASSERT_EQ(steps->listTileWalk.size(), 1u);
    EXPECT_EQ(steps->listTileWalk[0].orientation, 2);

    const auto left =
        Read<IncomingGameRoomSecondsLeft>("gameRoomCountDown", R"({"id": 1000, "secondsLeft": 3})");
    EXPECT_EQ(left->id, 1000);
    EXPECT_EQ(left->secondsLeft, 3);
    EXPECT_THAT(Read<IncomingGameRoomListLoosers>("gameRoomTFLoosers", R"({"usersId": ["a", "b"]})")
                    ->listUsersId,
                ElementsAre("a", "b"));

    Listen({"ShowBubble", "templeEyesStatus", "TutorialMissionComplete", "TaskRellorable"});
    // One answer with two bubbles is heard as two ShowBubble replies.
    EXPECT_THAT(Answer("GetBubbleStatus", R"({"listBubbles": [{"bubbleId": 1}, {"bubbleId": 2}]})"),
                ElementsAre("ShowBubble:0", "ShowBubble:0"));
    // The player's own change is not announced back; the same reply about another user is.
    EXPECT_THAT(Answer("templeEyesStatus", R"({"userId": "me"})"), IsEmpty());
    EXPECT_THAT(Answer("templeEyesStatus", R"({"userId": "you"})"),
                ElementsAre("templeEyesStatus:0"));
    // An empty prizeBundleData drops this reply, whereas ContextTutorialStepComplete turns it into
    // state 2. Two bundles still make one reply.
    EXPECT_THAT(Answer("TutorialMissionComplete", R"({"prizeBundleData": []})"), IsEmpty());
    EXPECT_THAT(Answer("TutorialMissionComplete", R"({"prizeBundleData": [{}, {}]})"),
                ElementsAre("TutorialMissionComplete:0"));
    // This test fills no task catalog, so item 99 can't be found and nothing is heard.
    EXPECT_THAT(Answer("TaskRellorable", R"({"idInstance": "t1", "task": {"idItem": 99}})"),
                IsEmpty());

    bus.Send(OutputGetUserStatus());
    // The server's state 1 does not make this reply a failure: it is read with state 0, and the
    // hours are kept.
    const auto status = Read<IncomingGetUserStatus>(
        "getUserStatus", R"({"state": 1, "userStatus": "suspended", "hours": 48})");
    EXPECT_EQ(status->hours, 48);
    EXPECT_EQ(status->state(), 0);
}
