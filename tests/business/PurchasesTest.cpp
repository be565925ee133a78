/*
 * Follows a purchase from the tap to the confirmed payment, with a scripted store on one side and
 * a scripted game server on the other. Buy first asks the server whether it would credit the item,
 * and the store is opened only after a yes. When the store reports Paid, the server is asked to
 * credit that payment, and the store gets its confirmation after the credit. The tests break this
 * chain by a refusal, a lost line, a late answer, a killed program or a damaged file, and check
 * that no payment is lost or credited twice.
 */
#include "protocol/store/Purchases.h"
#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "business/IAP_Manager.h"
#include "business/IAP_OstrandManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "protocol/Deliver.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/user/UserStatistics.h"
#include "services/store/PlayMoneyStore.h"
#include "support/OwnFolder.h"
#include "support/ScriptedStore.h"
#include "support/SilentServer.h"

#include <gmock/gmock.h>

#include <csignal>
#include <fstream>

using services::PhoneStore;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr const char* Gold = "BANK_GOLD_TIER_1";

// A game server that credits 200 gold for each payment, once, while it can be reached.
struct CreditingServer : SilentServer, engine::Trackable {
    // When not reachable it gives no answer at all; when it takes no money it answers with a
    // refusal.
    bool isReachable = true, takesMoney = true;
    std::vector<std::string> credited;

    CreditingServer() { state = Qelm_ConnectionState::CONNECTED; }
    void Send(const Qelm_AbstractTrama& trama) override {
        // Gives null for any other message, which is then ignored.
        const auto* request = dynamic_cast<const OutputCreditPurchase*>(&trama);
        if (!request || !isReachable) return;
        Answer(*request);
    }
    void Answer(const PaidPurchase& paid) {
        CreditedPurchase credit{paid};
        if (!takesMoney) return Deliver(IncomingCreditPurchase::Failed(2, credit));
        // An empty purchaseId is the question before a payment, so it gets a yes without a credit.
        // An id that is already known is not added again.
        if (!paid.purchaseId.empty() && !std::ranges::count(credited, paid.purchaseId)) {
            credited.push_back(paid.purchaseId);
        }
        // Sends the total and not the gain: one credited payment makes 200 coins, however often it
        // is answered.
        credit.listUserStatisticInformation = {
            {"me", UserStatistic::COINS, 200 * static_cast<int>(credited.size()), 200}};
        Deliver(IncomingCreditPurchase(credit));
    }
};

class PurchasesTest : public testing::Test, public engine::Trackable {
protected:
    PurchasesTest() {
        Qelm_PersistentDataManager::OpenInMemory();
        GameData::ReInitialize();
        auto made = std::make_unique<ScriptedStore>();
        store = made.get();
        PhoneStore::Install(std::move(made));
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
        SignIn();
    }
    ~PurchasesTest() override { PhoneStore::Install(nullptr); }

    void SignIn() {
        GameData::SetUserInformation({.userId = "me"});
        GameData::userStatus() = "active";
    }
    // Needs the store to be installed already. A failed ASSERT leaves only this method, so the
    // test that called it goes on.
    void Open() {
        IAP_Manager::Instance();
        Step(0.3f);
        ASSERT_TRUE(Qelm_IAP_Manager::Instance().IsInitialized());
        Qelm_IAP_Manager::Instance().AddCallBack({this, &PurchasesTest::Hear});
    }
    void Hear(const std::string& event, const std::string& item, bool isRestored, const std::any&) {
        heard.push_back(event + " " + item + (isRestored ? " restored" : ""));
    }
    // Runs frames of 0.1 seconds instead of one long one, so 0.3 makes three of them.
    void Step(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) {
            world.Step(0.1f);
        }
    }
    static void Buy(const std::string& key = Gold) { Qelm_IAP_Manager::Instance().BuyItem(key); }
    static int Coins() { return GameData::userInformation().coins; }

    engine::World world;
    CreditingServer server;
    ScriptedStore* store;
    std::vector<std::string> heard;
};

} // namespace

