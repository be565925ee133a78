/*
 * Makes the start or the running game fail in different ways, and checks that the player is told
 * why and gets a way on. Failures come from the cloud, from the stored game, from remote settings,
 * or straight through the router's error screen. Whatever should fail is arranged before the
 * launch or the next attempt, since the start reads it on its way. The reconnect button then
 * usually leads back to the hub, and it is absent where trying again is no help.
 */
#include "startup/Fixture.h"

#include "business/StoredGame.h"
#include "engine/storage/BringBack.h"
#include "services/device/Links.h"
#include "startup/UI_LostConnectionScreen.h"
#include "support/OwnFolder.h"

#include <fstream>

using enum ZaredoZadedScreenType;

class StartUpFailures : public StartUpTest {
protected:
    // Comparing with the translated text keeps the checks independent of the language in use.
    static std::string Text(std::string_view key) { return Qelm_Language::GetTextByKey(key); }
};

TEST_F(StartUpFailures, CloudThatFailsOrNeverAnswersCanBeTriedAgain) {
    for (const bool answers : {true, false}) {
        SCOPED_TRACE(answers);
        // The first pass ends in the hub with the cloud ready. Both static states are reset, so
        // that the second pass goes through the whole start again.
        FirebaseInitialize::Forget();
        NewZaredoZadedManager::SetStateAuthFlow(NewZaredoZadedManager::STATE_AUTH_FLOW::FIRST_TIME);
        if (answers) {
            cloud->SetDependencyStatus(services::DependencyStatus::UnavailableMissing);
        } else {
            cloud->HangNext("CheckAndFixDependencies");
        }
        Launch();
        // A cloud that reports a failure is noticed within 5 seconds. One that hangs is not, and
        // it needs the longer wait below until the start gives up by itself.
        EXPECT_EQ(StepUntil(CONNECTION_LOST, 5), answers);
        ASSERT_TRUE(StepUntil(CONNECTION_LOST, 30));
        EXPECT_EQ(TextOf("_textDescription"), Text("error.label.connectingDatabase"));
        EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));

        if (answers) { // it is still missing at the next attempt
            Tap("_btnReconnect");
            EXPECT_TRUE(IsAt(INITIALIZE));
            ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
            // The cloud must be mended before the next tap, since each attempt checks it anew. The
            // hanging call needs no such step, as the order covered one call.
            cloud->SetDependencyStatus(services::DependencyStatus::Available);
        }
        Tap("_btnReconnect");
        ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 20));
    }
}

TEST_F(StartUpFailures, EachErrorHasItsWordsAndItsWayOn) {
    struct Case {
        ErrorID error;
        const char* text;
        // The default lets the ordinary errors leave this out. Ban and suspension set it to false.
        bool canReconnect = true;
    };
    const Case cases[] = {
        {ErrorID::LOST_CONNECTION, "error.label.connectionLost"},
        {ErrorID::CONNECT_SMARTFOX_ERROR, "error.label.connectingServer"},
        {ErrorID::GENERAL_LOGIN, "error.label.errorConnecting"},
        {ErrorID::LOGIN_SMARTFOX, "error.label.loginServerError"},
        {ErrorID::GET_CATALOG_OBJECTS, "error.label.errorConnecting"},
        {ErrorID::RETREIVING_DATA, "error.label.retreivingDataError"},
        {ErrorID::SERVER_IS_FULL, "label.serverIsFull"},
        {ErrorID::BAN_USER, "generic.label.banUser", false},
        {ErrorID::SUSPEND_USER, "generic.label.suspendUser", false},
    };
    Launch();
    ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 20));
    for (const Case& each : cases) {
        SCOPED_TRACE(engine::EnumName(each.error));
        router()->GoErrorScreen({"step", EventState::FAILED, each.error});
        ASSERT_TRUE(IsAt(CONNECTION_LOST));
        EXPECT_EQ(TextOf("_textDescription"), Text(each.text));
        EXPECT_EQ(IsSeen("_btnReconnect"), each.canReconnect);
        // Without a button the error screen simply stays, and the next case replaces its text.
        if (!each.canReconnect) continue;
        Tap("_btnReconnect");
        EXPECT_TRUE(IsAt(LOGIN));
        EXPECT_TRUE(StepUntil(ZAREDO_ZADED, 20));
    }

    // An outdated version leads to a screen of its own, as connecting again could not help.
    router()->GoErrorScreen({"step", EventState::FAILED, ErrorID::INVALID_VERSION});
    EXPECT_TRUE(IsAt(UPDATE_GAME));
}

