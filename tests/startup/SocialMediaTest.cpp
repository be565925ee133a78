/*
 * Visits the game's pages from the hub's social media panel and checks the reward for it. A tap
 * opens the page through the link opener, which records it, and may send a secret code to the
 * server. The server answers at once with a prize or a refusal, and both answers decide what the
 * button offers next. The prize changes the purse when it is delivered, not when its panel is
 * closed.
 */
#include "startup/Fixture.h"

#include "data/players/UserInformation.h"
#include "protocol/Deliver.h"
#include "protocol/user/Prizes.h"
#include "services/device/Links.h"
#include "support/AnalyticsCapture.h"
#include "support/SilentServer.h"

#include <gmock/gmock.h>

using enum ZaredoZadedScreenType;
using testing::ElementsAre;

namespace {

// Answers within the call, as the built-in server does.
struct CodeServer : SilentServer {
    std::vector<std::string> codes;
    bool grants = true;

    CodeServer() { state = Qelm_ConnectionState::CONNECTED; }

    void Send(const Qelm_AbstractTrama& trama) override {
        const auto* code = dynamic_cast<const OutputSecretCode*>(&trama);
        if (!code) return;
        // Recorded before the decision, so refused codes appear in the list too.
        codes.push_back(code->code + " " + code->location);
        if (!grants) {
            return Deliver(IncomingSecretCode::Failed(Qelm_TramaResult::OPERATION_ERROR, {{}, 1}));
        }
        Grant();
    }
    static void Grant() {
        const UserInformation& me = GameData::userInformation();
        PrizeBundleData prize{.taskRewardType = RewardType::SILVER, .indexGiftAnimation = -1};
        // The entry carries the new total and the gain: a player with 40 coins is sent 50 and 10.
        prize.listUserStatisticInformation = {
            {me.userId, UserStatistic::SILVER_COINS, me.silverCoins + 10, 10}};
        Deliver(IncomingSecretCode({prize, 0}));
    }
};

} // namespace

class SocialMedia : public StartUpTest {
protected:
    SocialMedia() {
        services::SetLinkOpener([this](const std::string& page) { pages.push_back(page); });
    }
    ~SocialMedia() override { services::SetLinkOpener(nullptr); }

    void SetUp() override {
        GameSettingsSO settings = GameSettings::Read();
        // The settings must be in place before the launch. Just two pages are given, which leaves
        // the other networks without a button.
        settings.socialMediaUrls = {{"discord", "https://example.org/d"},
                                    {"youtube", "https://example.org/y"}};
        GameSettings::Instance().Set(settings);
        Launch();
        ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 20));
        // The server is exchanged after the hub is reached, because this one answers nothing but
        // codes and could not carry the login.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
        Step(0.1f);
        Tap("_btnSocialMedia");
        Step(1);
    }

    CodeServer server;
    std::vector<std::string> pages;
};

TEST_F(SocialMedia, FirstVisitIsRewardedOnce) {
    EXPECT_TRUE(IsSeen("_btnDiscord"));
    EXPECT_FALSE(IsSeen("_btnTikTok")) << "the game has no page there";

    server.state = Qelm_ConnectionState::CONNECTION_LOST;
    server.grants = false;
    Tap("_btnDiscord");
    EXPECT_TRUE(IsSeen("_btnDiscord/_silverContainer")) << "nobody was asked";

    server.state = Qelm_ConnectionState::CONNECTED;
    server.grants = true;
    const int coins = GameData::userInformation().silverCoins;
    Tap("_btnDiscord");
    EXPECT_FALSE(IsSeen("UI_SocialMediaPanel/container/_blocker"));
    EXPECT_FALSE(IsSeen("_btnDiscord/_silverContainer"));
    EXPECT_TRUE(IsSeen("UI_RewardPanelAuraManager/container"));
    // The coins are checked while the reward panel is still open.
    EXPECT_EQ(GameData::userInformation().silverCoins, coins + 10) << "whoever leaves now has them";

    Tap("_btnDiscord");
    // Three taps have opened the page three times, but only two codes have reached the server.
    EXPECT_EQ(pages.size(), 3u);
    EXPECT_THAT(server.codes, ElementsAre("discord socialMedia", "discord socialMedia"));

    const auto hasAll = [] { return Qelm_PersistentDataManager::GetBoolean("allSocialMediaSent"); };
    EXPECT_FALSE(hasAll());
    server.grants = false;
    // This is the second of the two configured pages, so its answer completes the set.
    Tap("_btnYoutube");
    EXPECT_TRUE(hasAll()) << "a refusal counts, too";
}

TEST_F(SocialMedia, ShowsWhatACodeBringsThatWasTriedInThePark) {
    CodeServer::Grant();
    EXPECT_TRUE(IsSeen("UI_RewardPanelAuraManager/container"));
    // The prize did not come from a visit, so Discord must go on offering its own.
    EXPECT_TRUE(IsSeen("_btnDiscord/_silverContainer"));
}
