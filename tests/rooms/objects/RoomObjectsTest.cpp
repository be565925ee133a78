/*
 * Tests the objects in a room from a request or server message through to what the room, the
 * matrix, the materials and the log show afterwards. Requests made with Send are answered by the
 * local server, while Deliver hands an answer straight to the subscribers, which lets a test play
 * refusals and odd messages. Data and cells change at once, but models, and with them materials
 * and animators, are there only after Load(). Changes that the room reports gather in one list,
 * which Place empties so that a test sees only its own.
 */
#include "rooms/objects/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "data/rooms/RoomInformation.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/GroundShade.h"
#include "engine/render/MeshRenderer.h"
#include "protocol/room/ObjectEdits.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

// The material of an object's part, numbered as in its catalog row; null when it is hidden.
static MaterialRef Shown(const ObjectRoomController& object, std::size_t part) {
    const auto& parts = object.roomObjectData().objCat->materialStruct;
    // The child's index is the id in the catalog row, not the part's number. A missing child and
    // an inactive one both give null.
    const SceneObject* child = object.object().child(std::size_t(parts.at(part).id));
    if (!child || !child->activeSelf()) return nullptr;
    return child->GetComponent<MeshRenderer>()->material();
}

// --- The rooms that players begin with ---

class DefaultRoom : public RoomContentsTest, public testing::WithParamInterface<int> {};

TEST_P(DefaultRoom, StandsCompleteInItsPaint) {
    Enter(GetParam());
    for (const ObjectRoomController* object : room->GetObjectsSameType(ObjectTypes::WALL)) {
        EXPECT_TRUE(object->GetComponent<MeshCollider>()->mesh()) << object->object().name();
    }
    for (const RoomObjectData& data : GameData::roomDataCatalog().GetItem(GetParam())->objects) {
        const ObjectRoomController* object = room->GetObject(data.idInstance);
        // This has to stop the test, because Shown goes on to use the object's children and their
        // renderers.
        ASSERT_TRUE(object && object->flagReady()) << data.objCat->namePrefab;
        for (std::size_t i = 0; i < data.materialInstance.size(); ++i) {
            const MaterialStructObjCat& part = data.objCat->materialStruct[i];
            const MaterialRef material = Shown(*object, i);
            if (!material) continue; // without a sticker
            EXPECT_EQ(material->name(),
                      MaterialsManager::GenerateMaterialName(part, data.materialInstance[i]));
        }
    }
    EXPECT_THAT(log.lines, IsEmpty());
}
// Range leaves out its end, so this runs room types 0 to 5. A further type is tested only when the
// end is raised.
INSTANTIATE_TEST_SUITE_P(All, DefaultRoom, testing::Range(0, 6));

// --- Changes, from the request of a player to the room ---

class RoomObjects : public RoomContentsTest {
protected:
    RoomObjects() {
        Enter(RoomInformation::Room);
        // Subscribes only after Enter, so the objects that the room begins with don't appear in
        // changes.
        ObjectsRoomManager::OnObjectHasChanged += {this, &RoomObjects::Note};
    }

    static void Send(const Qelm_AbstractTrama& request) {
        Qelm_Multiuser::Instance().Send(request);
    }
    // Goes past the server, so nothing checks whether the message fits what was asked before.
    static void Deliver(const Qelm_AbstractIncomingTrama& trama) {
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(trama);
    }
    static RoomObjectData Piece(const char* model, const Tile& cell) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData object = RoomObjectData::OfNewObject(row, row.materialInstance);
        // The model's name serves as the id too. A second piece of the same model needs another
        // id, which the tests set themselves, and the model must be in the catalog because its row
        // is used without a check.
        object.idInstance = model;
        object.position = cell;
        return object;
    }
    ObjectRoomController& Place(const char* model, const Tile& cell) {
        ObjectRoomController* object = room->AddObject(Piece(model, cell));
        // Throws because ASSERT_ macros work only in functions that return void, and the caller
        // needs a reference to a real object.
        if (!object) throw std::runtime_error("no place for it");
        Load();
        // Forgets the notes of this placement, and also those of anything that happened earlier in
        // the test.
        changes.clear();
        return *object;
    }
    void Note(const std::string& id, TYPE_OBJECT_OPERATIONS operation) {
        // Gives entries such as "Table_b ADD", which the tests compare together with their order.
        changes.push_back(id + " " + EnumName(operation));
    }

    std::vector<std::string> changes;
};

