/*
 * Tests the ranking panel by itself: the constructor builds and opens it with no server set, so it
 * shows its loader until Answer delivers a ranking. The checks cover the order of the cards, when
 * the player's own row appears, and the way from the panel into the game.
 */
#include "outside/games/Fixture.h"

#include "engine/ui/Button.h"
#include "outside/games/UI_GameRoomRankingPanel.h"

#include <cstdlib>

// The panel alone, without a server: the test answers.
class LeaderboardTest : public TileGameTest {
protected:
    LeaderboardTest() {
        if (std::getenv("GAME_PICTURES")) TestDevice();
        engine::InstantiateText(
            world, "<object name='canvas'><Canvas/><include "
                   "file='panels/outside/games/UI_GameRoomRankingPanel.xml'/></object>");
        // Set before the panel opens, as the panel belongs to one game room.
        UI_GameRoomRankingPanel::gameRoomId = RoomInformation::TileGameRoom;
        Step(0.1f);
        // Replaces the server that the base class has registered. This must come before Open, so
        // that no answer but the test's own can arrive.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(nullptr);
        panel().Open();
        Step(0.1f);
    }

    // Delivers the ratings in the order given, without sorting them; that is left to the panel.
    void Answer(const std::vector<int>& ratings, int own) {
        GameRoomRanking ranking;
        for (int rating : ratings) {
            ranking.listRankingData.push_back(
                {.userName = "Player " + std::to_string(rating), .rating = rating});
        }
        ranking.userGameRoomStatistics = {.userName = "Me", .rating = own};
        Deliver(IncomingGameRoomGetRankings(ranking));
        Step(0.3f);
    }

    UI_GameRoomRankingPanel& panel() {
        return The<UI_GameRoomRankingPanel>("UI_GameRoomRankingPanel");
    }
};

TEST_F(LeaderboardTest, ShowsTheBestAndWhereThePlayerIs) {
    EXPECT_TRUE(IsShown("_loader"));
    struct Case {
        std::vector<int> ratings;
        int own;
        bool showsOwn;
    };
    // The own row appears when the player is not among the cards. A rating of 10 equals the lowest
    // of three and needs no row, 9 does. Of the eleven ratings, 3 is the ninth best and needs
    // none, while 2 is the tenth and does. An empty list shows the row as well.
    for (const Case& each :
         {Case{{10, 30, 20}, 9, true}, Case{{10, 30, 20}, 10, false},
          Case{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}, 2, true},
          Case{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}, 3, false}, Case{{}, 0, true}}) {
        Answer(each.ratings, each.own);
        EXPECT_EQ(IsShown("_containerMyRanking"), each.showsOwn) << each.own;
        // Without ratings there is no first card to look at.
        if (each.ratings.empty()) continue;
        const auto& best = panel().GetCardByIndex(0)->object();
        // The first card must hold the highest rating, 30 in the first case, although 10 was
        // delivered first.
        EXPECT_EQ(best.FindBelow("_txtRating")->GetComponent<engine::Label>()->shownText(),
                  std::to_string(std::ranges::max(each.ratings)));
    }
    EXPECT_FALSE(IsShown("_loader"));
}

TEST_F(LeaderboardTest, LeadsIntoTheGame) {
    panel().EnterGameRoom();
    const RoomInformation& room = *GameData::roomInformation();
    EXPECT_TRUE(room.IsTileGameRoom());
    EXPECT_EQ(room.roomIdInstance, "miniGameTile");
}

TEST_F(LeaderboardTest, Pictures) {
    const char* folder = std::getenv("GAME_PICTURES");
    if (!folder) GTEST_SKIP();
    // With 210 the player would come eleventh, so the picture includes his own row.
    Answer({980, 955, 940, 870, 860, 812, 790, 640, 600, 480, 320, 100}, 210);
    Shoot(std::string(folder) + "/leaderboard.png");
}
