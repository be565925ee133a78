/*
 * Follows a minigame from its presentation panel, which depends on the player's energy, through
 * the win to the collected present. The tests set the energy, the configuration and the chosen
 * game directly, open panels through UI_SystemManager and let time pass with Step. Two shorter
 * tests check that the back key cannot skip the present and that a tapped star offers its own
 * game.
 */
#include "outside/Fixture.h"

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/ConfigWithClient.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/core/ContentPath.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "offline/tables/LocalCatalog.h"
#include "outside/games/MinigameManager.h"
#include "outside/games/UI_MinigamesItemController.h"
#include "outside/games/UI_MinigamesManager.h"
#include "outside/games/UI_MinigamesPresentationManager.h"
#include "protocol/tasks/Tasks.h"

using namespace engine;
using enum UI_ElementType;

TEST_F(ForestTest, PlaysAMinigame) {
    // The checks compare whole English sentences, so the texts must be loaded and the language
    // chosen before a panel opens.
    InitLanguages::Load(engine::ContentPath("language"));
    Qelm_Language::SetCurrentLanguage("EN");
    ConfigWithClient config;
    // The two numbers return below: 29 energy is one short of 30, and the video button promises
    // +100.
    config.energyRequiredForMinigameTreeOfLife = 30;
    config.videoAdRefillEnergy = 100;
    GameData::SetConfig(config);
    ASSERT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
    // The presentation panel shows the game chosen here, so this comes before it is opened.
    MinigameManager::Instance().SetGameId(MINIGAMES_TYPE::TREE_OF_LIFE);
    const auto text = [&](const char* name) { // the text of a label or a button
        return std::string(world.Find("UI_MinigamesPresentationManager")
                               ->FindBelow(name)
                               ->GetComponentBelow<engine::Label>()
                               ->text());
    };
    auto& panels = UI_SystemManager::Instance();
    TakePicture("minigame_stars");
    const std::string little = "You don’t have enough energy to play.\n\n";

    GameData::userInformation().energy = 29;
    panels.Open(MINI_GAMES_PANEL_PRESENTATION);
    EXPECT_EQ(text("_txtTitle"), "The Tree of Life");
    // No reset time has been delivered yet, so the text can only promise energy soon.
    EXPECT_EQ(text("_txtDesc"), little + "You’ll get new energy soon!");
    EXPECT_FALSE(world.Find("_btnPlay")->isActive());
    // 7,500,000 milliseconds are 2 hours and 5 minutes, shown as 2 hours. The panel is opened
    // again to show the new text.
    Deliver(IncomingSetTimeReset({7'500'000}));
    panels.Open(MINI_GAMES_PANEL_PRESENTATION);
    EXPECT_EQ(text("_txtDesc"), little + "New energy in 2 hours");
    Step(0.1f);
    TakePicture("minigame_short");
    EXPECT_EQ(text("_btnWatchAd"), "Watch a video: +100");

    GameData::userInformation().energy = 30; // refilled while the panel is open
    Step(0.3f);
    // Exactly the required 30 is enough, and the open panel notices it without being opened again.
    EXPECT_TRUE(world.Find("_btnPlay")->isActive());
    TakePicture("minigame");

    dynamic_cast<UI_MinigamesPresentationManager&>(
        *panels.GetElementByElementType(MINI_GAMES_PANEL_PRESENTATION))
        .PlayMinigame();
    Step(0.5f);
    TakePicture("minigame_won");
    const auto cards =
        world.Find("_containerComponets")->GetComponentsBelow<UI_MinigamesItemController>();
    ASSERT_EQ(cards.size(), 4u);
    EXPECT_EQ(cards[1]->amount(), 21);
    world.Find("UI_MinigamesManager")
        ->FindBelow("_btnCollect")
        ->GetComponent<engine::Button>()
        ->Clicked.Invoke();
    Step(1);
    TakePicture("minigame_collect");
    // The panel is still open a second after collecting and closes during the next twelve.
    EXPECT_TRUE(panels.IsElementOpen(MINI_GAMES_PANEL));
    Step(12);
    EXPECT_FALSE(panels.IsElementOpen(MINI_GAMES_PANEL));
}

// A game counts as played only when its present has been collected.
TEST_F(ForestTest, CollectsAMinigamesPresentWithTheBackKey) {
    bool hasPlayed = false;
    // Subscribed before the panel opens. The event marks the game as played, so it must come even
    // if the player uses nothing but the back key.
    UI_MinigamesManager::OnClosePanel += {this, [&] { hasPlayed = true; }};
    ASSERT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
    UI_SystemManager::Instance().Open(MINI_GAMES_PANEL);
    // Presses the key three times, 0.4 seconds apart. The panel must survive each press, and yet
    // close by itself in the time given after the loop.
    for (int i = 0; i < 3; ++i) { // also while the present flies away
        Step(0.3f);
        world.System<Input>().FeedKey(Key::Back);
        Step(0.1f);
        EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(MINI_GAMES_PANEL));
    }
    Step(12);
    EXPECT_TRUE(hasPlayed);
}

TEST_F(ForestTest, OffersTheMinigameOfATappedStar) {
    // Projects the star's place in the world to a pixel, so the touch follows the camera. The
    // start of the touch is enough; it is never lifted here.
    const auto star = Camera::Main(world)->WorldToScreen({31.2f, 5.8f, 49});
    world.System<Input>().FeedTouch(0, Touch::Phase::Began, Vec2(star));
    Step(0.1f);
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(MINI_GAMES_PANEL_PRESENTATION));
    // The tap must also choose the game, or the panel would offer the one chosen before.
    EXPECT_EQ(MinigameManager::Instance().GetMinigameType(), MINIGAMES_TYPE::THE_FOREST);
}