TEST_F(RoomObjects, FollowTheServer) {
    Send(OutputAddObject({Piece("Table_b", {8, 5, 2})}));
    ObjectRoomController* table = room->GetObject("Table_b");
    ASSERT_TRUE(table);
    // A piece that the player has asked for is also selected, by way of the fixture's Select
    // callback.
    EXPECT_EQ(selected, table);
    EXPECT_EQ(matrix->GetNode(8, 5, 2)->_idInstanceObject, "Table_b");
    // The object already stands in the room and in the matrix before its model is there; only
    // flagReady waits for the model.
    Load();
    EXPECT_TRUE(table->flagReady());

    Send(OutputMoveObject({.idInstance = "Table_b", .position = {9, 6, 2}}));
    EXPECT_EQ(table->object().position(), Matrix::GetVector3FromTile(9, 6, 2));
    // The cell it has left must be free again, or nothing else could be put there.
    EXPECT_EQ(matrix->TypeAt(8, 5, 2), TileTypes::EMPTY);
    Send(OutputRotateObject(
        {.idInstance = "Table_b", .position = {9, 6, 2}, .flip = FlipTypes::G90}));
    // A quarter turn points forward along x. The tolerance is for the rounding in the rotation.
    EXPECT_NEAR(table->object().forward().x, 1, 1e-4);

    Send(OutputRemoveObject({.idInstance = "Table_b", .idItem = 1041}));
    EXPECT_FALSE(room->GetObject("Table_b"));
    EXPECT_EQ(matrix->TypeAt(9, 6, 2), TileTypes::EMPTY);
    EXPECT_THAT(changes,
                ElementsAre("Table_b ADD", "Table_b MOVE", "Table_b ROTATE", "Table_b REMOVE"));
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(RoomObjects, StayAsTheyAreWhenTheServerRefuses) {
    ObjectRoomController& table = Place("Table_b", {8, 5, 2});
    const auto look = table.roomObjectData().materialInstance;
    const ObjectPlace elsewhere{.idInstance = "Table_b", .position = {9, 6, 2}};
    // Each refusal carries the change that was asked for, such as the cell {9, 6, 2}. A handler
    // that used these data without looking at the result would move, paint or remove the table
    // here.
    Deliver(IncomingAddObject::Failed(2, {"Table_c", Piece("Table_c", {4, 5, 2})}));
    Deliver(IncomingMoveObject::Failed(1, elsewhere));
    Deliver(IncomingRotateObject::Failed(2, elsewhere));
    Deliver(IncomingRemoveObject::Failed(2, {"Table_b", 1041}));
    Deliver(IncomingChangeColorObject::Failed(2, {"Table_b", 0, 3}));
    EXPECT_EQ(table.roomObjectData().position, Tile(8, 5, 2));
    EXPECT_EQ(table.roomObjectData().materialInstance, look);
    EXPECT_FALSE(room->GetObject("Table_c"));
    EXPECT_THAT(changes, IsEmpty());

    log.lines.clear();
    // This look is one part short. It must be turned down as a whole, leaving the old look in the
    // data, and the log was cleared above so that exactly these two lines are expected.
    table.ApplyMaterial({look.begin(), look.end() - 1});
    EXPECT_EQ(table.roomObjectData().materialInstance, look);
    EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr("different amount parts"),
                                       testing::HasSubstr("Verify Materials Failed")));
}

// An object goes where the server says, even into occupied cells, but doesn't take them over.
TEST_F(RoomObjects, TakeNoCellsOfOthers) {
    Place("Table_b", {8, 5, 2});
    ObjectRoomController& chair = Place("Chair_j", {4, 5, 2});
    Deliver(IncomingMoveObject({.idInstance = "Chair_j", .position = {8, 5, 2}}));
    EXPECT_TRUE(log.Has("Can not move object"));
    EXPECT_EQ(chair.object().position(), Matrix::GetVector3FromTile(8, 5, 2));
    Deliver(IncomingMoveObject({.idInstance = "Chair_j", .position = {4, 5, 2}}));
    // The chair stood over the table's cells without owning them. If leaving freed whatever lay
    // beneath it, the table would lose its cells here.
    EXPECT_EQ(matrix->GetNode(8, 5, 2)->_idInstanceObject, "Table_b");
    EXPECT_EQ(matrix->GetNode(4, 5, 2)->_idInstanceObject, "Chair_j");
    // Two moves were delivered, but only one of them is reported as a change.
    EXPECT_THAT(changes, ElementsAre("Chair_j MOVE"));
}

// --- Painting ---

