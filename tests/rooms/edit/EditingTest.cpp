#include "rooms/edit/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "rooms/bag/UI_BagObjectManager.h"

TEST_F(EditingTest, LeavesTheServerWithTheSameRoom) {
    ObjectRoomController& couch = Put("Couch_a", {12, 5, 2});
    Put("Table_a", {8, 8, 2});
    ObjectRoomController& clock = Put("Wall_clock_a", {10, 2, 6});

    // Moved
    const Vec2 way = Way({12, 5, 2}, {12, 9, 2}), held = On(couch);
    Drag(held, way);
    EXPECT_FALSE(couch.object().isActive()) << "its ghost stands for it";
    Drop(held + way);
    EXPECT_EQ(server.objects["Couch_a"].position.ToString(), "(12,9,2)");
    ExpectSameRoomAsServer();

    // Turned
    room().RotateObject();
    EXPECT_NE(server.objects["Couch_a"].flip, FlipTypes::G0);
    ExpectSameRoomAsServer();

    // Onto the other wall: it turns by itself
    const Vec2 otherWall = On({18, 8, 6});
    Drag(On(clock), otherWall - On(clock));
    Drop(otherWall);
    EXPECT_EQ(server.objects["Wall_clock_a"].flip, FlipTypes::G90);
    ExpectSameRoomAsServer();

    // Painted, and undone
    const auto look = couch.roomObjectData().materialInstance;
    Tap(On(couch));
    selection().OnMouseDownChangeLayer(ItemType::COLOR, 5);
    EXPECT_NE(server.objects["Couch_a"].materialInstance, look);
    ExpectSameRoomAsServer();
    selection().Undo(ItemType::COLOR);
    EXPECT_EQ(server.objects["Couch_a"].materialInstance, look);
    ExpectSameRoomAsServer();

    // Back into the bag, and out of it again, onto the table
    const Vec2 bag{640, 40};
    const ObjectCatalogItem* plant = Put("Plant_f", {16, 10, 2}).roomObjectData().objCat;
    Drag(On(*room().objectsRoomManager()->GetObject("Plant_f")),
         bag - On(*room().objectsRoomManager()->GetObject("Plant_f")));
    EXPECT_TRUE(input().IsInAlertZone());
    Drop(bag);
    EXPECT_FALSE(server.objects.contains("Plant_f"));
    EXPECT_FALSE(selection().GetObjectSelected());
    ExpectSameRoomAsServer();

    const auto item = GameData::objectBag().GetItemById("Plant_f");
    ASSERT_TRUE(item && item->getObjCat() == plant);
    static_cast<ObjectBagItem&>(*item).materialInstance[0].colorId1 = 5;
    PutOutOfBag("Plant_f", {8, 8, 4});
    ASSERT_TRUE(server.objects.contains("Plant_f"));
    EXPECT_GT(server.objects["Plant_f"].position.gridz, 2);
    EXPECT_EQ(server.objects["Plant_f"].materialInstance[0].colorId1, 5) << "in its own paint";
    ExpectSameRoomAsServer();
}

