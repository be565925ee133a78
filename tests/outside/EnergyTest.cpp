/*
 * Follows the title and description of the energy panel through a list of situations, then while
 * it stays open, and at last through a refill. All of it runs in one world and the cases build on
 * each other: a reset time that one case pushes keeps counting down in those after it, so their
 * order matters. The texts are compared in English, which is why the language is set before the
 * panel is built.
 */
#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/Deliver.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/user/UserStatistics.h"
#include "store/TimeResetManager.h"
#include "store/UI_EnergyManager.h"

#include <gtest/gtest.h>

TEST(EnergyPanel, SaysHowMuchThereIsAndWhenThereIsMore) {
    engine::World world;
    InitLanguages::Load(engine::ContentPath("language"));
    Qelm_Language::SetCurrentLanguage("EN");
    ConfigWithClient config;
    config.energyFull = 100;
    GameData::SetConfig(config);
    // The result is dropped: the call is there so that the manager exists before the first reset
    // time is delivered.
    TimeResetManager::Instance();
    engine::InstantiateText(world, "<object name='canvas'><Canvas/><include "
                                   "file='panels/store/UI_EnergyManager.xml'/></object>");
    auto& panel = *world.Find("canvas")->GetComponentBelow<UI_EnergyManager>();
    const auto text = [&](const char* name) {
        return std::string(panel.object().FindBelow(name)->GetComponent<engine::Label>()->text());
    };
    const std::string time = "New energy in ", little = "You don’t have enough energy for this.\n";
    struct Case {
        int energy;
        std::int64_t pushed, passed; // milliseconds; 0: nothing is pushed
        bool isShort;
        std::string description;
    };
    // 7'800'000 ms are 2 hours and 10 minutes, shown as 2 hours. 90'000 less 30'000 leaves 60
    // seconds, shown as 1 minute; 30 more leave 30, which is "soon"; 31 more put it at -1, and the
    // words about time go away. Exactly 100 counts as full, while 101 shows the time again.
    const Case cases[] = {
        {35, 0, 0, false, ""},
        {35, 7'800'000, 0, true, little + time + "2 hours"},
        {35, 0, 0, false, time + "2 hours"},
        {35, 90'000, 30'000, false, time + "1 minute"},
        {100, 0, 0, true, "Your energy is full!"},
        {101, 0, 0, false, time + "1 minute"},
        {35, 0, 30'000, true, little + "You’ll get new energy soon!"},
        {0, 0, 31'000, true, little},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.description);
        GameData::userInformation().energy = each.energy;
        // Pushed before the step, so the time that passes is taken off the new value.
        if (each.pushed) Deliver(IncomingSetTimeReset({each.pushed}));
        world.Step(static_cast<float>(each.passed) / 1000);
        UI_EnergyManager::SetCanNotPerformActionFlag(each.isShort);
        panel.Open();
        EXPECT_EQ(text("_txtTitle"), std::to_string(each.energy) + "/100");
        EXPECT_EQ(text("_txtDesc"), each.description);
    }

    // While the panel is open, the time runs on and the energy is refilled.
    Deliver(IncomingSetTimeReset({150'000}));
    world.Step(60);
    EXPECT_EQ(text("_txtDesc"), little + time + "1 minute");
    world.Step(60);
    world.Step(60); // the refill is late
    // At 30 seconds past zero the open panel keeps these words, unlike the last case above, where
    // it was opened past zero.
    EXPECT_EQ(text("_txtDesc"), little + "You’ll get new energy soon!");
    auto& me = GameData::userInformation();
    EXPECT_EQ(text("_txtTitle"), "0/100");
    UserStatisticsManager::Instance();
    Deliver(IncomingChangeAvatarStatistic({{{me.userId, UserStatistic::ENERGY, 100, 100}}}));
    EXPECT_EQ(text("_txtTitle"), "100/100");
    EXPECT_EQ(text("_txtDesc"), "Your energy is full!");
    const auto* video = panel.object().FindBelow("_btnWatchAd")->GetComponent<engine::Button>();
    EXPECT_TRUE(video->object().isActive());
    // With full energy the button stays in sight but cannot be pressed.
    EXPECT_FALSE(video->interactable());

    EXPECT_TRUE(panel.OnAndroidBackButtonPressed());
    // The first press closed the panel, so this one finds nothing to close.
    EXPECT_FALSE(panel.OnAndroidBackButtonPressed());
}