TEST_F(RoomObjects, ShareOneMaterialForEachLook) {
    ObjectRoomController& chair = Place("Chair_j", {4, 5, 2});
    // Same model and same look but another id, so the two pieces should end up with the very same
    // material and not just an equal one.
    RoomObjectData second = Piece("Chair_j", {8, 5, 2});
    second.idInstance = "second";
    ObjectRoomController& other = *room->AddObject(second);
    Load();
    const MaterialRef shared = Shown(chair, 0);
    EXPECT_EQ(Shown(other, 0), shared);

    const Color before = shared->GetColor("_BaseColor");
    // The second chair went into the room directly and not through Place, so its ADD is still in
    // the list.
    changes.clear();
    Send(OutputChangeColorObject({.idInstance = "second", .layerId = 0, .colorId = 3}));
    EXPECT_EQ(Shown(other, 0)->GetColor("_BaseColor"), GameData::colorCatalog().GetItem(3)->color);
    // The painted chair gets another material. Changing the colour inside the shared one would
    // have repainted this chair as well.
    EXPECT_EQ(Shown(chair, 0), shared);
    EXPECT_EQ(shared->GetColor("_BaseColor"), before);
    EXPECT_THAT(changes, ElementsAre("second CHANGE_COLOR"));
}

TEST_F(RoomObjects, LookAsTheirPartsAndPaintSay) {
    const int white = 181, black = 0;
    for (ColorCatalogItem* row : GameData::colorCatalog().rows()) {
        // Sets the row to pure black, so that the values expected for black don't depend on the
        // shade in the catalog.
        if (row->idItem == black) row->color = {0, 0, 0, 1};
    }
    // Asks for what a look needs, runs until it has been loaded and only then builds the material.
    // The order matters, since the material is made from a loaded source.
    const auto make = [&](int surface, const char* source, const MaterialStructInstance& look) {
        const MaterialStructObjCat part{.surfaceType = surface, .materialColor = source};
        MaterialsManager::SendMaterialsToLoad({part}, {look});
        Load();
        EXPECT_TRUE(MaterialsManager::AreMaterialsLoaded({part}, {look}));
        return MaterialsManager::GenerateMaterialFromSource(part, look);
    };
    // The rim follows the brightness of the paint: the same source gives 5 under white and 2 under
    // black.
    EXPECT_EQ(make(0, "Mat_rim", {.colorId1 = white})->GetFloat("_Rim"), 5);
    EXPECT_EQ(make(0, "Mat_rim", {.colorId1 = black})->GetFloat("_Rim"), 2);
    // Half the intensity lets half the light through.
    EXPECT_EQ(make(0, "Mat_glass", {.colorId1 = white})->GetColor("_BaseColor").a, 0.5f);

    // A reference to the catalog's own row, so the tiling and offset set further down reach the
    // next material made with texture 3. Until then the 8 of the source stays in force.
    TextureCatalogItem& floor = *GameData::textureCatalog().GetItem(3);
    EXPECT_EQ(make(20, "", {.colorId1 = white, .txtId = 3})->GetVector("_Tiling").x, 8)
        << "as the source has it";
    floor.tiling = {2, 3};
    floor.offset = {0.5f, 0};
    const MaterialRef laid = make(20, "", {.colorId1 = black, .txtId = 3});
    EXPECT_EQ(laid->GetVector("_Tiling"), Vec4(2, 3, 0, 0));
    EXPECT_EQ(laid->GetVector("_Offset"), Vec4(0.5f, 0, 0, 0));

    // An unknown texture gives null and a line in the log, so callers have to be ready for a
    // missing material.
    EXPECT_FALSE(MaterialsManager::GenerateMaterialFromSource({.surfaceType = 20}, {.txtId = -7}));
    EXPECT_TRUE(log.Has("invalid texture"));
}

