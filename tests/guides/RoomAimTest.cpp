#include "rooms/edit/Fixture.h"

#include "guides/RoomAim.h"
#include "tutorials/TutorialMissionGoManager.h"

class RoomAimTest : public EditingTest {};

// A guide that has him put something back into his bag must not ask for what no finger can reach.
TEST_F(RoomAimTest, PassesOverWhatStandsHiddenBehindAnother) {
    Put("Stool_a", {8, 8, 2});
    Put("Wardrobe_a", {7, 9, 2});
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::REMOVE_ITEM);
    Step(3);
    EXPECT_EQ(input().forceMoveIdInstance, "Wardrobe_a");
    TutorialMissionGoManager::StopMission();
}

// The plant is small, and stands where the guide looks for room first.
TEST_F(RoomAimTest, FindsOtherRoomForWhatIsToBeMoved) {
    const ObjectRoomController& plant = Put("Plant_a", {8, 8, 2});
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::MOVE_ITEM);
    Step(3);
    EXPECT_NE(RoomAim::RoomFor(plant.roomObjectData()).object, &plant.object());
    TutorialMissionGoManager::StopMission();
}
