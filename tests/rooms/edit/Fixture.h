/*
 * Gives editing tests a room whose state is kept twice: by the game and by a server that records
 * what it was asked for. Finger gestures make the game send requests, which RoomServer applies,
 * refuses or holds back. ExpectSameRoomAsServer then compares both sides, so a test can show that
 * the room ends up right even when answers are late or negative. Put fills both sides directly,
 * while Own fills only the bag.
 */
#pragma once

#include "rooms/scene/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ObjectsBag.h"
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
#include "support/SilentServer.h"

#include <functional>
#include <map>
#include <utility>

using engine::Touch;
using engine::Vec2;
using engine::Vec3;

// The built-in server, with a room of its own that changes only by requests. While it refuses, it
// says so in the next frame. While it is slow, its answers to edits wait for AnswerLate().
class RoomServer : public SilentServer {
public:
    // EditingTest seeds this with the objects of the room, and accepted requests change it
    // afterwards. A refused request leaves it as it was, which is why the room must go back to it.
    std::map<std::string, RoomObjectData> objects;
    // Holds the id of each request in the order of sending, including those that are refused or
    // still waiting.
    std::vector<std::string> commands;
    bool refuses = false, isSlow = false;

    void AnswerLate() {
        // The list is emptied before the answers run. A request that an answer sets off while the
        // server is slow goes into the new list and waits for the next call, instead of growing
        // the list being looped over.
        for (const auto& answer : std::exchange(_late, {})) {
            answer();
        }
    }

    void Send(const Qelm_AbstractTrama& trama) override {
        commands.emplace_back(trama.TramaID());
        // The chain stops at the first kind that matches, so a request is stored once at most.
        // Other kinds, such as OutputChangeMaterialObject, are answered at once even while the
        // server is slow.
        if (!isSlow || !(Keep<OutputAddObject>(trama) || Keep<OutputMoveObject>(trama) ||
                         Keep<OutputRotateObject>(trama) || Keep<OutputRemoveObject>(trama) ||
                         Keep<OutputChangeColorObject>(trama)))
            Answer(trama);
    }

private:
    template<class Request>
    bool Keep(const Qelm_AbstractTrama& trama) {
        const auto* request = dynamic_cast<const Request*>(&trama);
        // The request is copied as its own type, because the caller's object may be gone when the
        // answer is due and Answer still has to recognise the type. Whether it is refused is
        // decided only then, by the value refuses has at that time.
        if (request) _late.push_back([this, request = *request] { Answer(request); });
        return request;
    }

    void Answer(const Qelm_AbstractTrama& trama) {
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
            // This cast takes any request derived from ObjectPlace that no branch above has taken.
            // Position and flip are copied together, whichever of them was edited.
            objects[place->idInstance].position = place->position;
            objects[place->idInstance].flip = place->flip;
        }
        // Requests that the record does not follow are passed on as well. A refused one never gets
        // here, so the built-in server does not learn of it.
        LocalMultiuser::Instance().Send(trama);
    }

    static void Refuse(const Qelm_AbstractTrama& trama) {
        const auto later = [](auto answer) {
            // The posted job holds its own copy of the answer, since it runs after this function
            // has returned.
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
        if (const auto* look = dynamic_cast<const OutputChangeMaterialObject*>(&trama))
            later(IncomingChangeMaterialObject::Failed(2, {look->idInstance, {}}));
    }

    std::vector<std::function<void()>> _late;
};

class EditingTest : public RoomSceneTest {
protected:
    EditingTest() {
        Enter(0);
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
        // The record starts with what entering the room has built. Without these objects the final
        // count in ExpectSameRoomAsServer would not match.
        for (const auto& child : world.Find("objectsContainer")->children()) {
            const auto& data = child->GetComponent<ObjectRoomController>()->roomObjectData();
            server.objects[data.idInstance] = data;
        }
        UI_SystemManager::Instance().Open(UI_ElementType::BAG);
        Step(1);
    }
    ~EditingTest() override {
        // The server is a member and dies with the test, while the singleton lives on, so its
        // pointer is set back before the member is destroyed.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    }

    // The model name doubles as the instance id, so tests can address the object as "Table_a".
    // Putting the same model twice in a test would overwrite the first entry in the server's
    // record.
    ObjectRoomController& Put(const char* model, const Tile& cell, FlipTypes flip = FlipTypes::G0) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData object = RoomObjectData::OfNewObject(row, row.materialInstance);
        object.idInstance = model;
        object.position = cell;
        object.flip = flip;
        // The record takes its copy before the object is moved into the room.
        server.objects[model] = object;
        ObjectRoomController* put = room().objectsRoomManager()->AddObject(std::move(object));
        if (!put) throw std::runtime_error(std::string(model) + " does not fit there");
        Step(0.1f); // until its model is loaded
        return *put;
    }