TEST_F(EditingTest, PutsBackWhatCannotStay) {
    ObjectRoomController& couch = Put("Couch_a", {12, 5, 2});
    const ObjectRoomController& table = Put("Table_a", {8, 8, 2});
    const Vec2 held = On(couch), way = Way({12, 5, 2}, {12, 9, 2});
    server.commands.clear();
    const auto drag = [&](Vec2 by) {
        Drag(held, by);
        Drop(held + by);
        ExpectSameRoomAsServer();
    };
    drag({0, 0});                            // the couch hasn't left its cell
    drag(Way({12, 5, 2}, {8, 8, 2}));        // something stands there
    drag({0, 2000});                         // no room there
    input().flagMoveObjectOnRelease = false; // a guided step doesn't allow it
    drag(way);
    input().flagMoveObjectOnRelease = true;
    input().forceMoveIdInstance = "Table_a";
    drag(way);
    input().forceMoveIdInstance = "";
    EXPECT_TRUE(server.commands.empty());

    Drag(held, way); // the bag is closed meanwhile
    room().SetBuildMode(false);
    ExpectSameRoomAsServer();
    room().SetBuildMode(true);
    Drop(held + way);

    Finger(Touch::Phase::Began, held); // a second finger means a zoom: the object goes back
    Finger(Touch::Phase::Began, held + Vec2(100, 0), 1);
    EXPECT_TRUE(room().GetCameraSystem()->canMoveCamera);
    Finger(Touch::Phase::Ended, held + Vec2(100, 0), 1);
    Drop(held);
    ExpectSameRoomAsServer();

    Drag(On(table), way); // somebody else takes it away
    const auto* alert = world.Find("_imageBackgroungAlert");
    EXPECT_TRUE(alert->activeSelf());
    server.objects.erase("Table_a");
    Deliver(IncomingRemoveObject(RemovedObject{"Table_a"}));
    EXPECT_FALSE(alert->activeSelf()) << "the bag waits for it";
    Drop(held);
    ExpectSameRoomAsServer();

    Own("Chair_j", "1"); // if it is dropped outside, the couch stays selected
    selection().SetObjectSelected(couch);
    PutOutOfBag("1", {90, 5, 2}); // outside
    EXPECT_EQ(selection().GetObjectSelected(), &couch);

    server.refuses = true;
    drag(way);
    drag(Vec2(640, 40) - held);
    selection().SetObjectSelected(couch);
    selection().OnMouseDownChangeLayer(ItemType::COLOR, 5);
    Step(Frame);
    ExpectSameRoomAsServer();
}

// The table hides the plant's foot, and the plant would fit onto the table, too: a mere tap must
// not put it there.
TEST_F(EditingTest, LeavesWhatIsOnlyTappedWhereItIs) {
    Put("Table_a", {8, 8, 2});
    for (int behind = 0; behind < 4; ++behind) {
        ObjectRoomController& plant = Put("Plant_f", {9 + behind, 7 - behind, 2});
        const Vec2 leaves = On(plant) + Vec2(0, 20);
        Finger(Touch::Phase::Began, leaves);
        Finger(Touch::Phase::Moved, leaves + Vec2(3, 2));
        EXPECT_TRUE(plant.object().isActive()) << behind;
        Drop(leaves + Vec2(3, 2));
        ExpectSameRoomAsServer();
        EXPECT_EQ(plant.roomObjectData().position.gridz, 2);
        room().objectsRoomManager()->RemoveObject("Plant_f");
        server.objects.erase("Plant_f");
        Step(Frame);
    }
}

TEST_F(EditingTest, TellsWhoTapsTheFloorToCloseTheBag) {
    const auto isTold = [&] {
        return UI_SystemManager::Instance()
            .GetElementByElementType(UI_ElementType::MSG_PANEL)
            ->isOpen();
    };
    const Vec2 floor = On({10, 6, 2});
    for (int tap = 0; tap < 2; ++tap) {
        Tap(floor);
    }
    Drag(floor, {60, 0}); // moving the view starts the count anew
    Drop(floor + Vec2(60, 0));
    Tap(floor);
    EXPECT_FALSE(isTold());
    Tap(floor);
    Step(0.2f);
    EXPECT_TRUE(isTold());
}

TEST_F(EditingTest, KeepsTheCellsOfWhatSomebodyStandsOn) {
    Matrix& grid = *room().matrix();
    ObjectRoomController& rug = Put("Carpet_e", {10, 6, 2});
    grid.AddAvatarToTile(11, 7, 2, "Bert");
    const auto marks = [&] {
        int count = 0;
        for (int i = 0; i < 9; ++i) {
            count += grid.GetNode(10 + i % 3, 6 + i / 3, 2)->isCarpet;
        }
        return count;
    };
    ASSERT_EQ(marks(), 9);
    room().GetNextValidFlip(rug);
    EXPECT_EQ(marks(), 9) << "looking for the next direction";
    Tap(On(rug));
    Step(0.2f);
    EXPECT_EQ(marks(), 9) << "tapped";

    const auto footprint = Put("Gate_a", {6, 6, 2}).roomObjectData().GetCurrentTiles();
    grid.AddAvatarToTile(7, 6, 2, "Bert");
    room().objectsRoomManager()->ChangeObjectTiles("Gate_a", footprint, footprint);
    EXPECT_EQ(grid.GetNode(7, 6, 2)->_idInstanceObject, "Gate_a");
}