TEST_F(RoomObjects, PaintAllWallsAsOne) {
    const auto walls = room->GetObjectsSameType(ObjectTypes::WALL);
    ASSERT_EQ(walls.size(), 3u);
    const std::string id = walls[1]->roomObjectData().idInstance;
    changes.clear();
    std::vector<int> texturesBefore;
    for (ObjectRoomController* wall : walls) {
        EXPECT_FALSE(Shown(*wall, 5)) << "a place for stickers shows without one";
        // The wall is captured by value because the loop variable is gone by the time the handler
        // runs.
        wall->OnChangeTexture +=
            {this, [&, wall](int part, int) {
                 // Reads the wall's data while the event is being raised. The check against the
                 // former texture below holds only if the event comes before the data change, so
                 // handlers can still see the old look.
                 texturesBefore.push_back(wall->roomObjectData().materialInstance[part].txtId);
             }};
    }
    const int former = walls[0]->roomObjectData().materialInstance[0].txtId;
    // Names only the middle one of the three walls; the others have to follow by themselves.
    Send(OutputChangeTextureObject({.idInstance = id, .layerId = 0, .textureId = 520}));
    Send(OutputChangeStickerObject({.idInstance = id, .layerId = 5, .stickerId = 18}));
    Load();
    for (const ObjectRoomController* wall : walls) {
        EXPECT_THAT(Shown(*wall, 0)->name(), testing::HasSubstr("_textid520_"));
        // The second sheet's third sticker.
        EXPECT_EQ(Shown(*wall, 5)->GetVector("_Offset"), Vec4(0.5f, 0, 0, 0));
    }
    EXPECT_THAT(texturesBefore, testing::Each(former));
    // Three walls are repainted, yet each request is reported once, under the id that it named.
    EXPECT_THAT(changes, ElementsAre(id + " CHANGE_TEXTURE", id + " CHANGE_STICKER"));
}

