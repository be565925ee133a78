/*
 * Drives the advert code of the business layer against a scripted advert service, from the launch
 * of the program to the end of a video. The fixture installs the service before the launch and
 * takes it away when the test ends. The tests then ask the managers for an advert and play the
 * phone's part themselves by invoking Happened and Earned. What they check lies outside the
 * service: the scene, the energy, the claims sent to the server and the volume of the music.
 */
#include "services/adverts/Adverts.h"
#include "Scripts/Qelm_Framework/AudioManager.h"
#include "business/AdNetworkManager.h"
#include "business/IAP_Manager.h"
#include "business/InterstitialManager.h"
#include "data/players/UserInformation.h"
#include "engine/audio/Audio.h"
#include "protocol/Deliver.h"
#include "protocol/store/Purchases.h"
#include "protocol/user/UserStatistics.h"
#include "startup/Fixture.h"
#include "support/SilentServer.h"

using engine::MixerVolume;
using services::Adverts;

namespace {

using enum Adverts::Kind;
using enum Adverts::Happening;

// Always has an advert, and shows nothing.
struct ScriptedAdverts : Adverts {
    // With false, Show is still counted but no Opened follows, as with an advert that hangs.
    bool opens = true;
    int shown = 0, loadedVideos = 0;

    void SetConsent(const std::string&, const std::string&, bool) override {}
    void Start(services::Completion<std::vector<Mediator>> done) override {
        // Posted, so the answer comes in a later step of the world and not inside Start.
        engine::World::Current().Post([=] { done({}); });
    }
    void Load(Kind kind, const std::string&, services::Completion<services::Done> done) override {
        // Adds 1 for a rewarded video and 0 for another kind.
        loadedVideos += kind == RewardedVideo;
        done({});
    }
    bool CanShow(Kind) const override { return true; }
    void Show(Kind kind) override {
        ++shown;
        if (opens) Happened.Invoke(kind, Opened);
    }
    void RemoveBanner() override {}
};

class AdvertsTest : public StartUpTest {
protected:
    AdvertsTest() {
        auto made = std::make_unique<ScriptedAdverts>();
        // The plain pointer is taken before the move, because `made` is empty afterwards.
        kit = made.get();
        Adverts::Install(std::move(made));
    }
    ~AdvertsTest() override { Adverts::Install(nullptr); }

    void Launch() {
        // Set before the launch, so that the rules a test puts in the cloud count from the start.
        GameSettings::Instance().Set({.useRemoteConfig = BOOLEAN_OPTIONS::YES});
        StartUpTest::Launch();
        Step(1);
    }

    ScriptedAdverts* kit;
};

struct Entries {
    const char* rules;
    int run;
    bool hasPaid;
    const char* shown; // those of the first nine entries that show an advert
};
class InterstitialsTest : public AdvertsTest, public testing::WithParamInterface<Entries> {};

} // namespace

TEST_P(InterstitialsTest, ComeAtTheEntriesThatTheRulesName) {
    const Entries& entries = GetParam();
    // The launch itself counts as one more session, so run 2 is stored as 1.
    Qelm_PersistentDataManager::SaveInteger("Qelm_SessionNumber", entries.run - 1);
    Qelm_PersistentDataManager::SaveBoolean(IAP_Manager::PayingUser, entries.hasPaid);
    cloud->SetRemoteValue("adNetworkConfig", entries.rules);
    Launch();
    std::string shown;
    // Ends at 9 so that each entry is one digit and the text needs no separators: "258" means
    // entries 2, 5 and 8.
    for (int entry = 1; entry < 10; ++entry) {
        if (AdNetworkManager::Instance().CanShowInterstitialToUserEnterRoom()) {
            shown += std::to_string(entry);
        }
    }
    EXPECT_EQ(shown, entries.shown);
    EXPECT_FALSE(AdNetworkManager::Instance().CanShowInterstitialToUserExitRoom());
}
// The second row shows the defaults: the first advert at entry 2, then at every third one, which
// gives 2, 5 and 8. On run 1, or for a paying player, the same rules give none. An interval of 0
// leaves only the first advert, while -1 with a first index of 7 gives 7, 8 and 9.
INSTANTIATE_TEST_SUITE_P(
    , InterstitialsTest,
    testing::Values(
        Entries{"{}", 5, false, ""},
        Entries{R"({"canShowInterstitialsEnterRoom": true})", 2, false, "258"},
        Entries{R"({"canShowInterstitialsEnterRoom": true})", 1, false, ""},
        Entries{R"({"canShowInterstitialsEnterRoom": true})", 5, true, ""},
        Entries{R"({"canShowInterstitialsEnterRoom": true, "canShowInterstitialsOnPayingUser": true,
                    "intervalToShowInterstitialEnterRoom": 0})",
                5, true, "2"},
        Entries{R"({"canShowInterstitialsEnterRoom": true, "minSessionToShowInterstitial": 0,
                    "firstIndexToShowInterstitialEnterRoom": 7,
                    "intervalToShowInterstitialEnterRoom": -1})",
                0, false, "789"}));