TEST_F(PurchasesTest, AreCreditedThenConfirmed) {
    Open();
    Buy();
    Buy(); // a second tap
    EXPECT_THAT(store->bought, ElementsAre(Gold));
    store->Paid.Invoke({Gold, "p1"});
    store->Paid.Invoke({Gold, "p1"}); // a store that answers twice
    EXPECT_EQ(Coins(), 200);
    // Both reports of the store are confirmed, yet only one credit and one event come of them.
    EXPECT_THAT(store->confirmed, ElementsAre("p1", "p1"));
    EXPECT_THAT(heard, ElementsAre("PURCHASE_COMPLETE BANK_GOLD_TIER_1"));
    EXPECT_TRUE(Qelm_PersistentDataManager::GetBoolean(IAP_Manager::PayingUser));
}

TEST_F(PurchasesTest, NobodyPaysWhereNothingWouldBeCredited) {
    Open();
    server.takesMoney = false;
    Buy();
    server.takesMoney = true;
    // This time no answer comes, and the attempt fails when the patience has run out.
    server.isReachable = false;
    Buy();
    Step(IAP_OstrandManager::SecondsOfPatience + 1);
    // Fails with no step in between, so it can't have waited for the server, which is still out of
    // reach.
    Buy("SOLD_OUT");
    EXPECT_THAT(store->bought, IsEmpty());
    EXPECT_THAT(heard, ElementsAre("PURCHASE_FAIL BANK_GOLD_TIER_1",
                                   "PURCHASE_FAIL BANK_GOLD_TIER_1", "PURCHASE_FAIL SOLD_OUT"));
    Buy("BANK_GOLD_TIER_2");
    // A yes without a purchase id, but for Gold, while the open question is about tier 2.
    server.Answer({"", Gold});
    EXPECT_THAT(store->bought, IsEmpty()) << "that was the answer for another one";
    Step(IAP_OstrandManager::SecondsOfPatience + 1);
    server.isReachable = true;
    Buy();
    EXPECT_THAT(store->bought, ElementsAre(Gold)) << "and nothing is in the way afterwards";

    server.takesMoney = false;
    // Now the payment itself is refused. That has to end the purchase, or the next Buy would be
    // ignored like a second tap.
    store->Paid.Invoke({Gold, "p1"});
    server.takesMoney = true;
    Buy();
    EXPECT_THAT(store->bought, ElementsAre(Gold, Gold)) << "nor after a refusal";
}

TEST_F(PurchasesTest, AreCreditedAtTheNextSignInWhenTheLineWasLost) {
    Open();
    Buy();
    server.isReachable = false;
    store->Paid.Invoke({Gold, "p1"});
    // Before a payment the end of the patience is reported as a failure; after it, nothing is
    // heard and the payment stays unconfirmed.
    Step(IAP_OstrandManager::SecondsOfPatience + 1);
    EXPECT_THAT(heard, IsEmpty()) << "he would pay again";
    EXPECT_THAT(store->confirmed, IsEmpty());

    // Signs the player out for some frames, so that SignIn below is a new sign-in, at which the
    // open payment is sent again.
    GameData::ReInitialize();
    Step(0.3f);
    server.isReachable = true;
    SignIn();
    Step(0.3f);
    EXPECT_EQ(Coins(), 200);
    EXPECT_THAT(store->confirmed, ElementsAre("p1"));
}

TEST_F(PurchasesTest, CountHoweverLateTheServerAnswers) {
    Open();
    Buy();
    server.isReachable = false;
    store->Paid.Invoke({Gold, "p1"});
    // Brings no event of its own, neither a failure nor a second completion.
    Buy(); // from another screen
    Step(IAP_OstrandManager::SecondsOfPatience + 1);
    // The patience has run out, but the answer still counts. Its repetition changes nothing,
    // because p1 is credited once and the total stays 200.
    server.Answer({"p1", Gold});
    server.Answer({"p1", Gold});
    EXPECT_EQ(Coins(), 200);
    EXPECT_THAT(heard, ElementsAre("PURCHASE_COMPLETE BANK_GOLD_TIER_1"));
}

