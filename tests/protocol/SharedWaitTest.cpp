/*
 * Checks how long the game waits for an answer before it gives up. Time passes by stepping the
 * world, and each test looks shortly before and shortly after a limit. Most waits end with state 2
 * after SharedWait::Patience; paid requests go on until the connection is lost, or until
 * LongestPatience makes the game hang up. The last test shows which replies end a wait and which
 * do not.
 */
#include "protocol/Fixture.h"

#include "protocol/Commands.h"
#include "protocol/SharedWait.h"
#include "protocol/avatar/Skin.h"
#include "protocol/chooseArea/Rooms.h"
#include "protocol/connection/Account.h"
#include "protocol/dropSystem/Drops.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/gameRoom/GameRoom.h"
#include "protocol/outside/Stations.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/store/Purchases.h"
#include "protocol/trading/Trading.h"
#include "protocol/tutorials/Steps.h"
#include "protocol/user/GetUserInformation.h"
#include "protocol/user/Prizes.h"

#include <set>

using testing::ElementsAre;
using testing::IsEmpty;

class SharedWaits : public ProtocolTest {
protected:
    SharedWaits() {
        Connect();
        EnterRoom();
    }
    // Steps of a tenth of a second add up to roughly the time asked for. Rounding may add a step,
    // so the tests keep a second's distance from each limit.
    void Wait(double seconds) {
        for (; seconds > 0; seconds -= 0.1) {
            world.Step(0.1f);
        }
    }
};

// Whoever adds a request that a screen waits for adds it here too.
template<class... Requests>
struct All {
    // Sends one request of each type, built with its defaults, in the order of the list.
    static void Send(Qelm_Multiuser& bus) { (bus.Send(Requests()), ...); }
    static std::set<std::string_view> Ids() { return {Requests::Id...}; }
};
using Awaited =
    All<OutputAddObject, OutputMoveObject, OutputRotateObject, OutputRemoveObject,
        OutputChangeColorObject, OutputChangeTextureObject, OutputChangeStickerObject,
        OutputChangeMaterialObject, OutputChangeExtraPropObject, OutputRoomHeartModify,
        OutputRoomHeartMyStatus, OutputCatalogBuyItem, OutputCraftItem, OutputBuyBankBundle,
        OutputAdvertisingComplete, OutputSecretCode, OutputCollectPendingPrize,
        OutputChooseAreaGetMyRooms, OutputCanAddRoom, OutputUserAddNewRoom, OutputLinkAccount,
        OutputDeleteAccount, OutputUserChangeSkin, OutputGetUserInformation,
        OutputFriendListGetFriendsState, OutputGameRoomGetRankings, OutputDropSystemGetRankings,
        OutputDropSystemNpcReward, OutputAskForNewTrade, OutputBirdGetStatus, OutputBirdFlyOut,
        OutputTreeComponentCollection, OutputOnMiniGameComplete, OutputComponentCollectionTutorial,
        OutputContextTutorialStepComplete, OutputOnboardingStepComplete>;