TEST_F(AdvertsTest, OneThatNeverOpensHoldsNobodyUp) {
    Launch();
    kit->opens = false;
    InterstitialManager::SetPlaceToGo(InterstitialManager::PLACE_TO_GO::ZAREDO_ZADED);
    world.LoadScene("InterstitalScene");
    // The player is still held after 9 seconds and has gone on after 11, so the patience ends
    // somewhere between.
    Step(9);
    EXPECT_EQ(kit->shown, 1);
    EXPECT_EQ(world.sceneName(), "InterstitalScene");
    Step(2);
    EXPECT_EQ(world.sceneName(), "ZaredoZaded");
}

TEST_F(AdvertsTest, TheRewardIsSeenWhenTheVideoHasGone) {
    Launch();
    GameData::SetUserInformation({.userId = "me", .energy = 10});
    std::vector<int> seen;
    // Reads the energy from GameData and not from the message, so it records what a listener finds
    // there at the moment it is told.
    const auto see = [&](const Qelm_AbstractIncomingTrama&) {
        seen.push_back(GameData::userInformation().energy);
    };
    Qelm_Multiuser::Instance().Suscribe(IncomingChangeAvatarStatistic::Id, {kit, see});
    const auto reward = [&](int energy) {
        AdvertReward given{{}, "ENERGY_PANEL"};
        given.listUserStatisticInformation = {{"me", UserStatistic::ENERGY, energy, 30}};
        Deliver(IncomingAdvertisingComplete(given));
    };

    AdNetworkManager::Instance().ShowVideoReward("ENERGY_PANEL");
    // The server answers while the video still plays, so the news has to be kept back. After
    // Closed it takes more than half a second, and at most a whole one, until the listener hears
    // of the 40.
    reward(40);
    Step(1);
    EXPECT_TRUE(seen.empty());
    kit->Happened.Invoke(RewardedVideo, Closed);
    // The first was loaded during the launch, the second on Closed.
    EXPECT_EQ(kit->loadedVideos, 2) << "there is another one";
    Step(0.5f);
    EXPECT_TRUE(seen.empty());
    Step(0.5f);
    EXPECT_EQ(seen, std::vector{40});
    reward(70); // an answer that came late
    EXPECT_EQ(seen, (std::vector{40, 70}));
}

TEST_F(AdvertsTest, WhoseVideoOutlivesTheConnectionIsRewardedAfterTheNextSignIn) {
    struct : SilentServer {
        int claims = 0;
        void Send(const Qelm_AbstractTrama& trama) override {
            claims += trama.TramaID() == OutputAdvertisingComplete::Id;
        }
    } server;
    Launch();
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    GameData::userStatus() = "active";
    // The player is signed in but the line is down, so the claim has to wait.
    server.state = Qelm_ConnectionState::CONNECTION_LOST;
    AdNetworkManager::Instance().ShowVideoReward("ENERGY_PANEL");
    kit->Earned.Invoke({});
    Step(0.1f);
    EXPECT_EQ(server.claims, 0);
    // Nothing is earned again here: the one claim must come from what was kept since Earned.
    server.state = Qelm_ConnectionState::CONNECTED;
    Step(0.1f);
    EXPECT_EQ(server.claims, 1);
}

TEST_F(AdvertsTest, GiveTheMusicBackHoweverTheyEnd) {
    Launch();
    const auto isSilent = [&] {
        // Asks the mixer, where silence is a volume below 0, and not the player's own setting,
        // which IsMusicMuted tells.
        return world.System<engine::Audio>().Volume(MixerVolume::volumeMusic) < 0;
    };
    for (const auto end : {Closed, FailedToOpen}) {
        AdNetworkManager::Instance().ShowVideoReward("ENERGY_PANEL");
        EXPECT_TRUE(isSilent());
        EXPECT_FALSE(AudioManager::Instance().IsMusicMuted()) << "a killed program would stay mute";
        kit->Happened.Invoke(RewardedVideo, end);
        EXPECT_FALSE(isSilent());
    }
    AdNetworkManager::Instance().ShowInterstitial();
    kit->Happened.Invoke(Interstitial, Opened);
    EXPECT_TRUE(isSilent());
    kit->Happened.Invoke(Interstitial, Closed);
    EXPECT_FALSE(isSilent());

    // Now the player has muted the music himself, so the end of the video must leave it silent.
    AudioManager::Instance().MuteMusic();
    AdNetworkManager::Instance().ShowVideoReward("ENERGY_PANEL");
    kit->Happened.Invoke(RewardedVideo, Closed);
    EXPECT_TRUE(isSilent()) << "that is how the player wants it";
}
