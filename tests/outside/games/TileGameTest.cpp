/*
 * Runs the tile game from the server's side: countdowns, safe tiles, losers, winner and prizes are
 * delivered in the order of a match, and the tests check tiles, avatars, hints and the messages
 * sent back. Step moves the animations on between them. The stored count of won rounds links the
 * tests' themes, since it rises with a win and decides whether the hint is shown. The last test
 * draws the stages as pictures.
 */
#include "outside/games/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/avatars/RandomSkin.h"
#include "engine/core/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "outside/games/TilesFloorTileController.h"
#include "rooms/scene/CameraSystem.h"
#include "support/AnalyticsCapture.h"

#include <cstdlib>
#include <filesystem>

using namespace engine;
using State = TilesFloorTileData::State;

// The ids that go with the seconds left and tell which countdown they belong to: the wait for
// players, the words before the start, the running round and the pause before the next.
static constexpr int Waiting = 0, Start = 1, Round = 1000, NextRound = 1001;

TEST_F(TileGameTest, ATileIsMeantUpToItsEdge) {
    EnterGame();
    const SceneObject& tile = TileAt(7, 5);
    const auto isOn = [&](Vec2 pixel) {
        const auto hits = CameraSystem::GetRaycastHit(pixel);
        // The tile must be the first hit; lying behind something else does not count.
        return !hits.empty() && hits.front().object.get() == &tile;
    };
    Vec2 at(room().GetActiveCamera()->WorldToScreen(BoundsBelow(tile).Center()));
    ASSERT_TRUE(isOn(at));
    // Moves down pixel by pixel and stops at the last one that still hits the tile. The assertion
    // above makes sure the search begins on it.
    while (isOn(at - Vec2(0, 1)))
        --at.y;
    for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
        world.System<Input>().FeedTouch(0, phase, at);
        Step(0.1f);
    }
    // One tap, pressed and lifted on that edge pixel, must ask for exactly one walk.
    EXPECT_EQ(std::ranges::count(asked, "WalkAvatars"), 1);
}

TEST_F(TileGameTest, PlaysAMatch) {
    AnalyticsCapture analytics;
    // Must be set before EnterGame, because the answer to the join request is built from this
    // list.
    others = {{.userId = "Ben"}, {.userId = "Ida"}};
    EnterGame();
    const std::string me = GameData::userInformation().userId;
    const auto state = [&](int x, int y) {
        return TileAt(x, y).GetComponent<TilesFloorTileController>()->GetState();
    };
    const auto avatar = [&](const char* id) { return room().avatarsManager()->GetAvatar(id); };

    Count(Waiting, 5);
    EXPECT_TRUE(IsShown("_containerCountDown"));
    EXPECT_EQ(TextOf("_txtCountDown"), "5");
    Count(Waiting, 0);
    EXPECT_FALSE(IsShown("_containerCountDown"));
    for (const auto& [seconds, word] :
         {std::pair{3, "Ready…"}, std::pair{2, "Set…"}, std::pair{1, "Go!"}}) {
        Count(Start, seconds);
        EXPECT_EQ(TextOf("_txtReadySetGo"), word);
    }
    Count(Start, 0);
    EXPECT_FALSE(IsShown("_containerReadySetGo"));
    EXPECT_TRUE(IsShown("_hint"));
    EXPECT_EQ(std::ranges::count(analytics.events(), "custom_gameRoom_start_game_500"), 1);

    // A tile that is named both safe and a hole is safe.
    const float home = TileAt(0, 0).position().y;
    // The unknown id names no tile and must be passed over. Tile 0,1 is a plain hole, and 0,2 is
    // in neither list.
    Deliver(IncomingGameRoomSafeTiles({{{Id(0, 0)}, {"unknown"}}, {{Id(0, 0)}, {Id(0, 1)}}}));
    EXPECT_FALSE(room().GetCameraSystem()->canSelectUser);
    Step(1.2f);
    EXPECT_EQ(state(0, 0), State::Safe);
    // After 1.2 seconds the hole is gone already, while the unnamed tile is marked unsafe but
    // still lies in its place until the round ends.
    EXPECT_FALSE(TileAt(0, 1).isActive());
    EXPECT_EQ(state(0, 2), State::Unsafe);
    EXPECT_NEAR(TileAt(0, 2).position().y, home, 0.001);

    Count(Round, 3);
    Step(3);
    // The list of losers ends the round. The player is not in it, so his count of won rounds
    // becomes 1; "has left" belongs to nobody in the room.
    Deliver(IncomingGameRoomListLoosers({{"Ben", "has left"}}));
    EXPECT_TRUE(room().GetCameraSystem()->canSelectUser);
    EXPECT_EQ(Qelm_PersistentDataManager::GetInteger("amountGameRoomTilesRoundWins"), 1);
    Step(3);
    EXPECT_FALSE(TileAt(0, 2).isActive());
    EXPECT_FALSE(avatar("Ben")->object().isActive());
    EXPECT_TRUE(TileAt(0, 0).isActive());

    Count(NextRound, 6);
    Step(2.2f);
    // Both the hole and the fallen tile must be back at their height and idle.
    for (int y : {1, 2}) {
        EXPECT_TRUE(TileAt(0, y).isActive());
        EXPECT_NEAR(TileAt(0, y).position().y, home, 0.001);
        EXPECT_EQ(state(0, y), State::Idle);
    }

    // The next round calls back tiles that are still falling. They must then stay in their places.
    Deliver(IncomingGameRoomSafeTiles({{{Id(0, 0)}}, {}}));
    // This time the player is among the losers, so the count stays at 1.
    Deliver(IncomingGameRoomListLoosers({{me}}));
    EXPECT_EQ(Qelm_PersistentDataManager::GetInteger("amountGameRoomTilesRoundWins"), 1);
    Step(1);
    Count(NextRound, 6);
    float lowest = home;
    // Follows the lowest height of nine tiles in steps of 0.1 seconds, because the end position
    // alone would not show that they fell before they returned.
    for (float time = 0; time < 2.2f; time += 0.1f) {
        Step(0.1f);
        for (int y = 1; y < Size; ++y) {
            lowest = std::min(lowest, TileAt(5, y).position().y);
        }
    }
    EXPECT_LT(lowest, home - 8) << "first they fall";
    EXPECT_TRUE(TileAt(5, 5).isActive());
    EXPECT_NEAR(TileAt(5, 5).position().y, home, 0.001);

    // When the line has stalled, a round's end and the next round come at once.
    Deliver(IncomingGameRoomSafeTiles({{{Id(0, 0)}}, {}}));
    // No time passes between these messages. The later ones must win over the fall and the return
    // they set off: 5,5 ends as safe, and 0,0, safe a moment ago, as unsafe.
    Deliver(IncomingGameRoomListLoosers());
    Count(NextRound, 6);
    Deliver(IncomingGameRoomSafeTiles({{{Id(5, 5)}}, {}}));
    Step(2.2f);
    EXPECT_EQ(state(5, 5), State::Safe);
    EXPECT_EQ(state(0, 0), State::Unsafe);
    EXPECT_TRUE(TileAt(5, 5).isActive());
}

