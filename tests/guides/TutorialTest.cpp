#include "guides/Newcomer.h"

#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/core/Random.h"
#include "guides/missions/UI_TutorialMissionsManager.h"
#include "tutorials/TutorialMissionGoManager.h"

using Version = OnboardingStatus::TUTORIAL_VERSION;
using Status = OnboardingStatus::TUTORIAL_STATUS;

// From the first wave to the day's tasks, with what the hand and the texts say.
class TutorialTest : public Newcomer {
protected:
    TutorialTest()
        : Newcomer({.contextTutorialID = ContextTutorialId::PLAY_ANIMATION,
                    .tutorialVersion = Version::SHORT_CONTEXT_THEN_TUTORIAL_MISSION,
                    .tutorialStatus = Status::CONTEXT_TUTORIAL}) {
        engine::SeedRandom(1);
    }

    bool IsComplete() const {
        return GameData::userInformation().onboardingStatus.tutorialStatus ==
               Status::TUTORIAL_MISSIONS_COMPLETE;
    }

    // Answers who speaks to him, else follows the hand. False: there was neither.
    bool DoWhatIsSaid() {
        for (const char* button :
             {"_btnClaim", "_btnCloseCenter", "_btnDiscard", "_btnReconnect"}) {
            if (!IsShown(button)) continue;
            TapAt(At(button));
            Play(0.7f);
            return true;
        }
        const bool isLed = IsShown("hand/tip") || world.System<engine::Input>().textPlace();
        DoWhatTheHandShows();
        return isLed;
    }

    // Whom nobody leads looks for the next mission: for its prize, else for the way there.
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
            if (!In<engine::Button>("iconTasks")->interactable()) return; // something happens
            TapAt(At("iconTasks"));
            Play(1);
            if (!panel->isOpen()) input.FeedKey(engine::Key::Back); // what lies over it
            return;
        }
        for (int i = 0; i < panel->GetAmountElements(); ++i) {
            auto* card = static_cast<UI_TutorialMissionsController*>(panel->GetCardByIndex(i));
            if (engine::Button* button = card->GetButton()) return button->Click();
        }
        panel->object().FindBelow("_tabManager")->GetComponent<Qelm_TabManager>()->SetTab(1);
    }

    // `trouble` comes after each thing that he has done.
    void PlayAll(
        int deeds, const std::function<void()>& trouble = [] {}) {
        for (int i = 0, idle = 0; i < deeds && !IsComplete(); ++i) {
            idle = DoWhatIsSaid() ? 0 : idle + 1;
            if (idle == 0) trouble();
            if (idle < 6) continue;
            LookForAMission();
            Play(1);
        }
        EXPECT_TRUE(IsComplete());
    }
};

TEST_F(TutorialTest, LeadsToTheDailyTasks) {
    PlayAll(400);
}

// He taps anywhere, stops and begins again, and loses the connection.
TEST_F(TutorialTest, LosesNobodyOnTheWay) {
    PlayAll(2000, [this] {
        TapAt({engine::RandomBetween(0, 1280), engine::RandomBetween(0, 720)});
        Play(0.3f);
        const int trouble = engine::RandomIndex(15);
        if (trouble < 2) Restart();
        if (trouble == 2) own.Disconnect();
    });
}