    // Compares the room's objects and occupied cells with what the server has been asked for.
    void ExpectSameRoomAsServer() {
        Step(0.2f); // refused objects glide back to their places
        // The loop finds objects that the server has and the room lacks or holds differently; the
        // count after it finds those that only the room has. A missing object ends the comparison
        // there, as ASSERT_TRUE returns from this function.
        for (const auto& [id, asked] : server.objects) {
            const ObjectRoomController* object = room().objectsRoomManager()->GetObject(id);
            ASSERT_TRUE(object) << id;
            const RoomObjectData& data = object->roomObjectData();
            EXPECT_TRUE(object->object().isActive()) << id;
            EXPECT_TRUE(data.position.EqualTo(asked.position)) << id << data.position.ToString();
            EXPECT_EQ(data.flip, asked.flip) << id;
            EXPECT_EQ(data.materialInstance, asked.materialInstance) << id;
            EXPECT_EQ(object->object().position(), Matrix::GetVector3FromTile(asked.position));
            // An object that occupies its cells blocks its own place. If the matrix would still
            // accept it there, the cells were never taken or were given free.
            EXPECT_FALSE(room().matrix()->CanPutObjectInMatrix(data.position, data.flip,
                                                               data.GetCurrentTiles()))
                << id << " takes no cells";
        }
        EXPECT_EQ(world.Find("objectsContainer")->children().size(), server.objects.size());
        EXPECT_TRUE(room().GetCameraSystem()->canMoveCamera);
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
        // Each touch event gets a frame of its own, so that the game sees the phases one after
        // another.
        world.System<engine::Input>().FeedTouch(id, phase, at);
        Step(Frame);
    }
    void Tap(Vec2 at) {
        Finger(Touch::Phase::Began, at);
        Finger(Touch::Phase::Ended, at);
    }
    // Leaves the finger down, so that a test can look at the object in mid-drag; Drop ends the
    // gesture. From (100, 100) by (50, 0) the finger passes 115, 135 and 150 on the x axis.
    void Drag(Vec2 from, Vec2 by) {
        Finger(Touch::Phase::Began, from);
        for (float part : {0.3f, 0.7f, 1.0f}) {
            Finger(Touch::Phase::Moved, from + by * part);
        }
    }
    void Drop(Vec2 at) { Finger(Touch::Phase::Ended, at); }
    // Adds the item to the bag only. The server's record has no entry for it until a request to
    // add it is accepted.
    void Own(const char* model, const std::string& idInstance) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemModel>(model);
        GameData::objectBag().AddItem(std::make_shared<ObjectBagItem>(
            row, idInstance, row.materialInstance, row.extraPropsDefault));
        Step(0.1f);
    }
    // Drags an object from its card to the cell.
    void PutOutOfBag(const char* idInstance, const Tile& cell) {
        const auto item = GameData::objectBag().GetItemById(idInstance);
        // The dragged object hovers above the finger, so the finger aims below the cell by the
        // same distance. With an offset of 60, a cell at height 300 needs the finger at 240.
        const Vec2 finger = On(cell) - Vec2(0, InputBuildManager::BagGhostAboveFinger);
        // The touch has to exist before the drag starts, because Find(0) is dereferenced below.
        Finger(Touch::Phase::Began, BesideTheRoom);
        input().StartDraggingBagObject(static_cast<const ObjectBagItem&>(*item), 1,
                                       *world.System<engine::Input>().Find(0));
        Finger(Touch::Phase::Moved, finger);
        Drop(finger);
    }
    // The distance on the screen between two cells. With it, the finger need not hold the object at
    // its anchor.
    Vec2 Way(const Tile& from, const Tile& to) { return On(to) - On(from); }

    InputBuildManager& input() { return *room().GetInputBuildManager(); }
    SelectedObjectManager& selection() { return *room().selectedObject(); }

    RoomServer server;
    static constexpr Vec2 BesideTheRoom{1270, 10};
};
