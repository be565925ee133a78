#include "guides/Newcomer.h"

#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/players/UserInformation.h"
#include "engine/core/IsPartOf.h"
#include "engine/core/Random.h"
#include "engine/ui/Interface.h"
#include "guides/missions/UI_TutorialMissionsManager.h"
#include "server/WorldPlayer.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/TutorialStatusId.h"

using Version = OnboardingStatus::TUTORIAL_VERSION;
using Status = OnboardingStatus::TUTORIAL_STATUS;

// Plays the tutorial, from the first step (he waves) to the daily tasks, by doing what the hand and
// the texts say.
class TutorialTest : public Newcomer {
protected:
    explicit TutorialTest(const OnboardingStatus& tutorial =
                              {.contextTutorialID = ContextTutorialId::PLAY_ANIMATION,
                               .tutorialVersion = Version::SHORT_CONTEXT_THEN_TUTORIAL_MISSION,
                               .tutorialStatus = Status::CONTEXT_TUTORIAL})
        : Newcomer(tutorial) {
        // --gtest_random_seed=N plays differently, also without shuffling
        engine::SeedRandom(1 + testing::GTEST_FLAG(random_seed));
    }

    bool IsToWait() const { // something happens that he is to see
        const auto* bag = In<engine::Button>("iconBag");
        return bag && !bag->interactable();
    }

    // Closes a panel that he has opened himself, unless another one covers its X. False: none.
    bool ClosePanel() {
        using enum UI_ElementType;
        const bool isLed = TutorialMissionGoManager::IsTutorialMissionGoRunning();
        for (int i = 1; i <= static_cast<int>(EASTER_TRACK_NPC); ++i) {
            const auto type = static_cast<UI_ElementType>(i);
            const auto* panel = UI_SystemManager::Instance().GetElementByElementType(type);
            if (!panel || !panel->isOpen() || (type == TUTORIAL_MISSIONS && !isLed)) continue;
            const engine::SceneObject* x = panel->object().FindBelow("_btnClose");
            if (!x || !x->isActive()) continue;
            const auto place = x->GetComponent<engine::RectTransform>()->ScreenRect().Center();
            const auto* hit = world.System<engine::Interface>().ElementAt(place);
            if (!IsPartOf(hit, *x)) continue;
            if (type == ENERGY_PANEL) { // he comes back when his energy is full
                own.SetPurse(100, 500);
                Restart();
            } else {
                TapAt(place);
            }
            return true;
        }
        return false;
    }

    // When nobody leads him, he opens the missions. He takes a prize there, or lets a mission show
    // him the way.
    void LookForAMission() {
        auto& input = world.System<engine::Input>();
        if (world.sceneName() != "RoomScene") {
            if (!IsShown("_btnHome")) return input.FeedKey(engine::Key::Back);
            return TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::GO_HOME);
        }
        auto* panel = dynamic_cast<UI_TutorialMissionsManager*>(
            UI_SystemManager::Instance().GetElementByElementType(
                UI_ElementType::TUTORIAL_MISSIONS));
        if (!panel->isOpen()) {
            TapAt(At("iconTasks"));
            Play(1);
            if (!panel->isOpen()) input.FeedKey(engine::Key::Back); // closes what covers it
            return;
        }
        for (const auto& card : panel->cards()) {
            if (engine::Button* button = card.GetButton()) return button->Click();
        }
        auto& tabs = *panel->object().FindBelow("_tabManager")->GetComponent<Qelm_TabManager>();
        tabs.SetTab(1 - tabs.GetCurrentIndex());
    }

    // He is curious: he taps anywhere, opens this and that, walks, goes back and elsewhere, stops
    // and begins again, has used up what he had, and loses the connection.
    void GetIntoTrouble() {
        static constexpr const char* buttons[] = {
            "iconZaredoZaded",  "iconBag",          "iconCatalog",    "iconCraft",
            "iconTasks",        "iconHeart",        "openChatBtn",    "holderEnergy",
            "holderExperience", "_holderGoldCoins", "_btnAvatar",     "_iconChat",
            "_btnSettings",     "_btnClothes",      "_btnNeightbour", "_btnPublic",
            "_btnPark",         "_btnForest",       "_btnHome",       "_btnGameRoom"};
        auto& input = world.System<engine::Input>();
        const int trouble = engine::RandomIndex(30);
        if (trouble < 14) {
            TapAt({engine::RandomBetween(0, 1280), engine::RandomBetween(0, 720)});
        } else if (trouble < 18) {
            input.FeedKey(engine::Key::Back);
        } else if (trouble < 26) {
            const char* button = buttons[engine::RandomIndex(std::size(buttons))];
            if (IsShown(button)) TapAt(At(button));
        } else if (trouble < 28) {
            own.SetPurse(engine::RandomIndex(2) * 100, engine::RandomIndex(2) * 500);
            Restart();
        } else if (trouble == 28) {
            own.Disconnect();
        }
        Play(engine::RandomBetween(0, 1));
    }

    void PlayAll(int deeds, bool withTroubles = false) {
        if (withTroubles) own.secondsUntilAnswer = 0.5f;
        constexpr int patience = 40; // how many turns he waits for something to end
        int idle = 0, waiting = 0;
        for (int i = 0; i < deeds && !TutorialStatusId::CanRunTaskMissions(); ++i) {
            const bool isLed = DoWhatIsSaid();
            if (isLed && withTroubles && engine::RandomIndex(3) == 0) GetIntoTrouble();
            waiting = IsToWait() ? waiting + 1 : 0;
            idle = isLed || (waiting > 0 && waiting < patience) ? 0 : idle + 1;
            if (idle < 6 || ClosePanel()) continue;
            LookForAMission();
            Play(1);
        }
        EXPECT_TRUE(TutorialStatusId::CanRunTaskMissions());
    }
};

TEST_F(TutorialTest, LeadsToTheDailyTasks) {
    PlayAll(400);
}

// The version without missions: the server sends one step after another to the end.
class LongTutorialTest : public TutorialTest {
protected:
    LongTutorialTest()
        : TutorialTest({.contextTutorialID = ContextTutorialId::PLAY_ANIMATION,
                        .tutorialVersion = Version::CONTEXT_TUTORIAL}) {}
};

TEST_F(LongTutorialTest, LeadsToTheDailyTasks) {
    PlayAll(400);
}

// Nothing is made of wood alone: who had no energy for the river is led there later.
TEST_F(LongTutorialTest, LeadsToAllThatIsNeededForCrafting) {
    using enum ContextTutorialId;
    const OnboardingStatus& status = own.player().onboarding;
    own.SetTutorial({.contextTutorialID = COLLECT_RIVER_AND_CRAFT,
                     .tutorialVersion = Version::CONTEXT_TUTORIAL});
    std::erase_if(own.player().items,
                  [](const WorldItem& item) { return item.itemType == ItemType::COMPONENT; });
    own.SetPurse(0, 0);
    Restart();
    DoWhatIsSaid();
    ASSERT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::ENERGY_PANEL));
    UI_SystemManager::Instance().Close(UI_ElementType::ENERGY_PANEL);
    own.player().energy = GameData::userInformation().energy = 100;
    for (int i = 0; i < 40 && status.contextTutorialID == COLLECT_RIVER_AND_CRAFT; ++i) {
        DoWhatIsSaid();
    }
    EXPECT_EQ(status.contextTutorialID, COLLECT_BIRD_AND_CRAFT);
}

TEST_F(TutorialTest, LosesNobodyOnTheWay) {
    PlayAll(2000, true);
}

TEST_F(LongTutorialTest, LosesNobodyOnTheWay) {
    PlayAll(2000, true);
}
