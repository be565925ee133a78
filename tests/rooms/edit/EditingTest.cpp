#include "rooms/scene/Fixture.h"

#include "data/rooms/Matrix.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "protocol/Deliver.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectsRoomManager.h"

#include <map>

using engine::Touch;
using engine::Vec2;
using engine::Vec3;

// The built-in server, with a room of its own that knows only what it is asked for. While it
// refuses, it says so in the next frame.
class RoomServer : public IMultiuser {
public:
    std::map<std::string, RoomObjectData> objects;
    std::vector<std::string> commands;
    bool refuses = false;

    void Send(const Qelm_AbstractTrama& trama) override {
        commands.emplace_back(trama.TramaID());
        if (refuses) return Refuse(trama);
        if (const auto* add = dynamic_cast<const OutputAddObject*>(&trama)) {
            objects[add->roomObjectData.idInstance] = add->roomObjectData;
        } else if (const auto* remove = dynamic_cast<const OutputRemoveObject*>(&trama)) {
            objects.erase(remove->idInstance);
        } else if (const auto* color = dynamic_cast<const OutputChangeColorObject*>(&trama)) {
            objects[color->idInstance].materialInstance[color->layerId].colorId1 = color->colorId;
        } else if (const auto* look = dynamic_cast<const OutputChangeMaterialObject*>(&trama)) {
            objects[look->idInstance].materialInstance = look->materialInstance;
        } else if (const auto* place = dynamic_cast<const ObjectPlace*>(&trama)) {
            objects[place->idInstance].position = place->position;
            objects[place->idInstance].flip = place->flip;
        }
        LocalMultiuser::Instance().Send(trama);
    }

    void SetInstanceMultiuser(IMultiuser*) override {}
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {}
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override { return {}; }
    void SetConnectionState(Qelm_ConnectionState) override {}

private:
    static void Refuse(const Qelm_AbstractTrama& trama) {
        const auto later = [](auto answer) {
            engine::World::Current().Post([answer] { Deliver(answer); });
        };
        if (const auto* add = dynamic_cast<const OutputAddObject*>(&trama))
            later(IncomingAddObject::Failed(2, {add->roomObjectData.idInstance, {}}));
        if (const auto* move = dynamic_cast<const OutputMoveObject*>(&trama))
            later(IncomingMoveObject::Failed(2, {move->idInstance}));
        if (const auto* remove = dynamic_cast<const OutputRemoveObject*>(&trama))
            later(IncomingRemoveObject::Failed(2, {remove->idInstance}));
        if (const auto* color = dynamic_cast<const OutputChangeColorObject*>(&trama))
            later(IncomingChangeColorObject::Failed(2, {color->idInstance}));
    }
};

class EditingTest : public RoomSceneTest {
protected:
    EditingTest() {
        Enter(0);
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
        room().SetBuildMode(true);
    }
    ~EditingTest() override {
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    }

