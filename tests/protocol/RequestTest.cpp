/*
 * Sends requests through the bus and checks what reaches the scripted server, or what is heard
 * when nothing can. The first test compares each payload as a whole and whether a room goes with
 * it. The second sends the same requests without a room and then without a connection, where some
 * fail at once with state 2 and others stay silent. The last one checks which sent requests leave
 * an analytics event. Requests need Connect, and those for a room need EnterRoom as well, before
 * they can travel.
 */
#include "protocol/Fixture.h"

#include "data/catalogs/ObjectCatalogItem.h"
#include "protocol/avatar/Actions.h"
#include "protocol/avatar/Walking.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/chooseArea/Rooms.h"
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
#include "protocol/user/Prizes.h"
#include "protocol/user/Reports.h"

using testing::ElementsAre;
using testing::IsEmpty;

using Requests = ProtocolTest;

// Names, types and the order of the keys are the server's.
TEST_F(Requests, TravelAsTheServerReadsThem) {
    Connect();
    EnterRoom();
    // Compares the whole payload, so a key too many fails as surely as a missing one. A failed
    // ASSERT leaves just this lambda, so the requests after it are still checked; the trace names
    // the request that failed.
    const auto travels = [this](const Qelm_AbstractTrama& request, bool toRoom,
                                std::string_view payload) {
        SCOPED_TRACE(request.TramaID());
        const auto sent = Sent(request);
        ASSERT_TRUE(sent);
        EXPECT_EQ(sent->command, request.TramaID());
        EXPECT_EQ(sent->room.has_value(), toRoom);
        EXPECT_EQ(sent->parameters, Object(payload)) << sent->parameters.ToJson();
    };
    const auto toRoom = [&](const Qelm_AbstractTrama& request, std::string_view payload) {
        travels(request, true, payload);
    };
    const auto toZone = [&](const Qelm_AbstractTrama& request, std::string_view payload) {
        travels(request, false, payload);
    };

    // The fourth number of a position is the tile's type, here 4, and G90 travels as 1.
    toRoom(OutputMoveObject({"o1", {1, 2, 3, TileTypes{4}}, FlipTypes::G90}),
           R"({"idInstance": "o1", "position": "1,2,3,4", "flip": 1})");
    toRoom(OutputRemoveObject({"o1", 5}), R"({"idInstance": "o1", "idItem": 5})");
    toRoom(OutputChangeColorObject({"o1", 2, 9}),
           R"({"idInstance": "o1", "layerId": 2, "colorId1": 9})");
    toRoom(OutputChangeTextureObject({"o1", 2, 9}),
           R"({"idInstance": "o1", "layerId": 2, "txtId": 9})");
    toRoom(OutputChangeStickerObject({"o1", 2, 9}),
           R"({"idInstance": "o1", "layerId": 2, "stckId": 9})");
    // A layer's id travels as "idItem" here, while the single edits above call it "layerId".
    toRoom(OutputChangeMaterialObject({"o1", {{.id = 1, .colorId1 = 2, .txtId = 3, .stckId = 4}}}),
           R"({"idInstance": "o1",
               "materialInstance": [{"idItem": 1, "colorId1": 2, "stckId": 4, "txtId": 3}]})");
    toRoom(OutputChangeExtraPropObject({"o1", "chg_state_on_tap", 1}),
           R"({"idInstance": "o1", "type": "chg_state_on_tap", "extraPropState": 1})");
    toRoom(OutputUserSeat({"me", "chair", 6}),
           R"({"userId": "me", "idInstance": "chair", "orientation": 6})");
    // Built without arguments, the request asks for one heart more.
    toRoom(OutputRoomHeartModify(), R"({"flagIncreaseRoomHearts": true})");
    toZone(OutputJoinRoomRequest({"r1", 5, 1}),
           R"({"roomIdInstance": "r1", "roomType": 5, "typeScene": 1})");

    // The request takes the addresses of these nodes, so they need names and must live until it is
    // sent.
    const Node first{.tile = {1, 0, 0}, .orientation = 4};
    const Node second{.tile = {1, 1, 0}, .orientation = 5};
    // The fourth number in walkTiles is the orientation, 4 and then 5, but in the start and final
    // positions it is the tile's type. A start that is not given is still sent, as "0,0,0,0".
    toRoom(OutputWalkAvatars({"me", {&first, &second}, {}, {1, 1, 0}}),
           R"({"userId": "me", "walkTiles": "1,0,0,4;1,1,0,5", "startPosition": "0,0,0,0",
               "finalPosition": "1,1,0,0"})");
    // The expected 0.0 and -2.0 are written with a decimal point because the coordinates have to
    // travel as floating numbers, even when they are whole.
    toRoom(OutputWalkOutside({"me", 1.5f, 0, -2}),
           R"({"userId": "me", "positionx": 1.5, "positiony": 0.0, "positionz": -2.0})");
    toRoom(OutputUserOpenChat({"me", "Ana", "hi", ""}),
           R"({"userId": "me", "userName": "Ana", "chatMessage": "hi",
               "chatMessageFiltered": ""})");
    toRoom(OutputUserPlayAnimation({"me", 3}), R"({"userId": "me", "idAnimation": 3})");

    toZone(OutputChooseAreaGetMyRooms({RoomsSearchType::OF_USER, "Ana"}),
           R"({"roomsSearchType": 3, "userName": "Ana"})");
    // The request sets the name alone; roomType 5, typeScene 1 and controlAmount true are its
    // defaults and are sent with it.
    toZone(OutputUserAddNewRoom({.roomName = "Ana's"}),
           R"({"roomType": 5, "roomName": "Ana's", "typeScene": 1, "controlAmount": true})");
    toZone(OutputCatalogBuyItem({ItemType::COLOR, 12}), R"({"idItem": 12, "itemType": 2})");
    // The ids are expected under ":texts", as the time stamp of the drop further down is under
    // ":long"; both differ from the plain lists and numbers of the other payloads.
    toZone(OutputCraftItem({ItemType::OBJECT, 12, {"a", "b"}}),
           R"({"idItem": 12, "itemType": 0, "listIdInstances": {":texts": ["a", "b"]}})");
    // NONE travels as 1000 and can't be 0, since 0 is OBJECT, as the crafting request above shows.
    toRoom(OutputAddExperience({2, 0, ItemType::NONE, 0}),
           R"({"experience": 2, "packIndex": 0, "itemType": 1000, "idItem": 0})");
    toRoom(OutputReportUser({"me", "Ana", "you", "Bo", 0, ""}),
           R"({"userId": "me", "userName": "Ana", "reportUserId": "you",
               "reportUserName": "Bo", "reportType": 0, "reportMsg": ""})");
    toRoom(OutputTradingsInternalChat({3, "hi", "h*"}),
           R"({"tradeIdInstance": 3, "chatMessage": "hi", "chatMessageFiltered": "h*"})");
    toRoom(OutputTradingsConfirmStep({3, 1}),
           R"({"tradeIdInstance": 3, "tradeStepConfirmationIndex": 1})");
    toRoom(OutputBirdFlyOut({1, 21, 32, 43}),
           R"({"birdId": 1, "birdHappiness": 21, "birdVelocity": 32, "birdStrength": 43})");
    toRoom(OutputDropSystemCollect({.dropItem = {1, 2, "Egg", "p1", 3, 4}}),
           R"({"dropItem": {"idEventItem": 1, "idItem": 2, "namePrefab": "Egg",
               "position": "p1", "energy": 3, "timeStamp": {":long": 4}}})");
    toZone(OutputContextTutorialStepComplete({ContextTutorialId::SHOW_EMOJI, 1}),
           R"({"contextTutorialId": 2, "packIndex": 1})");
    toZone(OutputTasksComplete({"t1"}), R"({"idInstance": "t1"})");
    toZone(OutputGetBagComponents(), "{}");
    toZone(OutputLinkAccount({"google", ""}), R"({"providerType": "google", "email": ""})");

    // The item has to come from a filled catalog, because the idItem inside the nested "object" is
    // taken from objCat. Two fields are compared here, not the whole payload.
    Fill(GameData::objectCatalog(), {4});
    const auto sent = Sent(
        OutputAddObject({{.objCat = GameData::objectCatalog().GetItem(4), .idInstance = "new"}}));
    EXPECT_EQ(sent->parameters.GetText("idInstance"), "new");
    EXPECT_EQ(sent->parameters.GetObject("object")->GetInt("idItem"), 4);
}