TEST_F(PurchasesTest, WithoutAStoreNoneCanBegin) {
    PhoneStore::Install(nullptr);
    // Open can't be used here, since it insists on an initialized manager.
    IAP_Manager::Instance();
    Step(0.3f);
    EXPECT_FALSE(Qelm_IAP_Manager::Instance().IsInitialized());
}

// The program is killed when the player has just paid. The next run credits his coins.
TEST_F(PurchasesTest, SurviveAKillBetweenPayingAndCrediting) {
    // The fast style forks the running test, so the child works on the same `file`. The threadsafe
    // style would run the test from its start in a new process.
    GTEST_FLAG_SET(death_test_style, "fast");
    const OwnFolder folder;
    const std::filesystem::path file = folder / "purchases.json";
    const auto pay = [&] {
        auto phone = std::make_unique<services::PlayMoneyStore>(file);
        auto* playMoney = phone.get();
        PhoneStore::Install(std::move(phone));
        Open();
        Buy();
        // Comes after Buy, which needs the server's yes before the store opens.
        server.isReachable = false;
        playMoney->Paid += {this, [](const PhoneStore::Purchase&) { std::raise(SIGKILL); }};
        world.Find("_btnPay")->GetComponent<engine::Button>()->Click();
    };
    // pay() runs in the child process. Of what it does, only the file reaches the parent, where
    // the server is still reachable and has credited nothing.
    EXPECT_EXIT(pay(), testing::KilledBySignal(SIGKILL), "");

    int shown = 0;
    SmartfoxManager::OnStatisticUpdate +=
        {this, [&](const UserStatisticInformation& number) { shown = number.userStatisticValue; }};
    UserStatisticsManager::Instance();
    PhoneStore::Install(std::make_unique<services::PlayMoneyStore>(file));
    Open();
    Step(0.3f);
    EXPECT_EQ(Coins(), 200);
    EXPECT_EQ(shown, 200) << "no bank is there to say it";
    EXPECT_EQ(server.credited.size(), 1u);

    // The purchase is confirmed: later runs of the store don't report it again.
    services::PlayMoneyStore later(file);
    later.Paid += {this, [](const PhoneStore::Purchase&) { ADD_FAILURE(); }};
    later.Start({}, {});
    Step(0.3f);
}

TEST_F(PurchasesTest, SurviveDamageToWhatThePhoneHasStored) {
    const OwnFolder folder;
    const std::filesystem::path file = folder / "purchases.json";
    services::PlayMoneyStore phone(file);
    phone.Buy(Gold);
    world.Find("_btnPay")->GetComponent<engine::Button>()->Click();
    EXPECT_FALSE(world.Find("_btnCancel")) << "another finger may press it in the same frame";

    // Opens a new store on the same file each time, as a new run would. Nobody confirms the
    // payment, so each store has to report it again, exactly once.
    const auto expectPaid = [&](const char* after) {
        std::vector<std::string> paid;
        services::PlayMoneyStore later(file);
        later.Paid += {this, [&](const PhoneStore::Purchase& each) { paid.push_back(each.key); }};
        later.Start({}, {});
        Step(0.3f);
        EXPECT_THAT(paid, ElementsAre(Gold)) << after;
    };
    // With the file gone, the payment has to be found elsewhere.
    std::filesystem::remove(file);
    expectPaid("a cleaning tool");
    // Breaks off inside the first record, so it can't be parsed as JSON.
    std::ofstream(file) << "[{";
    expectPaid("damage");
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".unreadable")) << "for who can mend it";
}
