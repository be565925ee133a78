/*
 * Enters a private room of type 0 through the shared fixture, then drives CurrentRoom and checks
 * what the change did to its parts: the object data, the matrix, the walk manager, the camera and
 * the widgets. Each test starts with a freshly loaded room, because the constructor of the test
 * class enters it. The tests lean on GameData for the identity of the player, which is the same
 * identity the room was entered with as its owner.
 */
#include "rooms/scene/Fixture.h"

#include "avatars/AvatarsManager.h"
#include "data/rooms/Matrix.h"
#include "engine/ui/Button.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "rooms/walk/AbstractWalkManager.h"

class CurrentRoomTest : public RoomSceneTest {
protected:
    CurrentRoomTest() { Enter(0); }

    ObjectRoomController* Put(const char* model, const Tile& cell) {
        // The row is dereferenced at once, so the model has to be in the catalog. The instance id
        // joins model and cell, which keeps two objects of one model apart as long as they stand
        // on different cells.
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData object = RoomObjectData::OfNewObject(row, row.materialInstance);
        object.idInstance = std::string(model) + " " + cell.ToString();
        object.position = cell;
        return room().objectsRoomManager()->AddObject(std::move(object));
    }
};

TEST_F(CurrentRoomTest, TurnsAnObjectToTheNextDirectionThatFits) {
    ObjectRoomController* bed = Put("Bed_a", {8, 6, 2});
    ASSERT_TRUE(bed);
    room().RotateObject(); // nothing is selected
    EXPECT_EQ(bed->roomObjectData().flip, FlipTypes::G0);

    room().selectedObject()->SetObjectSelected(*bed);
    const FlipTypes next = room().GetNextValidFlip(*bed);
    EXPECT_NE(next, FlipTypes::G0);
    room().RotateObject();
    EXPECT_EQ(bed->roomObjectData().flip, next);
    const Tile& place = bed->roomObjectData().position;
    // A turned object must block its cell for walkers, not just carry a new flip.
    EXPECT_FALSE(room()
                     .matrix()
                     ->GetNode(place.gridx, place.gridy, place.gridz)
                     ->Walkable(*room().matrix()));
}

TEST_F(CurrentRoomTest, LetsOnlyOwnersAndModeratorsBuild) {
    const auto isBuilding = [&] { return !room().walkManager()->canWalk; };
    room().SetBuildMode(true);
    EXPECT_TRUE(isBuilding());
    room().SetBuildMode(false);
    EXPECT_FALSE(isBuilding());

    // A copy, not a reference, because the lines below change the shared record and the last line
    // puts it back.
    const UserInformation me = GameData::userInformation();
    // The room still belongs to the id it was entered with, so a new id makes the player a visitor
    // there.
    GameData::userInformation().userId = "visitor";
    room().SetBuildMode(true);
    EXPECT_FALSE(isBuilding());
    GameData::userInformation().moderator = true;
    room().SetBuildMode(true);
    EXPECT_TRUE(isBuilding());
    GameData::SetUserInformation(me);
}

TEST_F(CurrentRoomTest, HoldsThePlayerWhileAGuidedSceneRuns) {
    UI_RoomReferences& widgets = *room().GetRoomUIReferences();
    const auto* seasonsHelp = world.Find("counter/_btnHelp")->GetComponent<engine::Button>();
    // Two that overlap: the player is free when both have ended.
    RoomHold first = room().HoldPlayer(), second = room().HoldPlayer();
    // The list runs one pass per state. First both holds are active, then second is cleared and
    // first alone still holds the player, then first is cleared too and the null entry checks that
    // he is free.
    for (RoomHold* next : {&second, &first, static_cast<RoomHold*>(nullptr)}) {
        const bool held = next;
        EXPECT_EQ(widgets.iconBag->interactable(), !held);
        EXPECT_EQ(widgets.iconZaredoZaded->interactable(), !held);
        EXPECT_EQ(seasonsHelp->interactable(), !held);
        EXPECT_EQ(room().walkManager()->canWalk, !held);
        EXPECT_EQ(room().GetCameraSystem()->canMoveCamera, !held);
        if (next) next->clear();
    }
    widgets.SetGameRoomUI();
    EXPECT_FALSE(widgets.iconBag->object().isActive());
    EXPECT_FALSE(world.Find("holders")->isActive());
    EXPECT_TRUE(widgets.iconZaredoZaded->object().isActive());
}
