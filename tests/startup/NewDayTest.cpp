/*
 * Moves the clock on while the game keeps running, and checks that the new day brings its prize,
 * tasks, energy and season without a restart. Sleep only changes the purse and the time, so a test
 * has to play on afterwards before the game can notice. The prize is paid in the hub, which is why
 * a day that begins elsewhere is followed by a return to it.
 */
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "data/bags/TaskBag.h"
#include "data/players/UserInformation.h"
#include "guides/Newcomer.h"
#include "protocol/tasks/Tasks.h"
#include "server/WorldPlayer.h"

namespace {

// A player who leaves the game open overnight.
class NewDay : public Newcomer {
protected:
    NewDay()
        : Newcomer(
              {.tutorialVersion =
                   OnboardingStatus::TUTORIAL_VERSION::SHORT_CONTEXT_THEN_TUTORIAL_MISSION,
               .tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS_COMPLETE}) {
        Qelm_PersistentDataManager::SaveBoolean("hasEnterTileMinigame", true); // no minigame hint
        // The restart comes after the save, so that the game starts with the stored value.
        Restart();
    }

    void DoTasks() {
        for (int i = 0; i < GameData::taskBag().GetAmountItems(); ++i) {
            Qelm_Multiuser::Instance().Send(
                OutputTasksComplete({GameData::taskBag().GetItemByIndex(i)->idInstance()}));
        }
        Play(0.2f);
        EXPECT_TRUE(GameData::taskBag().AreAllTasksComplete());
    }
    void Sleep() {
        // With an empty purse, the 50 coins checked later can come from nothing but the new day.
        own.SetPurse(0, 0);
        world.SetUtcNow(world.UtcNow() + 20 * 60 * 60);
    }
    bool HasPrize() {
        return PlayUntil([this] { return IsShown("_btnClaim"); });
    }
};

} // namespace

TEST_F(NewDay, ComesToWhoHasNotLeft) {
    // The pointer keeps yesterday's task alive, so its id can still be looked up after the bag has
    // been refilled.
    const auto yesterdays = GameData::taskBag().GetItemByIndex(0);
    Sleep();
    ASSERT_TRUE(HasPrize());
    EXPECT_EQ(own.player().silverCoins, 50);
    EXPECT_EQ(GameData::userInformation().energy, 100);
    EXPECT_FALSE(GameData::taskBag().GetItemById(yesterdays->idInstance()));

    router()->GoToRoomMyEnterHome();
    ASSERT_TRUE(
        PlayUntil([] { return CurrentRoom::Instance() && CurrentRoom::Instance()->isReady; }));
    DoTasks();
    UI_SystemManager::Instance().Open(UI_ElementType::TASK_PANEL);
    EXPECT_TRUE(IsShown("_txtComeTomorrow"));
    Sleep();
    // The open panel must follow the new day inside the room, but the purse stays at 0 until the
    // hub is loaded.
    Play(0.5f);
    EXPECT_FALSE(IsShown("_txtComeTomorrow"));
    EXPECT_EQ(own.player().silverCoins, 0) << "the prize waits in the hub";
    world.LoadScene("ZaredoZaded");
    EXPECT_TRUE(HasPrize());
    EXPECT_EQ(own.player().silverCoins, 50);
}

TEST_F(NewDay, WaitsUntilThePlayerHasDressed) {
    auto& panels = UI_SystemManager::Instance();
    Tap("_btnClothes");
    // Closing this panel must not be taken for the end of dressing, which would let the new day
    // interrupt the player.
    panels.Open(UI_ElementType::BANK_PANEL)->Close(); // he has looked what coins cost
    Sleep();
    Play(1);
    EXPECT_TRUE(IsShown("UI_AvatarCustomizationManager/container"));
    EXPECT_EQ(router()->currentScreen()->screenType(), ZaredoZadedScreenType::ZAREDO_ZADED);
}

TEST_F(NewDay, BeginsTheSeasonInTheHub) {
    const auto isHalloween = [this] { return IsShown("seasonalCounters/counter"); };
    const auto eve = Qelm_TimeUtils::CalculateTimeEnd(2027, 10, 14, 12, 0, 0);
    // The time is given in milliseconds and the world counts seconds. From noon on the 14th, Sleep
    // leads to 08:00 on the 15th.
    world.SetUtcNow(double(eve) / 1000);
    ASSERT_TRUE(HasPrize());
    EXPECT_TRUE(PlayUntil([this] { return !DoWhatIsSaid(); }));
    EXPECT_FALSE(isHalloween());
    Sleep();
    ASSERT_TRUE(HasPrize());
    EXPECT_TRUE(isHalloween());
}