// An object can be painted and removed while its model is still loading.
TEST_F(RoomObjects, ChangeWhileTheyLoad) {
    Send(OutputAddObject({Piece("Table_b", {8, 5, 2})}));
    Send(OutputAddObject({Piece("Chair_j", {4, 5, 2})}));
    // The paint arrives before there is a model to put it on. It has to be kept in the data and
    // show once the model is loaded.
    Send(OutputChangeColorObject({.idInstance = "Table_b", .layerId = 0, .colorId = 3}));
    Send(OutputRemoveObject({.idInstance = "Chair_j", .idItem = 1068}));
    ObjectRoomController& table = *room->GetObject("Table_b");
    // Proves that the requests above really came during loading; otherwise this test would show
    // nothing new.
    EXPECT_FALSE(table.flagReady());
    Load();
    EXPECT_THAT(Shown(table, 0)->name(), testing::EndsWith("_col3"));
    // The chair was removed while its model was on the way, and the end of that loading must pass
    // without a complaint.
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(RoomObjects, ShowThatTheyCannotStandThere) {
    // Asked for before the lamp, so that the Load() inside Place has finished it by the time it is
    // fetched by name.
    Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemMaterial>("Mat_InvalidMaterial");
    Place("Lamp_a", {8, 5, 2});
    const MaterialRef invalid = MaterialsManager::GenerateMaterialFromName("Mat_InvalidMaterial");
    // Works on a duplicate, so that the sticker given to the ghost doesn't get into the data of
    // the lamp in the room.
    RoomObjectData data = room->GetObject("Lamp_a")->roomObjectData().Duplicate();
    data.materialInstance[2].stckId = 4;
    ObjectRoomController* ghost = ObjectRoomController::GetNewObjectRoomController(data, true);
    ASSERT_TRUE(ghost);
    Load();
    EXPECT_TRUE(Shown(*ghost, 2));
    ghost->ApplyInvalidMaterial();
    EXPECT_EQ(Shown(*ghost, 0), invalid);
    EXPECT_FALSE(Shown(*ghost, 2)) << "a sticker would hide the look";
    // Must bring back both the paint and the sticker that the invalid look had hidden.
    ghost->ApplyCurrentMaterial();
    EXPECT_NE(Shown(*ghost, 0), invalid);
    EXPECT_TRUE(Shown(*ghost, 2));
}

TEST_F(RoomObjects, FloorsAreShownInTheirOwnColoursOutsideOfRooms) {
    const ObjectRoomController& floor = *room->GetObjectsSameType(ObjectTypes::FLOOR)[0];
    const RoomObjectData& data = floor.roomObjectData();
    // Needs no further Load(): the same floor stands in the room with the same look, so its model
    // and materials are already there.
    const ObjectRoomController* preview =
        ObjectRoomController::GetNewObjectRoomController(data.objCat, data.materialInstance, false);
    ASSERT_TRUE(preview);
    EXPECT_EQ(Shown(*preview, 0)->GetFloat("_Glow"), 1);
    EXPECT_EQ(Shown(floor, 0)->GetFloat("_Glow"), 0) << "the room has a light of its own";
}

TEST_F(RoomObjects, LampsShineInPicturesToo) {
    const RoomObjectData& data = Place("Lamp_a", {8, 5, 2}).roomObjectData();
    // The preview is given a catalog row and a look but no switch state, and its lamp must be lit
    // all the same.
    const ObjectRoomController* preview =
        ObjectRoomController::GetNewObjectRoomController(data.objCat, data.materialInstance, false);
    ASSERT_TRUE(preview);
    EXPECT_EQ(Shown(*preview, 1)->GetFloat("_Boolean"), 1);
}

// --- What a tap changes ---

// Whether the lamp is on. The glow on the wall behind it must go on and off with it.
static int Glow(const ObjectRoomController& lamp) {
    const int isOn = Shown(lamp, 1)->GetInt("_Boolean");
    const engine::SceneObject* around = lamp.object().FindPath("glow");
    EXPECT_EQ(around && around->isActive(), isOn != 0);
    return isOn;
}

TEST_F(RoomObjects, SwitchLampsOneByOne) {
    ObjectRoomController& lamp = Place("Lamp_a", {8, 5, 2});
    RoomObjectData second = Piece("Lamp_a", {4, 5, 2});
    second.idInstance = "second";
    // The second lamp comes in switched off while the first keeps the state from its row, so a
    // state shared through the model or the material would show at once.
    second.extraProps[0].currentState = 0;
    ObjectRoomController& other = *room->AddObject(second);
    Load();
    EXPECT_EQ(Glow(lamp), 1);
    EXPECT_EQ(Glow(other), 0);
    const engine::Vec3 size = engine::BoundsBelow(lamp.object()).Size();
    ASSERT_TRUE(lamp.SelectObjectForExtraProp());
    EXPECT_EQ(Glow(lamp), 0);
    EXPECT_EQ(engine::BoundsBelow(lamp.object()).Size(), size) << "its light can't be touched";
    // Switches the lamp back on, because the next step is about a lit lamp. Painting part 1 gives
    // it another material, and the state has to be carried over to that one.
    lamp.SelectObjectForExtraProp();
    Send(OutputChangeColorObject({.idInstance = "Lamp_a", .layerId = 1, .colorId = 3}));
    EXPECT_EQ(Glow(lamp), 1) << "paint has put it out";
    EXPECT_EQ(Glow(other), 0);
    // A floor has nothing to switch, and the return value says so.
    EXPECT_FALSE(room->GetObjectsSameType(ObjectTypes::FLOOR)[0]->SelectObjectForExtraProp());
}

TEST_F(RoomObjects, GlowTowardsTheEyeHoweverTheyAreTurned) {
    SceneObject& eye = world.AddObject("eye");
    eye.AddComponent<Camera>();
    eye.SetPosition({20, 15, -10});
    const ObjectRoomController& lamp = Place("Lamp_a", {8, 5, 2});
    const SceneObject& glow = *lamp.object().FindPath("glow");
    // Noted before the turn, because the glow must stay where it is while the lamp turns around
    // it.
    const Vec3 place = glow.position();
    Send(OutputRotateObject(
        {.idInstance = "Lamp_a", .position = {8, 5, 2}, .flip = FlipTypes::G90}));
    // The glow is turned towards the camera as frames go by, so a few have to run after the
    // rotation.
    Load();
    EXPECT_NEAR(lamp.object().forward().x, 1, 1e-4);
    const Vec3 toEye = glm::normalize(eye.position() - glow.position());
    // Both are unit vectors, so a distance near 0 means that the glow's up axis points at the eye.
    EXPECT_NEAR(glm::distance(glow.up(), toEye), 0, 1e-3);
    EXPECT_NEAR(glm::distance(glow.position(), place), 0, 1e-3);
}

TEST_F(RoomObjects, GlowAllAlongAStringOfLights) {
    SceneObject& eye = world.AddObject("eye");
    eye.AddComponent<Camera>();
    eye.SetPosition({20, 15, -10});
    const ObjectRoomController& lights = Place("Lights_a", {8, 2, 6});
    const SceneObject& glow = *lights.object().FindPath("glow");
    EXPECT_GT(glow.localScale().x, 1.5f * glow.localScale().z);
    const Vec3 string = lights.object().forward(); // pieces run along z
    // Takes away the part of the string that points at the eye and leaves its direction as seen
    // from there. With a string of (0, 0, 1) and an up of (0, 0.6, 0.8) the dot product is 0.8 and
    // (0, -0.48, 0.36) remains, which has length 0.6 and so must be normalized.
    const Vec3 seen = string - glow.up() * glm::dot(string, glow.up());
    // The glow may lie along the string in either direction, hence the absolute value.
    EXPECT_NEAR(std::abs(glm::dot(glow.right(), glm::normalize(seen))), 1, 1e-3);
}

TEST_F(RoomObjects, HaveASoftShadeUnlessTheyCarryOthers) {
    EXPECT_TRUE(Place("Trophy_a", {8, 5, 2}).GetComponent<GroundShade>());
    EXPECT_FALSE(Place("Small_Table_g", {10, 5, 2}).GetComponent<GroundShade>());
}

TEST_F(RoomObjects, OpenGatesThatCanBeWalkedThrough) {
    ObjectRoomController& gate = Place("Gate_a", {8, 5, 2});
    const auto stateOfAnimator = [&] { return gate.GetComponent<Animator>()->stateName(); };
    EXPECT_EQ(stateOfAnimator(), "state_0");
    EXPECT_EQ(matrix->TypeAt(9, 5, 2), TileTypes::OBJECT);
    gate.SelectObjectForExtraProp();
    // A tap plays the change as an animation. A gate that is loaded in this state goes to
    // "state_1" instead, as StandAsTheyWereLeft expects.
    EXPECT_EQ(stateOfAnimator(), "state_1_anim");
    EXPECT_EQ(matrix->TypeAt(9, 5, 2), TileTypes::DOOR_DOWN);
    EXPECT_THAT(changes, ElementsAre("Gate_a CHANGE_TILES"));
    room->RemoveObject("Gate_a");
    // The gate covers x = 8 to 10. The middle cell has become a door by now, and removal must
    // clear it like the two beside it.
    for (const int x : {8, 9, 10}) {
        EXPECT_EQ(matrix->TypeAt(x, 5, 2), TileTypes::EMPTY);
    }
}

// Whoever comes later finds things as they were left. A switch works even while the object is
// loading.
TEST_F(RoomObjects, StandAsTheyWereLeft) {
    RoomObjectData data = Piece("Gate_a", {8, 5, 2});
    data.extraProps[0].currentState = 1;
    ObjectRoomController& open = *room->AddObject(data);
    data = Piece("Gate_a", {4, 8, 2});
    data.idInstance = "second";
    ObjectRoomController& switched = *room->AddObject(data);
    Deliver(IncomingChangeExtraPropObject({"second", "chg_state_on_tap", 1}));
    // State 7 must be ignored: the gate is still expected in state 1 after loading.
    Deliver(IncomingChangeExtraPropObject({"second", "chg_state_on_tap", 7}));
    Load();
    for (const ObjectRoomController* gate : {&open, &switched}) {
        EXPECT_EQ(gate->GetComponent<Animator>()->stateName(), "state_1");
        const Tile& place = gate->roomObjectData().position;
        EXPECT_EQ(matrix->TypeAt(place.gridx + 1, place.gridy, 2), TileTypes::DOOR_DOWN);
    }
}

TEST_F(RoomObjects, AskOnceUntilTheServerHasAnswered) {
    struct Impatient : Trackable, ISendTramaCallback {
        void SendTramaCallback(const Qelm_AbstractTrama&) override {
            ++requests;
            // Taps again while the first request is still being sent. Without a guard each tap
            // would send a request that leads to the next tap, without end.
            lamp->SelectObjectForExtraProp();
        }
        ObjectRoomController* lamp;
        int requests = 0;
    } player;
    // The lamp has to be set before the subscription, as the callback uses it without a check.
    player.lamp = &Place("Lamp_a", {8, 5, 2});
    Qelm_Multiuser::Instance().SuscribeSendTrama(&player, OutputChangeExtraPropObject::Id);
    player.lamp->SelectObjectForExtraProp();
    EXPECT_EQ(player.requests, 1);
    EXPECT_EQ(Glow(*player.lamp), 0);
}

// --- Seats ---

TEST_F(RoomObjects, AreSatOnFromTheFront) {
    // The single cell from which the chair is entered, for each of its four turns: one further
    // along y, one back along x, one back along y, one further along x. The order has to match
    // that of SetNextFlip.
    const Tile before[] = {{8, 6, 2}, {7, 5, 2}, {8, 4, 2}, {9, 5, 2}};
    ObjectRoomController& chair = Place("Chair_j", {8, 5, 2});
    ASSERT_TRUE(chair.IsSittableObject());
    for (const Tile& entry : before) {
        EXPECT_THAT(chair.GetPossiblesPositionsForSeat(), ElementsAre(entry));
        chair.SetNextFlip();
    }
}
