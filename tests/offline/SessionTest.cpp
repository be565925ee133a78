/*
 * Plays a client session against LocalMultiuser within one process: signing in, furnishing rooms,
 * walking, buying and finishing tasks. Requests go out through Qelm_Multiuser, and Ears objects
 * subscribed to a message id collect what comes back. Most answers arrive before Send returns,
 * which Ask relies on; walking and a few screens answer only when world.Step moves time on. Bags,
 * wallet and current room live in GameData and are shared by the requests and the checks, so each
 * test begins with SignIn.
 */
#include "offline/Fixture.h"

#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectsBag.h"
#include "data/bags/TaskBag.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/Pathfinding.h"
#include "offline/LocalMultiuser.h"
#include "offline/OfflineUser.h"
#include "offline/tables/LocalCatalog.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/avatar/Actions.h"
#include "protocol/avatar/Skin.h"
#include "protocol/avatar/Walking.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/catalogs/CatalogDownloads.h"
#include "protocol/chooseArea/Rooms.h"
#include "protocol/connection/Account.h"
#include "protocol/connection/Login.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/outside/Stations.h"
#include "protocol/room/JoinRoom.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/store/Purchases.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/tutorials/Steps.h"
#include "protocol/user/GetConfig.h"
#include "protocol/user/Prizes.h"

using testing::ElementsAre;

// Collects every message of one kind.
template<class Reply>
class Ears : public engine::Trackable, public IReceiveTrama {
public:
    // Listens under the reply's own Id. The other constructor is for a reply type that is received
    // under an id given by the caller, as with "deleteAccount" below.
    Ears() : Ears(Reply::Id) {}
    explicit Ears(std::string_view id) { Qelm_Multiuser::Instance().Suscribe(this, id); }
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override {
        // A message that is not a Reply is skipped. The reply is copied, so heard does not depend
        // on how long the message lives.
        if (const auto* reply = trama.As<Reply>()) heard.push_back(*reply);
    }
    std::vector<Reply> heard;
};

