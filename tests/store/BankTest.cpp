#include "startup/Fixture.h"

#include "data/players/UserInformation.h"
#include "protocol/Deliver.h"
#include "protocol/store/Purchases.h"

using Bank = StartUpTest;

// The player closed the bank and went on before the answer came.
TEST_F(Bank, CountsUpSilverThatAnotherScenesBankHasSold) {
    Qelm_PersistentDataManager::SaveBoolean("hasEnterTileMinigame", true); // nothing to explain
    Launch();
    ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    BoughtBundle bought{{}, 7};
    bought.listUserStatisticInformation = {
        {GameData::userInformation().userId, UserStatistic::SILVER_COINS, 4321, 450}};
    Deliver(IncomingBuyBankBundle(bought));
    Step(5);
    EXPECT_FALSE(IsSeen("UI_MsgPanelManager/container"));
    EXPECT_EQ(TextOf("_holderSilverCoins/_txtCoins"), "4,321");
}