TEST_F(SharedWaits, EndEveryRequestThatASilentServerGets) {
    std::set<std::string_view> refused;
    // Collects the commands that can be refused while there is a connection; those refused just
    // for lack of one have no wait to end.
    for (const auto& [name, command] : Commands::All()) {
        if (command.refuse && command.refused != Command::Refused::WithoutConnection)
            refused.insert(name);
    }
    // Names each missing command, which the comparison below would bury in two long sets. That
    // comparison also finds entries in the list that are no longer refused.
    for (const auto id : refused) {
        EXPECT_TRUE(Awaited::Ids().contains(id)) << id << " is missing in the list above";
    }
    ASSERT_EQ(Awaited::Ids(), refused);

    // A player who reads that a purchase has failed buys again, and would pay twice.
    const std::set<std::string_view> paid{"BuyBankBundle", "BuyItemFromCatalog", "CraftItem",
                                          "UserChangeSkin", "dropSystemNpcReward"};
    Lines bySilence, byLostLine;
    for (const auto id : refused) {
        bus.Suscribe(&ear, id);
        (paid.contains(id) ? byLostLine : bySilence).push_back(std::string(id) + ":2");
    }
    Awaited::Send(bus);
    // One second short of the limit nothing may be heard; the next wait ends one second past it.
    Wait(SharedWait::Patience - 1);
    EXPECT_THAT(Heard(), IsEmpty());
    Wait(2);
    EXPECT_THAT(Heard(), testing::UnorderedElementsAreArray(bySilence));
    // The paid requests must outlast this too. By now three times Patience and a second have
    // passed, which has to stay below LongestPatience, or the game would hang up here.
    Wait(SharedWait::Patience * 2);
    EXPECT_THAT(Heard(), IsEmpty());
    // The loss is just queued, so a short wait is needed to deliver it. Then each paid request
    // fails with state 2.
    server->LoseConnection();
    Wait(0.2);
    EXPECT_THAT(Heard(), testing::UnorderedElementsAreArray(byLostLine));

    // Asked after the loss, the same purchase is not refused at once but fails after the ordinary
    // Patience.
    bus.Send(OutputBuyBankBundle());
    EXPECT_THAT(Heard(), IsEmpty());
    Wait(SharedWait::Patience + 1);
    EXPECT_THAT(Heard(), ElementsAre("BuyBankBundle:2"));
}

// Some phones have no back key to end such a wait with.
TEST_F(SharedWaits, HangUpOnAServerThatIsPaidAndSaysNothing) {
    Listen({"ConnectionLost"});
    // A single paid request is enough. After LongestPatience the game itself ends the connection,
    // though the server has reported no loss.
    bus.Send(OutputCatalogBuyItem());
    Wait(SharedWait::LongestPatience - 1);
    EXPECT_THAT(Heard(), IsEmpty());
    Wait(2);
    EXPECT_THAT(Heard(), ElementsAre("ConnectionLost:0"));
    EXPECT_EQ(bus.GetConnectionState(), Qelm_ConnectionState::CONNECTION_LOST);
    EXPECT_FALSE(SmartfoxManager::isConnected());
}

TEST_F(SharedWaits, EndWithTheAnswerToTheRequestItself) {
    SignIn("me");
    Listen({"MoveObject", "TreeComponentCollection", "AddNewRoom"});
    // Three waits run together. The move of "another" object does not end the wait for "mine", and
    // another user's collection at the same tree 3 does not end the player's. The answer for the
    // new room does end its wait, so two failures remain.
    bus.Send(OutputMoveObject({.idInstance = "mine"}));
    bus.Send(OutputTreeComponentCollection({3}));
    bus.Send(OutputUserAddNewRoom());
    Answer("MoveObject", R"({"idInstance": "another", "position": "1,2,0,0"})");
    Answer("TreeComponentCollection", R"({"treeId": 3, "userId": "another"})");
    Answer("AddNewRoom", R"({"state": 0})");
    Wait(SharedWait::Patience + 1);
    EXPECT_THAT(Heard(), ElementsAre("MoveObject:2", "TreeComponentCollection:2"));

    Answer("AddNewRoom", R"({"state": 0})"); // nobody waits for it
    // The answer that came before this request must not count for it, so this wait still runs out.
    bus.Send(OutputUserAddNewRoom());
    Wait(SharedWait::Patience + 1);
    EXPECT_THAT(Heard(), ElementsAre("AddNewRoom:2"));
    EXPECT_THAT(Answer("AddNewRoom", R"({"state": 0})"), ElementsAre("AddNewRoom:0"))
        << "late, but the room is there";

    bus.Send(OutputUserAddNewRoom());
    // Disconnecting on purpose drops the wait without a failure, unlike a lost connection.
    bus.Disconnect();
    Wait(SharedWait::Patience + 1);
    EXPECT_THAT(Heard(), IsEmpty());
}