// A client without graphics, from its launch on.
class OfflineSession : public OfflineTest {
protected:
    OfflineSession() {
        // Installed before any test body runs, because the very first request of SignIn already
        // needs the transport.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    }

    static void Send(const Qelm_AbstractTrama& request) {
        Qelm_Multiuser::Instance().Send(request);
    }

    // Sends the request and returns its only answer, which comes before Send returns.
    template<class Reply>
    static Reply Ask(const Qelm_AbstractTrama& request) {
        // Has to subscribe before the request is sent, since the answer arrives during Send and
        // would otherwise be missed.
        Ears<Reply> ears;
        Send(request);
        // Two answers fail just like none. This throws because ASSERT macros need a function that
        // returns void, and there would be no reply to return.
        if (ears.heard.size() != 1)
            throw std::runtime_error("no answer: " + std::string(Reply::Id));
        // Ask therefore suits only requests that succeed; a reply with another state is collected
        // with Ears, as the secret code is below.
        EXPECT_EQ(ears.heard[0].state(), 0);
        return ears.heard[0];
    }

    // Reply and Request are named by the caller and Catalog is deduced. A catalog that refuses its
    // rows fails the test under the id of the reply.
    template<class Reply, class Request, class Catalog>
    static void Download(Catalog& catalog) {
        EXPECT_TRUE(catalog.Initialize(Ask<Reply>(Request()).items)) << Reply::Id;
    }
    // Bags have their own helper because their replies keep the rows in listBagObjects instead of
    // items, and no result of Initialize is checked.
    template<class Reply, class Request, class Bag>
    static void Fill(Bag& bag) {
        bag.Initialize(Ask<Reply>(Request()).listBagObjects);
    }

    // Downloads the catalogs before the bags, whose items carry their catalog row in objCat. Keep
    // that order when adding a request. Each step but the last goes through Ask, so a request
    // without an answer stops the test with the name of the reply that did not come.
    void SignIn() {
        Download<IncomingGetCatalogObjects, OutputGetCatalogObjects>(GameData::objectCatalog());
        Download<IncomingGetCatalogColors, OutPutGetCatalogColors>(GameData::colorCatalog());
        Download<IncomingGetCatalogStickers, OutPutGetCatalogStickers>(GameData::stickerCatalog());
        Download<IncomingGetCatalogTextures, OutPutGetCatalogTextures>(GameData::textureCatalog());
        Download<IncomingGetCatalogComponents, OutPutGetCatalogComponents>(
            GameData::componentCatalog());
        Download<IncomingGetCatalogTasks, OutPutGetCatalogTasks>(GameData::taskCatalog());
        Download<IncomingGetCatalogBankBundle, OutPutGetCatalogBankBundle>(
            GameData::bankBundleCatalog());
        Download<IncomingGetCatalogBodyParts, OutPutGetCatalogBodyParts>(
            GameData::bodyPartsCatalogManager());
        Download<IncomingGetCatalogZarvelTrack, OutPutGetCatalogZarvelTrack>(
            GameData::zarvelTrackCatalog());
        Download<IncomingGetCatalogEmoji, OutPutGetCatalogEmoji>(GameData::emojiCatalog());
        Download<IncomingGetCatalogAnimations, OutPutGetCatalogAnimations>(
            GameData::animationCatalog());
        Download<IncomingGetCatalogDropSystem, OutPutGetCatalogDropSystem>(
            GameData::dropSystemCatalog());
        Download<IncomingGetCatalogCraftingFormulas, OutputGetCatalogCraftingFormulas>(
            GameData::craftFormulaCatalog());
        EXPECT_EQ(Ask<IncomingGetSkin>(OutputGetSkin()).skin->size(), 7u);
        Fill<IncomingGetBagObjects, OutputGetBagObjects>(GameData::objectBag());
        Fill<IncomingGetBagStickers, OutputGetBagStickers>(GameData::stickerBag());
        Fill<IncomingGetBagTextures, OutputGetBagTextures>(GameData::textureBag());
        Fill<IncomingGetBagColors, OutputGetBagColors>(GameData::colorBag());
        Fill<IncomingGetBagComponents, OutputGetBagComponents>(GameData::componentBag());
        Fill<IncomingGetBagTasks, OutputGetBagTasks>(GameData::taskBag());
        Fill<IncomingGetBagBankBundle, OutputGetBagBankBundle>(GameData::bankBundleBag());
        Fill<IncomingGetBagBodyParts, OutputGetBagBodyParts>(GameData::bodyPartsBagManager());
        Fill<IncomingGetBagTutorialMissions, OutputGetBagTutorialMissions>(
            GameData::tutorialMissionsBag());
        Fill<IncomingGetBagZarvelTrack, OutputGetBagZarvelTrack>(GameData::zarvelTrackBag());
        Fill<IncomingGetBagEmoji, OutputGetBagEmoji>(GameData::emojiBag());
        Fill<IncomingGetBagAnimations, OutputGetBagAnimations>(GameData::animationBag());
        GameData::SetConfig(Ask<IncomingGetConfig>(OutputGetConfig()).configWithClient);
        EXPECT_TRUE(
            Ask<IncomingFriendListGetFriends>(OutputFriendListGetFriends()).listFriends.empty());
        // Kept in the fixture so that a test can visit these rooms after signing in.
        rooms = Ask<IncomingChooseAreaGetRooms>(OutputChooseAreaGetMyRooms()).listRoomInformation;
        // The requests from here on have little or nothing to report, yet each must still be
        // answered: Ask throws when no reply arrives.
        EXPECT_TRUE(Ask<IncomingGetRankingStats>(OutputGetRankingStats()).listUserStats.empty());
        EXPECT_TRUE(
            Ask<IncomingGetSecretCodeStatus>(OutputGetSecretCodeStatus()).listSecretCodes.empty());
        EXPECT_FALSE(
            Ask<IncomingHasGetPendingPrizes>(OutputGetHasPendingPrizes()).hasPendingPrizes);
        EXPECT_EQ(Ask<IncomingGetUserStatus>(OutputGetUserStatus()).userStatus, "active");
        // Sent without Ask because no reply is collected here; the first test checks the
        // connection state instead.
        Send(OutputLoginSmartfox());
    }

    std::vector<RoomInformation> rooms;
};

TEST_F(OfflineSession, StartsWithEverythingThatTheGameAsksFor) {
    SignIn();
    // Checked first, so a message logged anywhere during sign-in fails the test even if the values
    // below are right.
    EXPECT_THAT(log.lines, testing::IsEmpty());
    EXPECT_EQ(Qelm_Multiuser::Instance().GetConnectionState(), Qelm_ConnectionState::CONNECTED);
    // The wallet test further down calculates from this starting amount.
    EXPECT_EQ(GameData::userInformation().coins, 4555);
    EXPECT_TRUE(GameData::userInformation().skin);

    EXPECT_EQ(GameData::objectBag().GetAmountItems(), 8);
    EXPECT_EQ(GameData::stickerBag().GetAmountItems(), 3);
    EXPECT_EQ(GameData::textureBag().GetAmountItems(), 8);
    EXPECT_EQ(GameData::colorBag().GetAmountItems(), 23);
    EXPECT_THAT(GetListObjectsToBuyFromSkin(*GameData::userInformation().skin), testing::IsEmpty());
    EXPECT_EQ(GameData::componentBag().GetItemById(22)->amount(), 90);
    EXPECT_EQ(GameData::taskBag().GetAmountItems(), 2) << "one is of a kind that is gone";
    EXPECT_EQ(GameData::taskBag().GetItemByIndex(0)->objCat->idItem, 14) << "the last comes first";
    EXPECT_EQ(GameData::tutorialMissionsBag().GetItemByIndex(7)->objCat->idItem, 108);
    EXPECT_EQ(GameData::emojiBag().GetAmountItems(), 7);
    EXPECT_TRUE(GameData::zarvelTrackBag().GetElementByLevel(1)->IsComplete());
    EXPECT_FALSE(GameData::zarvelTrackBag().GetElementByLevel(2)->IsComplete());
    EXPECT_EQ(GameData::configWithClient().GetExperienceToLevelUpFromLevel(29), 543);
    EXPECT_EQ(rooms.size(), 3u);
    EXPECT_EQ(rooms[2].userId, GameData::userInformation().userId);
    // SignIn never sets a room itself, so the current one has to come from handling the replies.
    EXPECT_EQ(GameData::roomInformation()->roomType, 2);
}

TEST_F(OfflineSession, FurnishesEachRoom) {
    SignIn();
    for (const RoomInformation& room : rooms) {
        SCOPED_TRACE(room.roomType);
        // The join request is given no room, so the current room must be set before it is sent.
        GameData::SetRoomInformation(room);
        const auto joined = Ask<IncomingJoinRoom>(OutputJoinRoomRequest());
        EXPECT_EQ(joined.userId, GameData::userInformation().userId);
        ASSERT_EQ(joined.listAvatars.size(), 1u);

        const RoomData& data = joined.roomData;
        // The matrix takes y before x; swapping them would give a wrong grid for a room that is
        // not square.
        Matrix matrix(data.maxy, data.maxx, data.maxz);
        for (const RoomObjectData& object : joined.listObjects) {
            // Replays the furniture on an empty grid. SetTiles must accept every piece, and the
            // chair added later has to find room among them.
            EXPECT_TRUE(matrix.SetTiles(object.position, object.flip, object.idInstance,
                                        object.GetCurrentTiles()));
        }

        // A chair two cells beside where the avatar stands; it leaves the bag.
        const AvatarData& me = joined.listAvatars[0];
        const auto chair = GameData::objectBag().GetItemByIndex(0);
        // The bag is compared with this count and not with a fixed number. It starts at 8 in the
        // first room, then goes to 7 when the chair is placed, 8 when it is removed, 7 when it is
        // placed again and 8 after joining again, so the next room finds the bag as this one did.
        const int owned = GameData::objectBag().GetAmountItems();
        RoomObjectData placed =
            RoomObjectData::OfNewObject(*chair->objCat, chair->materialInstance);
        // The new object takes the id of the bag item, because the checks below look for it in the
        // bag under that id.
        placed.idInstance = chair->idInstance();
        placed.position = {me.gridx + 2, me.gridy + 2, me.gridz};
        const auto added = Ask<IncomingAddObject>(OutputAddObject({placed}));
        EXPECT_TRUE(matrix.SetTiles(added.roomObjectData->position, added.roomObjectData->flip,
                                    added.idInstance, placed.GetCurrentTiles()));
        EXPECT_EQ(GameData::objectBag().GetAmountItems(), owned - 1);

        // One place serves both requests. The move is judged by its position and the rotation by
        // its flip.
        const ObjectPlace place{placed.idInstance, {4, 5, 2}, FlipTypes::G270};
        EXPECT_EQ(Ask<IncomingMoveObject>(OutputMoveObject(place)).position, place.position);
        EXPECT_EQ(Ask<IncomingRotateObject>(OutputRotateObject(place)).flip, place.flip);
        // Colour, texture and sticker get the different ids 7, 8 and 9, so an answer that mixes up
        // the fields cannot pass unnoticed.
        EXPECT_EQ(Ask<IncomingChangeColorObject>(OutputChangeColorObject({placed.idInstance, 1, 7}))
                      .colorId,
                  7);
        EXPECT_EQ(
            Ask<IncomingChangeTextureObject>(OutputChangeTextureObject({placed.idInstance, 1, 8}))
                .textureId,
            8);
        EXPECT_EQ(
            Ask<IncomingChangeStickerObject>(OutputChangeStickerObject({placed.idInstance, 1, 9}))
                .stickerId,
            9);
        EXPECT_EQ(Ask<IncomingChangeMaterialObject>(
                      OutputChangeMaterialObject({placed.idInstance, placed.materialInstance}))
                      .materialInstance,
                  placed.materialInstance); // undo
        EXPECT_EQ(Ask<IncomingChangeExtraPropObject>(
                      OutputChangeExtraPropObject({placed.idInstance, "t", 2}))
                      .newState,
                  2);

        EXPECT_EQ(Ask<IncomingRemoveObject>(
                      OutputRemoveObject({placed.idInstance, chair->objCat->idItem}))
                      .idInstance,
                  placed.idInstance);
        EXPECT_EQ(GameData::objectBag().GetAmountItems(), owned);
        EXPECT_TRUE(GameData::objectBag().GetItemById(placed.idInstance));

        // When the room is joined again, an object that still stands in it returns to the bag.
        Ask<IncomingAddObject>(OutputAddObject({placed}));
        EXPECT_FALSE(GameData::objectBag().GetItemById(placed.idInstance));
        Ask<IncomingJoinRoom>(OutputJoinRoomRequest());
        EXPECT_TRUE(GameData::objectBag().GetItemById(placed.idInstance));
        EXPECT_EQ(GameData::objectBag().GetAmountItems(), owned);
        EXPECT_EQ(Ask<IncomingUserLeaveRoom>(OutputUserLeaveRoom({"1"})).idUser, "1");
    }
    // No message may have been logged in any of the rooms, nor during sign-in.
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(OfflineSession, WalksACellPerTickAndTalks) {
    SignIn();
    Ears<IncomingWalkAvatars> ears;
    // Joins the steps of all ticks heard so far into one list of gridx values. A tick without
    // steps adds nothing, so the list shows the path and not the number of ticks.
    const auto steps = [&] {
        std::vector<int> cells;
        for (const auto& tick : ears.heard) {
            for (const TileWalk& step : tick.listTileWalk) {
                EXPECT_EQ(step.idUser, "1");
                cells.push_back(step.tile.gridx);
            }
        }
        return cells;
    };
    // Advances the world in slices of 0.05 seconds, like frames. The last slice may go slightly
    // past the requested time, so the durations below keep some distance from the next tick.
    const auto wait = [&](float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) {
            world.Step(0.05f);
        }
    };
    // The requests hold pointers to these nodes, so the array stays in scope for the whole test.
    // Each node's gridx is its index, which makes a list such as 0, 3, 4 readable as the nodes
    // that were reached.
    Node nodes[5];
    for (int i = 0; i < 5; ++i) {
        nodes[i].tile.gridx = i;
    }
    Send(OutputWalkAvatars({.idUser = "1", .nodes = {&nodes[0], &nodes[1], &nodes[2]}}));
    wait(0.4f);
    // After 0.4 seconds one tick has passed, so only the first of the three cells has been
    // reported.
    EXPECT_THAT(steps(), ElementsAre(0));

    // A new walk replaces the rest of the first one. Loading a scene changes nothing.
    Send(OutputWalkAvatars({.idUser = "1", .nodes = {&nodes[3], &nodes[4]}}));
    // An empty builder lets the scene be loaded without creating anything in it.
    world.SetSceneBuilder([](engine::World&, const std::string&) {});
    world.LoadScene("RoomScene");
    wait(0.7f);
    // Cells 1 and 2 never appear because the second walk took over, and its own two cells follow
    // although a scene was loaded in between.
    EXPECT_THAT(steps(), ElementsAre(0, 3, 4));

    // However often the transport is installed, there is one clock.
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    // Only the ticks after the repeated installation are to be counted.
    ears.heard.clear();
    for (int tick = 0; tick < 10; ++tick) {
        world.Step(0.31f);
    }
    // Both walks are over, but each tick still sends a message. Ten steps of 0.31 seconds must
    // give ten of them; an extra clock per installation would give more.
    EXPECT_EQ(ears.heard.size(), 10u);

    const ChatLine line{"1", "Robin", "d4rn", "****"};
    // The answer carries the third field of the line as its message, not the fourth.
    EXPECT_EQ(Ask<IncomingUserOpenChat>(OutputUserOpenChat(line)).chatMessage, "d4rn");
    EXPECT_EQ(Ask<IncomingUserSetEmoji>(OutputUserSetEmoji({"1", 4})).idEmoji, 4);
}

TEST_F(OfflineSession, BagsAndWalletAgreeWithWhatWasGranted) {
    SignIn();
    // A reference, so the checks below see the wallet as it is after each answer.
    const UserInformation& me = GameData::userInformation();
    const int objects = GameData::objectBag().GetAmountItems();

    // Purchases are judged by their effect on the bags, so no reply is collected for them.
    Send(OutputCatalogBuyItem({ItemType::OBJECT, 1034}));
    Send(OutputCatalogBuyItem({ItemType::COLOR, 100}));
    Send(OutputCatalogBuyItem({ItemType::COMPONENT, 5}));
    Ask<IncomingCraftItem>(OutputCraftItem({ItemType::OBJECT, 1035, {}}));
    // One object was bought and one was crafted, hence two more than before.
    EXPECT_EQ(GameData::objectBag().GetAmountItems(), objects + 2);
    EXPECT_TRUE(GameData::colorBag().GetItemById(100)->addExperience);
    EXPECT_EQ(GameData::componentBag().GetItemById(5)->amount(), 91);

    // An answer has the amount that was collected; the bag then has the new total.
    const auto wood = Ask<IncomingTreeComponentCollection>(OutputTreeComponentCollection({3}));
    EXPECT_EQ(wood.listStructItemData[0].amount, 3);
    // 90 and the 3 collected make 93. The mini game below brings the same component to 193, so its
    // share of that one is 100.
    EXPECT_EQ(GameData::componentBag().GetItemById(0)->amount(), 93);
    Ask<IncomingBubbleComponentCollection>(OutputBubbleComponentCollection({2, 5}));
    EXPECT_EQ(GameData::componentBag().GetItemById(8)->amount(), 92);
    const auto game = Ask<IncomingOnMiniGameComplete>(OutputOnMiniGameComplete({4}));
    EXPECT_EQ(game.listStructItemData[3], (StructItemData{ItemType::COMPONENT, 3, 23}));
    EXPECT_EQ(GameData::componentBag().GetItemById(0)->amount(), 193);

    const auto bought = Ask<IncomingBuyBankBundle>(OutputBuyBankBundle({6}));
    EXPECT_EQ(bought.listUserStatisticInformation.size(), 2u);
    // Bundle 6 adds 200 silver coins and costs 100 coins, and the reply lists two statistics.
    // Since 4555 loses just these 100, the purchases, the crafting and the mini game above must
    // have left the coins alone.
    EXPECT_EQ(me.silverCoins, 666 + 200);
    EXPECT_EQ(me.coins, 4555 - 100);
    // Bundle 0 raises the coins without a deduction, from 4455 to 4655.
    Ask<IncomingBuyBankBundle>(OutputBuyBankBundle({0}));
    EXPECT_EQ(me.coins, 4455 + 200);
    // An unknown bundle is still answered with state 0, as Ask checks, but with no statistics.
    EXPECT_TRUE(
        Ask<IncomingBuyBankBundle>(OutputBuyBankBundle({99})).listUserStatisticInformation.empty());

    // Tasks are named by text, here "10", whereas the bundles above are named by number.
    EXPECT_EQ(Ask<IncomingTaskComplete>(OutputTasksComplete({"10"}))
                  .listUserStatisticInformation[0]
                  .userStatisticValue,
              1166);
    EXPECT_EQ(Ask<IncomingTaskRellorable>(OutputTasksRellorable({"10"})).taskBagItem->parameterId,
              7);
}

// Ask cannot be used for the first three requests: it throws unless the answer is there when Send
// returns, and these answers must wait for the next Step.
TEST_F(OfflineSession, AnswersScreensThatBlockThemselvesInTheNextFrame) {
    SignIn();
    Ears<IncomingUserChangeSkin> skins;
    Ears<IncomingSecretCode> codes;
    Ears<IncomingGeneralTrama> deletions{"deleteAccount"};
    Send(OutputUserChangeSkin({GetDefaultSkin()}));
    Send(OutputSecretCode({"instagram", "socialMedia"}));
    Send(OutputDeleteAccount());
    // An answer inside Send would arrive before the caller has finished its own work, so nothing
    // may have been heard yet.
    EXPECT_TRUE(skins.heard.empty() && codes.heard.empty() && deletions.heard.empty());
    // Even this very short step must deliver all three answers, because they wait for a frame and
    // not for a length of time.
    world.Step(0.01f);
    ASSERT_EQ(skins.heard.size(), 1u);
    EXPECT_TRUE(skins.heard[0].skin);
    ASSERT_EQ(codes.heard.size(), 1u);
    // The code is refused with a state other than 0, but the client is still told.
    EXPECT_EQ(codes.heard[0].state(), 2);
    EXPECT_EQ(deletions.heard.size(), 1u);

    // Sends a finished step and returns the id that the reply names. Unlike the requests above,
    // this one is answered at once.
    const auto next = [](const char* step) {
        return Ask<IncomingOnboardingStepComplete>(OutputOnboardingStepComplete({step}))
            .onboardingId;
    };
    EXPECT_EQ(next("publicRoomWelcome"), "homePackReward");
    // The last step leads to itself, and an unknown one gives "none" instead of going unanswered.
    EXPECT_EQ(next("complete"), "complete");
    EXPECT_EQ(next("?"), "none");
}
