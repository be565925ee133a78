#include "rooms/edit/Fixture.h"

#include "tutorials/TutorialMissionGoManager.h"

class RoomAimTest : public EditingTest {};

// Whoever is to put something back in his bag is not asked for what no finger can reach.
TEST_F(RoomAimTest, PassesOverWhatStandsHiddenBehindAnother) {
    Put("Stool_a", {8, 8, 2});
    Put("Wardrobe_a", {7, 9, 2});
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::REMOVE_ITEM);
    Step(3);
    EXPECT_EQ(input().forceMoveIdInstance, "Wardrobe_a");
    TutorialMissionGoManager::StopMission();
}
