/*
 * Follows limited offers from the order to the reward, with the tests playing both the phone's
 * store and the server. An order goes out, the server's first answer is delivered, the scripted
 * store then raises Paid, and a credit with the same purchase id brings coins and a garment.
 * Between these steps the tests close panels, change scenes or start another purchase, to show
 * that the payment still ends well.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/players/UserInformation.h"
#include "engine/input/Input.h"
#include "protocol/Deliver.h"
#include "protocol/store/Purchases.h"
#include "store/offers/UI_AbstractLimitedOfferPanel.h"
#include "support/ScriptedStore.h"

using enum UI_ElementType;

namespace {

class Offers : public StartUpTest {
protected:
    Offers() {
        UI_AbstractLimitedOfferPanel::ForgetSession(); // another test may have seen an offer
        auto made = std::make_unique<ScriptedStore>();
        // The pointer is taken before the move empties made; the tests use it to raise Paid and to
        // read what was bought.
        store = made.get();
        services::PhoneStore::Install(std::move(made));
    }
    ~Offers() override { services::PhoneStore::Install(nullptr); }

    void OpenHub() {
        // Loads the hub anew within the same run, so that what the session remembers, such as an
        // offer already shown, is kept.
        world.LoadScene("ZaredoZaded");
        Step(1);
        ASSERT_TRUE(IsAt(ZaredoZadedScreenType::ZAREDO_ZADED));
    }
    static bool IsOpen(UI_ElementType panel) {
        return UI_SystemManager::Instance().IsElementOpen(panel);
    }
    static void Credit(const char* key, const char* purchase, int garment) {
        // Plays the server's last word on a payment: 5000 is the new total of coins, 2500 what was
        // added, and the garment goes into the bag. The purchase id has to be the one that Paid
        // was raised with.
        CreditedPurchase credit{{purchase, key}, {}, 2};
        credit.listUserStatisticInformation = {
            {GameData::userInformation().userId, UserStatistic::COINS, 5000, 2500}};
        credit.listBagItems = {std::make_shared<BodyPartsBagItem>(
            *GameData::bodyPartsCatalogManager().GetItem(garment))};
        Deliver(IncomingCreditPurchase(credit));
    }
    static bool IsBought(const char* key) {
        return Qelm_PersistentDataManager::GetBoolean(
            PersistentDataKeys::GetHasBoughtBundleKey(key));
    }

    ScriptedStore* store;
};

} // namespace

TEST_F(Offers, OpenByThemselvesOnceAndShowWhatWasInThem) {
    constexpr const char* Christmas = "LIMITED_OFFER_CHRISTMAS_2";
    Qelm_PersistentDataManager::SaveBoolean("hasEnterTileMinigame", true); // no minigame hint
    Launch();
    ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    Step(0.5f);
    EXPECT_FALSE(IsSeen("_btnLimitedOffer/_container")) << "all are over";

    BankBundleCatalogItem& offer = *GameData::bankBundleCatalog().GetItemByIAPItemId(Christmas);
    // In milliseconds: 172,800,000 for 48 hours, and five seconds to spare. Without these, the
    // second that passes in OpenHub could bring the counter to 47h 59m.
    offer.timeStampLeft = 48 * 60 * 60 * 1000 + 5000;
    offer.timeNow = Qelm_TimeUtils::Now();
    OpenHub();
    EXPECT_EQ(TextOf("_txtCounter"), "48h 0m");
    EXPECT_TRUE(IsOpen(LIMITED_OFFER_GENERIC));
    EXPECT_EQ(TextOf("_contents/pack/amount/_txtAmount"), "2,500");
    EXPECT_EQ(TextOf("_btnBuy/text"), "U$1,99");
    std::size_t things = 0;
    // Inactive children are not counted, since they are not seen.
    for (const auto& thing : world.Find("_things")->children())
        things += thing->isActive();
    EXPECT_EQ(things, 12);
    OpenHub();
    EXPECT_FALSE(IsOpen(LIMITED_OFFER_GENERIC)) << "once in a run";

    Tap("_btnLimitedOffer/_container/_button");
    Tap("_btnBuy");
    // The server answers the order before anything is paid. By then the phone's store must have
    // been asked for this offer, and only once.
    Deliver(IncomingCreditPurchase(CreditedPurchase{{"", Christmas}}));
    ASSERT_EQ(store->bought, std::vector<std::string>{Christmas});
    world.System<engine::Input>().FeedKey(engine::Key::Back); // the payment takes its time
    Step(0.1f);
    EXPECT_FALSE(IsOpen(LIMITED_OFFER_GENERIC));
    store->Paid.Invoke({Christmas, "p1"});
    Credit(Christmas, "p1", 700);
    // The reward opens although the player closed the offer before the payment came, and the offer
    // does not come back with it.
    EXPECT_TRUE(IsOpen(REWARD_PANEL_AURA));
    EXPECT_FALSE(IsOpen(LIMITED_OFFER_GENERIC));
    EXPECT_EQ(GameData::userInformation().coins, 5000);
    EXPECT_TRUE(GameData::bodyPartsBagManager().GetItemById(700));
    EXPECT_TRUE(IsBought(Christmas));

    // One that was paid for in an earlier run: nothing of it is shown.
    constexpr const char* Halloween = "LIMITED_OFFER_HALLOWEEN_1";
    OpenHub();
    store->Paid.Invoke({Halloween, "p0"});
    Credit(Halloween, "p0", 703);
    // The mark is kept for each key: this test never ordered the Halloween offer, yet its payment
    // is credited and remembered.
    EXPECT_TRUE(IsBought(Halloween));

    Tap("_btnLimitedOffer/_container/_button");
    EXPECT_TRUE(IsOpen(LIMITED_OFFER_GENERIC));
    // Time runs out while the panel is open. Both the panel and the button have to go without the
    // hub being loaded again.
    offer.timeStampLeft = 0;
    Step(0.1f);
    EXPECT_FALSE(IsOpen(LIMITED_OFFER_GENERIC));
    EXPECT_FALSE(IsSeen("_btnLimitedOffer/_container"));
}

// A payment may take longer than the player waits for it.
TEST_F(Offers, CanBePaidForWhileThePlayerGoesOn) {
    constexpr const char* Offer = "LIMITED_OFFER_CHRISTMAS_1";
    // Orders without the offer's panel, and delivers the server's first answer at once. The
    // payment stays open until the test raises Paid.
    const auto buy = [] {
        Qelm_IAP_Manager::Instance().BuyItem(Offer);
        Deliver(IncomingCreditPurchase(CreditedPurchase{{"", Offer}}));
    };
    Launch();
    ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    Step(0.5f);
    buy();
    UI_SystemManager::Instance().OpenWithParameters(BANK_PANEL, CurrencyGold);
    Step(0.1f);
    const auto& packs = *world.Find("UI_BankBundleManager")->FindBelow("_content");
    // This starts a second purchase while the offer is still unpaid. The credit for the offer has
    // to take the bank's loading panel away too.
    packs.GetComponentBelow<engine::Button>()->Pressed.Invoke();
    EXPECT_TRUE(IsSeen("UI_BankBundleManager/container/_loadingPanel"));
    store->Paid.Invoke({Offer, "p2"});
    Credit(Offer, "p2", 701);
    EXPECT_FALSE(IsSeen("UI_BankBundleManager/container/_loadingPanel"));

    // The first credit has already set the coins to 5000. From zero, the 5,000 at the end can only
    // come from the second one, which arrives in another room.
    GameData::userInformation().coins = 0;
    buy();
    router()->GoToRoomMyEnterHome();
    Step(5);
    store->Paid.Invoke({Offer, "p3"});
    Credit(Offer, "p3", 702);
    Step(5);
    // Just the two orders of the offer: the pack pressed in the bank has not reached the phone's
    // store.
    EXPECT_EQ(store->bought, std::vector<std::string>(2, Offer));
    EXPECT_EQ(TextOf("_holderGoldCoins/_txtCoins"), "5,000");
}
