/*
 * Plays the bank inside the started game: a double tap on a pack, a server that does not answer,
 * and an answer that comes with no bank open. A test first enters the hub, then opens the panel or
 * delivers an answer, and lets game time pass with Step before it looks. What it looks at is the
 * player's coins and what the screen shows.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/players/UserInformation.h"
#include "engine/input/Input.h"
#include "protocol/Deliver.h"
#include "protocol/store/Purchases.h"
#include "support/SilentServer.h"

class Bank : public StartUpTest {
protected:
    void EnterHub() {
        Qelm_PersistentDataManager::SaveBoolean("hasEnterTileMinigame", true); // no minigame hint
        Launch();
        ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    }
};

TEST_F(Bank, SellsOnceToWhoTapsTwice) {
    EnterHub();
    const int before = GameData::userInformation().coins;
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::BANK_PANEL, CurrencySilver);
    Step(1);
    const auto& packs = *world.Find("UI_BankBundleManager")->FindBelow("_content");
    engine::Button& pack = *packs.GetComponentBelow<engine::Button>();
    pack.Pressed.Invoke();
    Step(0.1f);
    pack.Pressed.Invoke();
    Step(3);
    // Two purchases would leave before - 200: the second tap, a tenth of a second after the first,
    // must not count.
    EXPECT_EQ(GameData::userInformation().coins, before - 100);
}

TEST_F(Bank, SellsNothingMoreWhileTheServerIsSilent) {
    EnterHub();
    SilentServer server;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    // He has bought a pack of silver in the room that he comes from.
    Qelm_Multiuser::Instance().Send(OutputBuyBankBundle({7}));
    // The second round shows that leaving with Back and opening again does not end the waiting.
    for (int i = 0; i < 2; ++i) {
        UI_SystemManager::Instance().Open(UI_ElementType::BANK_PANEL);
        Step(13);
        EXPECT_TRUE(IsSeen("UI_BankBundleManager/container/_loadingPanel"));
        EXPECT_FALSE(IsSeen("UI_MsgPanelManager/container"));
        world.System<engine::Input>().FeedKey(engine::Key::Back);
        Step(0.1f);
        EXPECT_FALSE(IsSeen("UI_BankBundleManager/container"));
    }
}

// The player closed the bank and went on before the answer came.
TEST_F(Bank, CountsUpSilverThatAnotherScenesBankHasSold) {
    EnterHub();
    BoughtBundle bought{{}, 7};
    bought.listUserStatisticInformation = {
        {GameData::userInformation().userId, UserStatistic::SILVER_COINS, 4321, 450}};
    Deliver(IncomingBuyBankBundle(bought));
    Step(5);
    EXPECT_FALSE(IsSeen("UI_MsgPanelManager/container"));
    // The label shows the new total of 4321, not the old coins plus 450.
    EXPECT_EQ(TextOf("_holderSilverCoins/_txtCoins"), "4,321");
}
