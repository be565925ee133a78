/*
 * Plays sign-in, registration, the figure's editor and account linking against a PlayedServer
 * reached over a real socket. SetUp writes a settings file with the server's port, launches the
 * game and waits for the login screen. From there a test orders a failure from `server` or
 * `cloud`, taps the button that leads to the request, and plays on until the expected screen
 * opens. Failures are ordered ahead of the request they are meant for, so the order of these lines
 * matters.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/players/UserInformation.h"
#include "engine/input/Input.h"
#include "engine/ui/TextEntry.h"
#include "services/signin/SignInKits.h"
#include "startup/UI_LinkProviderScreen.h"
#include "startup/UI_LostConnectionScreen.h"
#include "support/AnalyticsCapture.h"
#include "tools/playedserver/PlayedServer.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <thread>

using enum ZaredoZadedScreenType;
using Failure = PlayedServer::Failure;

// The way into the game over the network, with a server on this machine.
class GameServer : public StartUpTest {
protected:
    // Replaces the offline settings that the base constructor has chosen. The file itself is
    // written in SetUp.
    GameServer() { GameSettings::SetOwnFile(settings); }
    ~GameServer() override {
        GameSettings::SetOwnFile({});
        std::filesystem::remove(settings);
    }

    void SetUp() override {
        // The port is known only from the running server, and the file has to be there before
        // Launch.
        std::ofstream(settings) << R"({"multiplayerMode": "MULTIPLAYER", "firebaseApiKey": "key",)"
                                << R"("ip": "127.0.0.1", "port": )" << server.port() << "}";
        Launch();
        ASSERT_TRUE(PlayUntil(LOGIN));
    }

    // The server's thread needs its time too: 30 seconds of the game are two of the machine.
    template<class Condition>
    bool PlayUntil(Condition condition) {
        // Fifty seconds are 1500 frames, and with two milliseconds of sleep each they take at
        // least three real seconds. The limit has to outlast the game's own waits for an answer.
        for (float passed = 0; passed < 50 && !condition(); passed += Frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            world.Step(Frame);
        }
        return condition();
    }
    bool PlayUntil(ZaredoZadedScreenType screen) {
        // A screen can be the current one and still be closed, as LOGIN is for a user who is
        // signed in at once.
        return PlayUntil([&] { return IsAt(screen) && router()->currentScreen()->isOpen(); });
    }

    void Register(std::string_view nick) {
        // The text is set without key presses and no frame is stepped, so a check right after this
        // sees what the tap alone has done.
        In<engine::TextEntry>("_inputField")->SetText(nick);
        Tap("_btnRegister");
    }
    void PlayAsNewGuest() {
        Tap("_btnPlay");
        ASSERT_TRUE(PlayUntil(REGISTER));
        Step(0.1f);
        Register("Bela");
        MakeFigure();
    }
    void MakeFigure() {
        ASSERT_TRUE(PlayUntil(CREATE_SKIN));
        // Tap clicks the button itself, whatever lies over it, so the wait has to be made here.
        ASSERT_TRUE(PlayUntil([&] { return !IsSeen("_blockerUI"); }));
        Tap("_btnConfirm");
        ASSERT_TRUE(PlayUntil(ZAREDO_ZADED));
    }

    // First waits for the hub's list of rooms, which comes after the hub has opened: `provoke` is
    // meant for a request of the sign-in, not for that list.
    void SignInAgain(const std::function<void()>& provoke = [] {}) {
        ASSERT_TRUE(PlayUntil([&] { return !IsSeen("UI_ChooseAreaManager/container/_loader"); }));
        // Runs after the hub's list has come and before LOGIN opens, so the failure meets the new
        // sign-in.
        provoke();
        GameData::ReInitialize();
        router()->GoScreen(LOGIN);
    }

    // The process id keeps test processes that run side by side from sharing a file.
    const std::filesystem::path settings =
        std::filesystem::temp_directory_path() / ("settings" + std::to_string(getpid()));
    PlayedServer server;
};

TEST_F(GameServer, NewGuestChoosesANickAndIsKnownTheNextTime) {
    Tap("_btnPlay");
    ASSERT_TRUE(PlayUntil(REGISTER));
    Step(0.1f);
    Register("Bo");
    EXPECT_FALSE(IsSeen("UI_LoaderScreen/container")); // the nick is too short

    Register(PlayedServer::FirstNick);
    ASSERT_TRUE(PlayUntil([&] { return IsSeen("_txtUsernameAlreadyExist"); }));
    EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));

    // Three letters, but four bytes in UTF-8: the name must come back from the server unchanged.
    Register("Zoë");
    MakeFigure();
    EXPECT_EQ(GameData::userInformation().userName, "Zoë");

    SignInAgain();
    EXPECT_FALSE(router()->currentScreen()->isOpen()); // he is signed in at once
    ASSERT_TRUE(PlayUntil(ZAREDO_ZADED));
    EXPECT_EQ(GameData::userInformation().userName, "Zoë");
}

TEST_F(GameServer, SignInThatNeverAnswersCanBeGivenUp) {
    cloud->HangNext("SignInAnonymously");
    Tap("_btnPlay");
    // The loader must still be there after 20 seconds, so that it is the Back key that ends the
    // wait.
    Step(20);
    ASSERT_TRUE(IsSeen("UI_LoaderScreen/container"));
    world.System<engine::Input>().FeedKey(engine::Key::Back);
    Step(1);
    EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));
    Tap("_btnPlay");
    EXPECT_TRUE(PlayUntil(REGISTER));
}

TEST_F(GameServer, SignInThatFailsCanBeTriedAgain) {
    // Only the first round uses this up. The second fails because of the settings.
    cloud->FailNext("SignInAnonymously", {});
    for (const char* button : {"_btnPlay", "_btnMail"}) { // the settings name no mail account
        // Clicked directly, as Tap would demand that the button is visible.
        In<engine::Button>(button)->Click();
        ASSERT_TRUE(PlayUntil(CONNECTION_LOST));
        EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::GENERAL_LOGIN);
        Tap("_btnReconnect");
        ASSERT_TRUE(PlayUntil(LOGIN));
    }
}

TEST_F(GameServer, RegistrationThatFailsCanBeTriedAgain) {
    Tap("_btnPlay");
    ASSERT_TRUE(PlayUntil(REGISTER));
    Step(0.1f);
    // Ordered once the form is open, so that the refusal meets the registration and not the
    // sign-in.
    server.RefuseNext("Nonsense");
    Register("Bela");
    ASSERT_TRUE(PlayUntil(CONNECTION_LOST));
    EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::REGISTER_USER);
    Tap("_btnReconnect");
    ASSERT_TRUE(PlayUntil(REGISTER));
    // No nick is typed again: the one from before must still stand in the field.
    Tap("_btnRegister");
    EXPECT_TRUE(PlayUntil(CREATE_SKIN));
}

TEST_F(GameServer, WhoGoesBackFromTheNickFormMaySignInAnew) {
    Tap("_btnPlay");
    ASSERT_TRUE(PlayUntil(REGISTER));
    Step(0.1f);
    Tap("_btnBack");
    ASSERT_TRUE(PlayUntil(LOGIN));
    // The guest was already signed in to the cloud when the form opened, so going back has to sign
    // him out there too.
    EXPECT_FALSE(cloud->authentication().CurrentUser());
}

TEST_F(GameServer, EveryFailureHasItsWordsAndAWayOn) {
    PlayAsNewGuest();
    // Each helper returns a function, so the failure is ordered only when SignInAgain calls it,
    // and not while the table is built.
    const auto refuse = [this](const char* code) { return [=, this] { server.RefuseNext(code); }; };
    const auto fail = [this](Failure failure) { return [=, this] { server.FailNext(failure); }; };
    const std::pair<std::function<void()>, ErrorID> cases[] = {
        {refuse("DatabaseNotReady"), ErrorID::DATABASE_NOT_READY},
        {refuse("Nonsense"), ErrorID::LOGIN_SMARTFOX},
        {fail(Failure::Killed), ErrorID::LOST_CONNECTION},
        {fail(Failure::Garbage), ErrorID::LOST_CONNECTION},
        {fail(Failure::Stalls), ErrorID::LOGIN_SMARTFOX},
        {[this] { cloud->CancelNext("Update"); }, ErrorID::GENERATE_USER_HASH},
        {[this] { cloud->HangNext("Update"); }, ErrorID::GENERATE_USER_HASH},
    };
    // Every round starts and ends in the hub. A killed connection counts as lost, while a server
    // that stalls counts as a failed login.
    for (const auto& [provoke, error] : cases) {
        SCOPED_TRACE(engine::EnumName(error));
        SignInAgain(provoke);
        ASSERT_TRUE(PlayUntil(CONNECTION_LOST));
        EXPECT_EQ(UI_LostConnectionScreen::errorState(), error);
        Tap("_btnReconnect");
        ASSERT_TRUE(PlayUntil(ZAREDO_ZADED));
    }

    // Kept out of the table because it leads to a screen of its own and not to CONNECTION_LOST.
    SignInAgain(refuse("InvalidVersion"));
    EXPECT_TRUE(PlayUntil(UPDATE_GAME));
}

TEST_F(GameServer, ServerThatIsNotThereIsSaidToBe) {
    GameSettingsSO elsewhere = GameSettings::Instance().GameSettingsData();
    for (const char* ip : {"127.0.0.1", ""}) {
        elsewhere.ip = ip;
        // The played server listens on another port, so the game can't reach it here.
        elsewhere.port = 1;
        GameSettings::Instance().Set(elsewhere);
        Tap("_btnPlay");
        ASSERT_TRUE(PlayUntil(CONNECTION_LOST));
        EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::CONNECT_SMARTFOX_ERROR);
        // With a user still signed in, the login screen wouldn't stay open for the next round's
        // tap.
        cloud->authentication().SignOut();
        Tap("_btnReconnect");
        ASSERT_TRUE(PlayUntil(LOGIN));
    }
}

TEST_F(GameServer, ConnectionThatBreaksDuringTheDownloadIsToldAtOnce) {
    PlayAsNewGuest();
    SignInAgain();
    // SignInAgain has emptied the data, so a filled catalog shows that the new download is under
    // way.
    ASSERT_TRUE(PlayUntil([&] { return GameData::objectCatalog().GetAmountItems() > 0; }));
    server.FailNext(Failure::Killed);
    const double since = world.time();
    ASSERT_TRUE(PlayUntil(CONNECTION_LOST));
    EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::LOST_CONNECTION);
    // Measured in the game's time. A mere missing answer takes far longer to be noticed, so this
    // shows that the break itself was reported.
    EXPECT_LT(world.time() - since, 5);
}

// The editor's figure is dressed from catalogs that are gone when the connection is lost.
TEST_F(GameServer, FigureIsKeptThoughTheConnectionBreaksInItsEditor) {
    Tap("_btnPlay");
    ASSERT_TRUE(PlayUntil(REGISTER));
    Step(0.1f);
    Register("Bela");
    ASSERT_TRUE(PlayUntil(CREATE_SKIN));
    ASSERT_TRUE(PlayUntil([&] { return !IsSeen("_blockerUI"); }));
    // Going back has to bring up `_btnDiscard`, and the editor must remain after it, since
    // `_btnConfirm` is tapped next.
    In<UI_ZaredoZadedScreen>("UI_ZaredoZadedScreen")->OnAndroidBackButtonPressed();
    Tap("_btnDiscard");

    server.FailNext(Failure::Killed);
    Tap("_btnConfirm");
    ASSERT_TRUE(PlayUntil(CONNECTION_LOST));
    // Makes the first attempt to reconnect fail as well, so the figure has to outlast two losses.
    server.RefuseNext("DatabaseNotReady");
    Tap("_btnReconnect");
    ASSERT_TRUE(PlayUntil([&] { return IsAt(CONNECTION_LOST) && IsSeen("_btnReconnect"); }));
    Tap("_btnReconnect");
    ASSERT_TRUE(PlayUntil(ZAREDO_ZADED)); // the server had heard the last request
    EXPECT_TRUE(GameData::userInformation().skin);
}

TEST_F(GameServer, GuestWhoLogsOutFindsHisHomeAgain) {
    PlayAsNewGuest();
    Tap("_btnSettings");
    // No frame passes between these taps, so each one must show the next button at once.
    Tap("_btnLogout");
    Tap("_btnAgree");
    ASSERT_TRUE(PlayUntil(LOGIN));
    // Leads straight to the hub: a second registration would stop at REGISTER and fail the wait.
    Tap("_btnPlay");
    ASSERT_TRUE(PlayUntil(ZAREDO_ZADED));
    EXPECT_EQ(GameData::userInformation().userName, "Bela");
}

// --- Guests who tie an account to their home ---

TEST_F(GameServer, GuestGetsCoinsForAnAccount) {
    PlayAsNewGuest();
    // A message is left open on purpose, to see that the linking screen closes it.
    UI_MsgPanelManager::SetOnlyText("hub", UI_MsgPanelManager::AnchorPanel::UPPER_RIGHT, false);
    UI_SystemManager::Instance().ShowMessage();
    Tap("_connectAccountPanel");
    ASSERT_TRUE(IsAt(LINK_PROVIDER));
    Step(0.1f);
    EXPECT_FALSE(IsSeen("UI_MsgPanelManager/container"));

    const auto tryInVain = [&](const char* message) {
        Tap("_popUpProviderButtons/_btnGoogle");
        ASSERT_TRUE(PlayUntil([&] { return IsSeen("UI_MsgPanelManager/container"); }));
        EXPECT_EQ(TextOf("_txtDescription"), Qelm_Language::GetTextByKey(message));
        EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));
        EXPECT_TRUE(IsSeen("_popUpProviderButtons"));
        // Hidden again, or the next call would find the old message and not wait for its own.
        UI_SystemManager::Instance().HideMessage();
    };
    // Only an account that is already in use has words of its own. The two failures after it share
    // the general message.
    cloud->FailNext("LinkWithCredential", {services::Authentication::AlreadyInUse, ""});
    tryInVain("error.label.differentProvider");
    cloud->CancelNext("LinkWithCredential");
    tryInVain("error.label.unexpectedError");
    server.FailNext(Failure::Stalls);
    tryInVain("error.label.unexpectedError");

    Tap("_popUpProviderButtons/_btnFacebook");
    ASSERT_TRUE(PlayUntil([&] { return IsSeen("_popUpRewardPanel"); }));
    EXPECT_EQ(TextOf("_txtAmountCoins"), "100");
    Tap("_btnReward");
    EXPECT_TRUE(IsAt(ZAREDO_ZADED));
    EXPECT_EQ(GameData::userInformation().coins, 300);
    EXPECT_FALSE(IsSeen("_connectAccountPanel"));
}

TEST_F(GameServer, GuestGetsCoinsForTheMailOfTheSettingsToo) {
    // This local hides the fixture's `settings`, which is the path of the file.
    GameSettingsSO settings = GameSettings::Read();
    settings.userMail = "bela@example.org";
    settings.userMailPassword = "secret";
    GameSettings::Instance().Set(settings);
    PlayAsNewGuest();
    // The account exists before the linking starts, and the guest must get his reward all the
    // same.
    cloud->authentication().CreateUserWithEmailAndPassword(settings.userMail, "secret", {});
    router()->GoScreen(LINK_PROVIDER);
    // Starts after the guest's sign-in, whose events would otherwise be in the list, as
    // ElementsAre accepts exactly this one event.
    AnalyticsCapture analytics;
    In<UI_LinkProviderScreen>("UI_LinkProviderScreen")->LinkWithMail();
    ASSERT_TRUE(PlayUntil([&] { return IsSeen("_popUpRewardPanel"); }));
    EXPECT_EQ(TextOf("_txtAmountCoins"), "100");
    EXPECT_THAT(analytics.events(), testing::ElementsAre("custom_connect_link_account"));
}

// Takes the sign-in kits out for as long as it lives and puts them back at its end, so that later
// tests find them again.
struct WithoutKits {
    services::SignInKits former = std::exchange(services::SignInKits::Get(), {});
    ~WithoutKits() { services::SignInKits::Get() = std::move(former); }
};
// The order of the bases matters: WithoutKits is built first and destroyed last, so the kits are
// gone before the game launches and until it has been torn down.
class GameServerWithoutKits : WithoutKits, public GameServer {};

TEST_F(GameServerWithoutKits, OffersOnlyWhatWorks) {
    // IsSeen also demands that the object exists, so the button must be hidden and not just
    // absent.
    EXPECT_FALSE(IsSeen("_btnConnect"));
    PlayAsNewGuest();
    EXPECT_FALSE(IsSeen("_connectAccountPanel"));
}
