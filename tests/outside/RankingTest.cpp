/*
 * Checks the seasonal counters in the hub and the ranking panel behind them. Visit starts the game
 * and brings up the hub with the wanted seasons; the test then opens the panel through a counter's
 * button and delivers a ranking as the server would. What counts is the order of the cards, which
 * of them are marked as best, and that the panel goes away when the player leaves the hub.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/SeasonalManager.h"
#include "data/players/UserInformation.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "outside/seasons/UI_GenericSeasonalIcon.h"
#include "outside/seasons/UI_SeasonalRankingPanel.h"
#include "protocol/Deliver.h"
#include "protocol/dropSystem/Drops.h"
#include "support/Pictures.h"

#include <cstdlib>

using enum SeasonalEventId;

// The hub while seasons run.
class RankingTest : public StartUpTest {
protected:
    void Visit(const std::vector<SeasonalEventId>& seasons) {
        if (std::getenv("OUTSIDE_PICTURES")) TestDevice();
        Launch();
        // ASSERT_TRUE leaves the function with a bare return, so Visit has to return void.
        ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
        GameData::seasonalManager().SetSeasonal(seasons);
        // The hub is up already, from before the seasons were set, so it is loaded anew to show
        // their counters.
        world.LoadScene("ZaredoZaded");
        Step(0.5f);
    }
    std::vector<UI_GenericSeasonalIcon*> Counters() {
        // The container is expected even when no season runs; only the counters in it are missing
        // then.
        return world.Find("seasonalCounters")->GetComponentsBelow<UI_GenericSeasonalIcon>();
    }
    void TakePictures(const std::string& name) {
        const char* folder = std::getenv("OUTSIDE_PICTURES");
        if (!folder) return;
        for (const ScreenShape& shape : ScreenShapes) {
            shape.Apply(world);
            Step(0.7f);
            SavePicture(world, std::string(folder) + "/" + shape.name + "_" + name + ".png");
        }
    }
};

TEST_F(RankingTest, TheBestCollectorsComeFirst) {
    Visit({HALLOWEEN, HALLOWEEN_CANDY});
    ASSERT_EQ(Counters().size(), 2);
    GameData::userInformation().userRankings.UpdateRanking("Halloween", 13);
    TakePictures("hub");
    Counters()
        .front()
        ->object()
        .FindBelow("_btnRanking")
        ->GetComponent<engine::Button>()
        ->Clicked.Invoke();
    auto& panel = dynamic_cast<UI_SeasonalRankingPanel&>(
        *UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::HALLOWEEN_RANKING));
    ASSERT_TRUE(panel.isOpen());

    DropRanking ranking;
    for (int i = 0; i < 12; ++i) {
        // The amounts rise from 0 to 110, so the best collector comes last and the panel has to
        // sort. Twelve entries leave some beyond the tenth place.
        ranking.listRankingData.push_back({"", "<b>Collector " + std::to_string(i), 10 * i, 0});
    }
    Deliver(IncomingDropSystemGetRankings(ranking));
    Step(0.5f);
    TakePictures("ranking");
    const auto& best = *panel.GetCardByIndex(0);
    EXPECT_EQ(best.itemData().amount, 110);
    struct Row {
        int index;
        bool isTop, isTop10;
    };
    // The rows sit at the borders: 2 is the last of the top cards, 3 and 9 are the ends of the
    // other top ten cards, and 10 is the first plain one.
    for (const Row& row :
         {Row{2, true, false}, Row{3, false, true}, Row{9, false, true}, Row{10, false, false}}) {
        const auto& card = panel.GetCardByIndex(row.index)->object();
        EXPECT_EQ(card.FindBelow("_topCard")->isActive(), row.isTop) << row.index;
        EXPECT_EQ(card.FindBelow("_top10Card")->isActive(), row.isTop10) << row.index;
    }
    panel.OnButtonHelpMouseDown();
    TakePictures("ranking_help");
    // Leaving the screen has to close the panel even though its help was opened just before.
    router()->GoScreen(ZaredoZadedScreenType::LOGIN);
    EXPECT_FALSE(panel.isOpen());
}

TEST_F(RankingTest, NothingIsShownWithoutAnEvent) {
    Visit({NONE});
    EXPECT_TRUE(Counters().empty());
}
