/*
 * Plays the onboarding from the way to the disco to its last present, doing only what messages and
 * the hand ask, except that the welcome step is started directly. Each loop has a limit, so a
 * story that gets stuck fails the test instead of hanging it.
 */
#include "guides/Newcomer.h"

#include "data/players/UserInformation.h"
#include "guides/onboarding/OnboardingManager.h"
#include "support/Graphics.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/TutorialStatusId.h"

class OnboardingTest : public Newcomer {
protected:
    OnboardingTest() : Newcomer(OnboardingStatus{}) { TestDevice(); } // for snapshots of furniture
};

TEST_F(OnboardingTest, TellsItsStoryToTheEnd) {
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::VISIT_THE_DISCO);
    for (int i = 0; i < 20 && !CurrentRoom::Instance(); ++i) {
        DoWhatIsSaid();
    }
    ASSERT_TRUE(CurrentRoom::Instance());
    Play(3);
    CurrentRoom::Instance()->GetComponent<OnboardingManager>()->CreateOnboardingStep(
        "publicRoomWelcome");
    // The hand points at the button of the welcome message.
    EXPECT_TRUE(PlayUntil([&] { return IsShown("hand/tip"); }));
    // Has to be a reference: the loop below waits for the stored step to change.
    const std::string& step = GameData::userInformation().onboardingStatus.onboardingID;
    for (int i = 0; i < 400 && step != "complete"; ++i) {
        DoWhatIsSaid();
    }
    EXPECT_EQ(step, "complete");
    // He has yet to open the last present.
    for (int i = 0; i < 20 && TutorialStatusId::OnboardingRunning(); ++i) {
        DoWhatIsSaid();
    }
    EXPECT_FALSE(TutorialStatusId::OnboardingRunning());
}