TEST_F(Requests, ThatCannotBeSentFailAtOnceOrSilently) {
    Listen({"AddObject", "MoveObject", "RemoveObject", "RoomHeartModify", "RoomHeartMyStatus",
            "UserLeaveRoom", "UserSetEmoji", "BuyItemFromCatalog", "CraftItem", "AddExperience",
            "secretCode", "dropItemCollect", "dropSystemStatus", "tradingsAddItem"});
    // Sends twelve requests and returns what was heard without a step of the world in between, so
    // a failure must come from within Send itself.
    const auto ask = [this] {
        bus.Send(OutputAddObject({{.idInstance = "o1"}}));
        bus.Send(OutputMoveObject({"o1"}));
        bus.Send(OutputRemoveObject({"o1", 5}));
        bus.Send(OutputRoomHeartModify());
        bus.Send(OutputRoomHeartMyStatus());
        bus.Send(OutputAddExperience());
        bus.Send(OutputDropSystemCollect());
        bus.Send(OutputUserLeaveRoom({"me"}));
        bus.Send(OutputUserSetEmoji({"me", 1}));
        bus.Send(OutputDropSystemStatus());
        bus.Send(OutputTradingsAddItem({1, "o1"}));
        bus.Send(OutputUserSeat({"me", "chair", 1}));
        return Heard();
    };
    // The edits and the hearts answer with state 2, because somebody waits for them. The other
    // seven requests stay silent while the connection is there.
    const Lines edits{"AddObject:2", "MoveObject:2", "RemoveObject:2", "RoomHeartModify:2",
                      "RoomHeartMyStatus:2"};

    Connect();
    EXPECT_EQ(ask(), edits); // the player is in no room
    // The failures above are made on this side: no request has reached the server, and an edit
    // that was not sent leaves no analytics event.
    EXPECT_THAT(server->requests, IsEmpty());
    EXPECT_THAT(analytics.events(), IsEmpty());

    std::string named;
    // A second listener for the same name looks into the failed reply. It must carry the instance
    // and the item of the request, "o1" and 5, although no server has sent them.
    const Qelm_Multiuser::TramaCallback name{
        &ear, [&](const Qelm_AbstractIncomingTrama& trama) {
            const auto& removed = *trama.As<IncomingRemoveObject>();
            named = removed.idInstance + " " + std::to_string(removed.idItem);
        }};
    bus.Suscribe("RemoveObject", name);
    bus.Disconnect();
    // Without a connection the edits fail as before, and now AddExperience fails too, which was
    // silent when just the room was missing.
    Lines all = edits;
    all.insert(all.end(), {"AddExperience:2", "AddExperience:2"}); // one is for DropSystemCollect
    EXPECT_EQ(ask(), all);
    EXPECT_EQ(named, "o1 5");

    // Purchases and the secret code need no room, but without a connection they fail at once as
    // well.
    bus.Send(OutputCatalogBuyItem());
    bus.Send(OutputCraftItem());
    bus.Send(OutputSecretCode());
    bus.Send(OutputJoinRoomRequest());
    bus.Send(OutputGetBagObjects());
    EXPECT_THAT(Heard(), ElementsAre("BuyItemFromCatalog:2", "CraftItem:2", "secretCode:2"));
}

TEST_F(Requests, ReportTheirMilestones) {
    Connect();
    EnterRoom();
    // Three requests are sent and two events are expected: changing the material is no milestone.
    // The room is needed, since an edit that can't be sent is not reported.
    bus.Send(OutputMoveObject({"o1"}));
    bus.Send(OutputChangeMaterialObject({"o1"}));
    bus.Send(OutputUserSeat({"me", "chair", 1}));
    EXPECT_THAT(analytics.events(), ElementsAre("custom_item_move", "custom_user_seat"));
}