// A quick decorator is done before the first answer comes.
TEST_F(EditingTest, LosesNoMoveOfAQuickDecorator) {
    ObjectRoomController& couch = Put("Couch_a", {12, 5, 2});
    ObjectRoomController& table = Put("Table_a", {8, 8, 2});
    ObjectRoomController& plant = Put("Plant_f", {14, 3, 2});
    for (const char* id : {"1", "2", "3"}) {
        Own("Chair_j", id);
    }
    server.isSlow = true;
    const auto cards = [&] {
        auto* bag = world.Find("_bagObjectManager")->GetComponent<UI_BagObjectManager>();
        return bag->GetAmountElements();
    };
    const int before = cards();

    PutOutOfBag("1", {16, 9, 2});
    PutOutOfBag("2", {16, 6, 2});
    const Vec2 held = On(couch), way = Way({12, 5, 2}, {12, 9, 2});
    Drag(held, way);
    Deliver(IncomingAddObject::Failed(2, {"somebody else's", {}}));
    EXPECT_TRUE(input().IsDragging());
    Drop(held + way);
    EXPECT_EQ(cards(), before - 2);

    // Each press on the rotate button is sent, even while an earlier edit of the object is
    // unanswered.
    const int sent = int(server.commands.size());
    room().RotateObject();
    Tap(On(table));
    room().RotateObject();
    room().RotateObject();
    EXPECT_EQ(int(server.commands.size()), sent + 3);
    // An object that is dragged right after it was turned stays turned.
    const Vec2 heldTable = On(table), wayOfTable = Way({8, 8, 2}, {8, 4, 2});
    Drag(heldTable, wayOfTable);
    Drop(heldTable + wayOfTable);
    // Something may be put onto the table before its move is confirmed.
    const Vec2 leaves = On(plant), ontoTable = Way({14, 3, 2}, {8, 4, 4});
    Drag(leaves, ontoTable);
    Drop(leaves + ontoTable);

    // An object that awaits its answer can't be dragged, and trying doesn't move the view. Its
    // cells are occupied.
    server.commands.clear();
    Drag(On({12, 9, 3}), {80, 0});
    EXPECT_FALSE(input().IsDragging() || room().GetCameraSystem()->canMoveCamera);
    Drop(On({12, 9, 3}) + Vec2(80, 0));
    PutOutOfBag("3", {16, 9, 2});
    PutOutOfBag("2", {18, 9, 2});
    EXPECT_TRUE(server.commands.empty());

    server.AnswerLate();
    ExpectSameRoomAsServer();
    EXPECT_EQ(server.objects["1"].position.ToString(), "(16,9,2)");
    EXPECT_EQ(server.objects["2"].position.ToString(), "(16,6,2)");
    EXPECT_EQ(server.objects["Couch_a"].position.ToString(), "(12,9,2)");
    EXPECT_NE(server.objects["Couch_a"].flip, FlipTypes::G0);
    EXPECT_EQ(server.objects["Table_a"].position.ToString(), "(8,4,2)");
    EXPECT_EQ(server.objects["Table_a"].flip, FlipTypes::G180);
    EXPECT_GT(server.objects["Plant_f"].position.gridz, 2);
    EXPECT_EQ(selection().GetObjectSelected(), &couch) << "he has touched it last";

    // After a refusal everything is as before.
    server.refuses = true;
    const int inBag = cards();
    PutOutOfBag("3", {18, 9, 2});
    EXPECT_EQ(cards(), inBag - 1);
    server.AnswerLate();
    Step(0.5f); // it flies back to its card
    EXPECT_EQ(cards(), inBag);
    ExpectSameRoomAsServer();
}

