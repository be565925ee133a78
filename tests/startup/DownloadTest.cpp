/*
 * Plays the download that follows a sign-in against a server inside the process, and checks that
 * it ends in the hub or in the lost-connection screen with the matching error. A test sets the
 * faults in `server` and calls SignInAgain, which hands that server to Qelm_Multiuser and goes to
 * LOGIN. Each request then arrives in FaultyServer::Send, which notes it and either keeps quiet,
 * spoils the answer, gives the user's status itself or passes the request on to LocalMultiuser.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/RoomInformation.h"
#include "offline/LocalMultiuser.h"
#include "protocol/connection/Account.h"
#include "protocol/connection/ConnectionLost.h"
#include "startup/UI_LostConnectionScreen.h"
#include "support/SilentServer.h"

#include <set>

using enum ZaredoZadedScreenType;

namespace {

// The built-in server, with some of its answers left out or spoilt.
class FaultyServer : public SilentServer {
public:
    // Both hold trama ids. `silent` is looked at first, so an id in both sets gets no answer at
    // all.
    std::set<std::string, std::less<>> silent, spoilt;
    std::string userStatus = "active";
    std::vector<std::string> asked;

    void Send(const Qelm_AbstractTrama& trama) override {
        const std::string id(trama.TramaID());
        // Noted before the faults are applied, so requests without an answer are listed too.
        asked.push_back(id);
        auto& bus = Qelm_Multiuser::Instance();
        if (silent.contains(id)) return;
        if (spoilt.contains(id)) return bus.DeliverTramaToSuscribers(IncomingGeneralTrama(id, 2));
        if (id == "getUserStatus") {
            return bus.DeliverTramaToSuscribers(IncomingGetUserStatus(
                {.userStatus = userStatus, .reportMsg = "spam", .hours = 48}));
        }
        LocalMultiuser::Instance().Send(trama);
    }
};

} // namespace

class Download : public StartUpTest {
protected:
    // Launches once, then signs in anew through the server.
    void SignInAgain() {
        // Only the first call in a test launches the game, and it must reach the hub before the
        // server is exchanged. Later calls go on with the running game.
        if (!router()) {
            Launch();
            ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 20));
        }
        // Old data and the old list of requests go before LOGIN opens, so that what is found
        // afterwards comes from this sign-in alone.
        GameData::ReInitialize();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
        server.asked.clear();
        router()->GoScreen(LOGIN);
    }

    FaultyServer server;
};

TEST_F(Download, AsksForEverythingOnceAndThenOpensTheHub) {
    SignInAgain();
    ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 5));
    // The set folds repeats together: the requests A, A, B count as two.
    const std::set<std::string> different(server.asked.begin(), server.asked.end());
    EXPECT_GE(different.size(), 33u);
    EXPECT_EQ(server.state, Qelm_ConnectionState::CONNECTED);
    EXPECT_TRUE(GameData::objectCatalog().GetAmountItems() > 100);
    EXPECT_TRUE(GameData::myRoomToEnterMyHome());
}

TEST_F(Download, EachAnswerThatIsSpoiltOrMissingNamesItsError) {
    const std::pair<const char*, ErrorID> cases[] = {
        {"GetCatalogObjects", ErrorID::GET_CATALOG_OBJECTS},
        {"GetCatalogDropSystem", ErrorID::GET_CATALOG_DROP_SYSTEM},
        {"UserGetSkin", ErrorID::USER_GET_SKIN},
        {"GetBagComponent", ErrorID::GET_BAG_COMPONENTS},
        {"ConfigWithClient", ErrorID::GET_CONFIG},
        {"ChooseAreaGetRooms", ErrorID::GET_MY_ROOM_DATA},
        {"GetHasPendingPrizes", ErrorID::GET_PENDING_PRIZES},
    };
    for (const auto& [command, error] : cases) {
        SCOPED_TRACE(command);
        server.silent.clear();
        // The assignment replaces the whole set, so the command of the case before is answered
        // properly again.
        server.spoilt = {command};
        SignInAgain();
        ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
        EXPECT_EQ(UI_LostConnectionScreen::errorState(), error);

        server.spoilt.clear();
        server.silent = {command};
        SignInAgain();
        // A missing answer shows only by waiting. This call uses up 25 seconds and the next allows
        // 10 more, so the error must come between about 25 and 35 seconds.
        EXPECT_FALSE(StepUntil(CONNECTION_LOST, 25));
        ASSERT_TRUE(StepUntil(CONNECTION_LOST, 10));
        EXPECT_EQ(UI_LostConnectionScreen::errorState(), error);
    }
    // The button leads to the hub as soon as the server answers again.
    server.silent.clear();
    Tap("_btnReconnect");
    EXPECT_TRUE(StepUntil(ZAREDO_ZADED, 5));
}

TEST_F(Download, AccountThatIsNotInOrderLeadsOut) {
    // The launch inside SignInAgain doesn't meet this status yet, as `server` is put in place
    // after it.
    server.userStatus = "suspended";
    SignInAgain();
    ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
    EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::SUSPEND_USER);

    // The lost connection that follows doesn't offer to connect again.
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingConnectionLost());
    // The second loss arrives while the screen is open and must not replace the first error.
    EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::SUSPEND_USER);
    EXPECT_FALSE(IsSeen("_btnReconnect"));
}

TEST_F(Download, UnknownStatusEndsInAnError) {
    server.userStatus = "napping";
    SignInAgain();
    ASSERT_TRUE(StepUntil(CONNECTION_LOST, 40));
    EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::RETREIVING_DATA);
}