    ObjectRoomController& Put(const char* model, const Tile& cell, FlipTypes flip = FlipTypes::G0) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData object = RoomObjectData::OfNewObject(row, row.materialInstance);
        object.idInstance = model;
        object.position = cell;
        object.flip = flip;
        server.objects[model] = object;
        ObjectRoomController* put = room().objectsRoomManager()->AddObject(std::move(object));
        if (!put) throw std::runtime_error(std::string(model) + " does not fit there");
        Step(0.1f); // its model comes
        return *put;
    }

    // What the room shows and blocks, against what the server has been asked for.
    void ExpectSameRoomAsServer() {
        for (const auto& [id, asked] : server.objects) {
            const ObjectRoomController* object = room().objectsRoomManager()->GetObject(id);
            ASSERT_TRUE(object) << id;
            const RoomObjectData& data = object->roomObjectData();
            EXPECT_TRUE(object->object().isActive()) << id;
            EXPECT_TRUE(data.position.EqualTo(asked.position)) << id << data.position.ToString();
            EXPECT_EQ(data.flip, asked.flip) << id;
            EXPECT_EQ(data.materialInstance, asked.materialInstance) << id;
            EXPECT_EQ(object->object().position(), Matrix::GetVector3FromTile(asked.position));
            EXPECT_FALSE(room().matrix()->CanPutObjectInMatrix(data.position, data.flip,
                                                               data.GetCurrentTiles()))
                << id << " takes no cells";
        }
        EXPECT_EQ(Furniture(), server.objects.size());
        EXPECT_TRUE(room().GetCameraSystem()->canMoveCamera);
    }
    std::size_t Furniture() {
        std::size_t count = 0;
        for (const auto& child : world.Find("objectsContainer")->children()) {
            count +=
                child->GetComponent<ObjectRoomController>()->roomObjectData().objCat->isRemovable;
        }
        return count;
    }

    // --- The finger ---
    Vec2 On(const Tile& cell) {
        return Vec2(room().GetActiveCamera()->WorldToScreen(Matrix::GetVector3FromTile(cell)));
    }
    Vec2 On(const ObjectRoomController& object) {
        return Vec2(
            room().GetActiveCamera()->WorldToScreen(engine::BoundsBelow(object.object()).Center()));
    }
    void Finger(Touch::Phase phase, Vec2 at, int id = 0) {
        world.System<engine::Input>().FeedTouch(id, phase, at);
        Step(Frame);
    }
    void Tap(Vec2 at) {
        Finger(Touch::Phase::Began, at);
        Finger(Touch::Phase::Ended, at);
    }
    void Drag(Vec2 from, Vec2 by) {
        Finger(Touch::Phase::Began, from);
        for (float part : {0.3f, 0.7f, 1.0f}) {
            Finger(Touch::Phase::Moved, from + by * part);
        }
    }
    void Drop(Vec2 at) {
        Finger(Touch::Phase::Ended, at);
        Step(0.1f);
    }
    // The way on the screen between two cells: the finger need not hold the object at its anchor.
    Vec2 Way(const Tile& from, const Tile& to) { return On(to) - On(from); }

    InputBuildManager& input() { return *room().GetInputBuildManager(); }
    SelectedObjectManager& selection() { return *room().selectedObject(); }

    RoomServer server;
    static constexpr Vec2 BesideTheRoom{1270, 10};
};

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

    // Onto the other wall, which it faces by itself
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
    const Vec2 bag{640, 40}, onTable = On({8, 8, 4});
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
    Finger(Touch::Phase::Began, BesideTheRoom);
    input().StartDraggingBagObject(static_cast<const ObjectBagItem&>(*item), 1);
    Finger(Touch::Phase::Moved, onTable - Vec2(0, 50));
    Drop(onTable - Vec2(0, 50));
    ASSERT_TRUE(server.objects.contains("Plant_f"));
    EXPECT_GT(server.objects["Plant_f"].position.gridz, 2);
    ExpectSameRoomAsServer();
}

TEST_F(EditingTest, PutsBackWhatCannotStay) {
    ObjectRoomController& couch = Put("Couch_a", {12, 5, 2});
    Put("Table_a", {8, 8, 2});
    const Vec2 held = On(couch), way = Way({12, 5, 2}, {12, 9, 2});
    server.commands.clear();
    const auto drag = [&](Vec2 by) {
        Drag(held, by);
        Drop(held + by);
        ExpectSameRoomAsServer();
    };
    drag({0, 0});                            // it has not left its cell
    drag(Way({12, 5, 2}, {8, 8, 2}));        // something stands there
    drag({0, 2000});                         // no room there
    input().flagMoveObjectOnRelease = false; // a guided step does not want it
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

    Drag(held, way); // somebody else puts something down
    Deliver(IncomingAddObject::Failed());
    ExpectSameRoomAsServer();
    Drop(held + way);

    server.refuses = true;
    drag(way);
    drag(Vec2(640, 40) - held);
    selection().SetObjectSelected(couch);
    selection().OnMouseDownChangeLayer(ItemType::COLOR, 5);
    Step(Frame);
    ExpectSameRoomAsServer();
}