TEST_F(TileGameTest, HintsOnlyAtWhoIsNewToTheGame) {
    EnterGame();
    for (const bool isNew : {true, false}) {
        // The limit is three won rounds: with 2 the player still counts as new, with 3 he gets no
        // hint.
        Qelm_PersistentDataManager::SaveInteger("amountGameRoomTilesRoundWins", isNew ? 2 : 3);
        Count(NextRound, 0);
        EXPECT_EQ(IsShown("_hint"), isNew);
        Step(3);
        EXPECT_FALSE(IsShown("_hint"));
    }
}

TEST_F(TileGameTest, LeadsBackToTheHubAfterThePrize) {
    // Pairs a final position with the seconds until the player leaves. For 4.2 he must still be
    // there after 4.1 and gone after 4.3; for 0 the early check is left out.
    for (const auto& [position, seconds] :
         {std::pair{1, 4.2f}, std::pair{11, 0.2f}, std::pair{12, 0.0f}}) {
        EnterGame();
        // Forgets the messages of the previous turn, whose UserLeaveRoom would otherwise be
        // counted again.
        asked.clear();
        GameRoomPrizes prizes{.position = position};
        // The first position gets a prize bundle and thus the prize screen; its 4.2 seconds count
        // from the closing of that screen.
        if (position == 1) prizes.listPrizeBundleData.emplace_back();
        Deliver(IncomingGameRoomGivePrizes(prizes));
        if (position == 1) { // he leaves only after the prize screen
            Step(6);
            UI_SystemManager::Instance()
                .GetElementByElementType(UI_ElementType::REWARD_PANEL_AURA)
                ->Close();
        }
        const auto hasLeft = [&] { return std::ranges::count(asked, "UserLeaveRoom") == 1; };
        if (seconds > 0) {
            Step(seconds - 0.1f);
            EXPECT_FALSE(hasLeft()) << position;
        }
        Step(0.2f);
        EXPECT_TRUE(hasLeft()) << position;
    }
}

// GAME_PICTURES=folder draws the game into that folder.
TEST_F(TileGameTest, Pictures) {
    const char* folder = std::getenv("GAME_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);
    // A fixed seed, so that the random skins do not change the pictures from run to run.
    SeedRandom(5);
    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        // The match below is won each time, which raises the count. Setting it back keeps the hint
        // in the third picture for each screen shape.
        Qelm_PersistentDataManager::SaveInteger("amountGameRoomTilesRoundWins", 0);
        others.clear();
        for (int i = 1; i < 8; ++i) {
            const std::string id = std::to_string(i);
            others.push_back({.userId = id, .userName = "Player " + id});
            others.back().skin = GetRandomSkin(i % 2 == 0, {}, RandomSkinColor::DEFAULT);
        }
        EnterGame();
        const auto shoot = [&](const char* name) {
            Shoot(std::string(folder) + "/" + shape.name + "_" + name + ".png");
        };
        Count(Waiting, 12);
        Step(0.5f);
        shoot("1_waiting");
        Count(Start, 3);
        Step(0.5f);
        shoot("2_ready");
        Count(Start, 0);
        Step(0.5f);
        shoot("3_hint");
        GameRoomTiles tiles;
        for (int i = 0; i < 12; ++i) {
            // Scatters the safe tiles, 0,0 then 7,3 then 4,6, each with a hole beside it in x. The
            // pattern repeats after ten, so twelve entries name ten different tiles, and no tile
            // is in both lists.
            tiles.listTileData.push_back({Id(i * 7 % Size, i * 3 % Size)});
            tiles.listHoleData.push_back({Id((i * 7 + 1) % Size, i * 3 % Size)});
        }
        Deliver(IncomingGameRoomSafeTiles(tiles));
        Step(0.85f);
        shoot("4_round");
        Count(Round, 3);
        Step(0.5f);
        shoot("5_warning");
        Step(2.5f);
        // The player is not among the losers, so he is still there to be named the winner.
        Deliver(IncomingGameRoomListLoosers({{"2", "3", "5"}}));
        Step(1.55f);
        shoot("6_fall");
        Step(1);
        Deliver(IncomingGameRoomWinner({GameData::userInformation().userId}));
        Step(0.7f);
        shoot("7_winner");
    }
}