TEST_F(StartUpFailures, MakersMessageStandsInPlaceOfTheGame) {
    GameSettingsSO settings;
    cloud->SetRemoteValue("offlineMessage_newVersion",
                          R"({"showOfflineMessage": true, "messageDescription": "<b>Back soon",
                              "showButton": true, "buttonText": "News",
                              "androidUrl": "https://example.org/news"})");
    GameSettings::Instance().Set(settings);
    Launch();
    ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
    // The tag is never closed in the message, and the text has to appear exactly as it was
    // written.
    EXPECT_EQ(TextOf("_textDescription"), "<b>Back soon");

    std::string opened;
    services::SetLinkOpener([&](const std::string& address) { opened = address; });
    Tap("_btnReconnect");
    services::SetLinkOpener(nullptr);
    EXPECT_EQ(opened, "https://example.org/news");
    // Here the button opens the link from the message instead of connecting, so the screen must
    // not change.
    EXPECT_TRUE(IsAt(CONNECTION_LOST));
}

TEST_F(StartUpFailures, WhatIsTheMatterWithAStoredGameIsToldFirst) {
    using services::StorageState;
    std::vector<StorageState> states{StorageState::Full, StorageState::Full, StorageState::Lost,
                                     StorageState::Kept};
    StoredGame::SetWorld([&] {
        const StorageState next = states.front();
        // Each question uses up one state, and the last one is repeated for good. Both Full
        // answers are spent before the second attempt reports the loss, and after that Kept lets
        // the game start.
        if (states.size() > 1) states.erase(states.begin());
        return next;
    });
    Launch();
    ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
    EXPECT_EQ(TextOf("_textDescription"), Text("error.label.storageFull"));
    Tap("_btnReconnect");
    ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
    EXPECT_EQ(TextOf("_textDescription"), Text("error.label.gameLost"));
    Tap("_btnReconnect");
    EXPECT_TRUE(StepUntil(ZAREDO_ZADED, 20));

    // The disk has filled up: the world ends the connection.
    states = {StorageState::Full};
    router()->GoErrorScreen({"step", EventState::FAILED, ErrorID::LOST_CONNECTION});
    // The router was told of a lost connection, but a full disk is the real reason and takes its
    // place.
    EXPECT_EQ(TextOf("_textDescription"), Text("error.label.storageFull"));
    // The lambda refers to the local `states`, so it must be gone before the test ends.
    StoredGame::SetWorld(nullptr);
}

TEST_F(StartUpFailures, AFileThatIsGoneIsToldOnce) {
    const OwnFolder folder;
    for (const char* name : {"purchases.json.copy", "world.sqlite.copy"}) {
        // A copy without its original is the trace of a lost file.
        std::ofstream(folder / name) << "[]";
    }
    StoredGame::LookForLosses(folder);
    EXPECT_EQ(StoredGame::Open(), ErrorID::NONE) << "nothing needs them";
    StoredGame::LookForLosses(folder);
    // Now one of the files is really needed and is restored from its copy. That is what the next
    // start has to report, once, before reconnecting goes on to the hub.
    engine::BringBack(folder / "purchases.json");
    Launch();
    ASSERT_TRUE(StepUntil(CONNECTION_LOST, 5));
    EXPECT_EQ(TextOf("_textDescription"), Text("error.label.gameMended"));
    Tap("_btnReconnect");
    EXPECT_TRUE(StepUntil(ZAREDO_ZADED, 20));
}

TEST_F(StartUpFailures, LostConnectionClosesWhatWouldCoverTheButton) {
    Launch();
    ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 20));
    Tap("_btnSettings");
    Tap("_btnLogout");
    // Two layers now lie over the hub, the settings and the question about logging out. The error
    // must close both.
    EXPECT_TRUE(IsSeen("UI_MsgPanelManager/container"));

    router()->GoErrorScreen({"step", EventState::FAILED, ErrorID::LOST_CONNECTION});
    EXPECT_FALSE(IsSeen("UI_PopUpSettings/container"));
    EXPECT_FALSE(IsSeen("UI_MsgPanelManager/container"));
    Tap("_btnReconnect");
}