// The answer to a removal comes so late that he has moved the couch again.
TEST_F(EditingTest, FindsInTheBagWhatWasRemovedWhileItMoves) {
    ObjectRoomController& couch = Put("Couch_a", {12, 5, 2});
    const auto& bag = *world.Find("_bagObjectManager")->GetComponent<UI_BagObjectManager>();
    const int cards = bag.GetAmountElements();
    const Vec2 held = On(couch), way = Way({12, 5, 2}, {12, 9, 2});
    server.isSlow = true;
    Drag(held, way);
    Drop(held + way);
    LocalMultiuser::Instance().Send(
        OutputRemoveObject({"Couch_a", couch.roomObjectData().objCat->idItem}));
    Step(0.2f);
    server.refuses = true;
    server.AnswerLate();
    Step(0.5f);
    EXPECT_EQ(bag.GetAmountElements(), cards + 1);
}

// Answers come after the next tap. Paint is shown at once, and stays when it is confirmed.
TEST_F(EditingTest, AwaitsWhatItHasAskedFor) {
    ObjectRoomController& couch = Put("Couch_a", {12, 5, 2});
    server.isSlow = true;
    selection().SetObjectSelected(couch);
    const auto shown = [&] { return selection().looks()[0].colorId1; };
    const int before = shown();
    const auto paint = [&](int color) {
        selection().OnMouseDownChangeLayer(ItemType::COLOR, color);
        EXPECT_EQ(shown(), color);
        EXPECT_EQ(couch.roomObjectData().materialInstance[0].colorId1, before);
    };
    server.refuses = true;
    paint(5);
    paint(6);
    server.AnswerLate();
    Step(Frame);
    EXPECT_EQ(shown(), before);
    EXPECT_EQ(couch.objectRoomHistory().CanShowUndoButton(), 0) << "undoes what never was";

    server.refuses = false;
    paint(5);
    selection().SetObjectSelected(
        *room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::FLOOR)[0]);
    server.refuses = true;
    server.AnswerLate();
    Step(Frame);
    ExpectSameRoomAsServer();
}

TEST_F(EditingTest, SelectsWhatIsAddedOnlyWhileTheRoomIsEdited) {
    const auto add = [&](const char* model, const Tile& cell) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData object = RoomObjectData::OfNewObject(row, row.materialInstance);
        object.idInstance = model;
        object.position = cell;
        Deliver(IncomingAddObject({model, std::move(object)}));
        return room().objectsRoomManager()->GetObject(model);
    };
    const auto* couch = add("Couch_a", {12, 5, 2});
    EXPECT_EQ(selection().GetObjectSelected(), couch);
    UI_SystemManager::Instance().Close(UI_ElementType::BAG);
    ASSERT_TRUE(add("Table_a", {8, 8, 2}));
    EXPECT_FALSE(selection().GetObjectSelected());
}

// His own figure hides a part of the chair, or all of it.
TEST_F(EditingTest, LetsWhoStandsBeforeAChairSitDown) {
    UI_SystemManager::Instance().Close(UI_ElementType::BAG);
    Step(0.5f);
    Tap(On({10, 7, 2})); // away from the walls
    Step(4);
    server.refuses = true; // he remains standing
    const AvatarData& me = room().avatarsManager()->myAvatarController()->avatarData();
    for (const FlipTypes flip : {FlipTypes::G0, FlipTypes::G90, FlipTypes::G180, FlipTypes::G270}) {
        const auto put = [&](const Tile& cell) -> ObjectRoomController& {
            return Put("Chair_j", cell, flip);
        };
        const Tile entry = put({12, 6, 2}).GetPossiblesPositionsForSeat().at(0);
        room().objectsRoomManager()->RemoveObject("Chair_j");
        ObjectRoomController& chair =
            put({12 + me.gridx - entry.gridx, 6 + me.gridy - entry.gridy, 2});
        server.commands.clear();
        Tap(On(chair));
        EXPECT_THAT(server.commands, testing::Contains("UserSeatAction")) << int(flip);
        room().objectsRoomManager()->RemoveObject("Chair_j");
    }
}
