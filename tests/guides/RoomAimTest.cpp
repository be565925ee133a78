#include "rooms/edit/Fixture.h"

#include "guides/RoomAim.h"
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

// It is small, and stands where the hand looks for room first.
TEST_F(RoomAimTest, FindsOtherRoomForWhatIsToBeMoved) {
    const ObjectRoomController& plant = Put("Plant_a", {8, 8, 2});
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::MOVE_ITEM);
    Step(3);
    EXPECT_NE(RoomAim::RoomFor(plant.roomObjectData()).object, &plant.object());
    TutorialMissionGoManager::StopMission();
}
