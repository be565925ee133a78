/*
 * Checks the visual signs that go with editing and walking: dust where an object lands, an outline
 * on the selection, a blend between two floor textures and a mark where a walk ends. The tests
 * trigger an event through the fixture and then read components of the scene. Effects that take
 * time are caught half-way by stepping the world between the expectations.
 */
#include "rooms/edit/Fixture.h"

#include "engine/render/Outline.h"
#include "engine/render/ParticleSystem.h"
#include "rooms/objects/WallConstants.h"
#include "rooms/walk/AbstractWalkManager.h"

TEST_F(EditingTest, RaisesDustAroundWhatIsPutDown) {
    const auto puffs = [&] {
        return input().object().GetComponentsBelow<engine::ParticleSystem>().size();
    };
    Put("Table_a", {8, 8, 2});
    Put("Wall_clock_a", {10, 2, 6});
    struct Case {
        const char* id;
        Tile place;
        FlipTypes flip;
        int state;
        std::size_t puffs;
    };
    // The cases run in order on the same two objects, with no Step between them. The counts are
    // totals, not additions: 10 for the table, then 6 for the clock, then 0 for the turned clock,
    // so earlier dust must no longer be counted.
    for (const Case& each : {Case{"Table_a", {8, 7, 2}, FlipTypes::G0, 2, 0},
                             Case{"Table_a", {8, 7, 2}, FlipTypes::G0, 0, 10},
                             Case{"Wall_clock_a", {11, 2, 6}, FlipTypes::G0, 0, 6},
                             Case{"Wall_clock_a", {11, 2, 6}, FlipTypes::G180, 0, 0}}) {
        Deliver(IncomingMoveObject::Failed(each.state, {each.id, each.place, each.flip}));
        EXPECT_EQ(puffs(), each.puffs) << each.id << int(each.flip) << each.state;
    }
}

TEST_F(EditingTest, OutlinesOnlyTheSelectedObject) {
    const auto isOutlined = [](const ObjectRoomController& object) {
        const auto* outline = object.GetComponent<engine::Outline>();
        return outline && outline->enabled();
    };
    ObjectRoomController &table = Put("Table_a", {8, 8, 2}),
                         &clock = Put("Wall_clock_a", {10, 2, 6});
    Tap(On(table));
    EXPECT_TRUE(isOutlined(table));
    Tap(On(clock));
    EXPECT_TRUE(isOutlined(clock) && !isOutlined(table));
    selection().CleanObjectSelected();
    EXPECT_FALSE(isOutlined(clock));
}

TEST_F(EditingTest, LetsTheOldFloorGiveWayToTheNewOne) {
    auto& floor = *room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::FLOOR)[0];
    const auto& layer = *floor.object().FindPath(WallConstants::FLOOR_LAYER);
    const auto paint = [&](int texture) {
        room().objectsRoomManager()->ChangeTextureToObjectPart(floor.roomObjectData().idInstance, 0,
                                                               texture);
        Step(0.3f);
        return layer.isActive();
    };
    const int before = floor.roomObjectData().materialInstance[0].txtId;
    // Painting the texture that the floor already has must not start a blend.
    EXPECT_FALSE(paint(before));
    EXPECT_TRUE(paint(22));
    // Read while the layer is active and used again after the second paint, so both blend values
    // come from the same material.
    const auto& material = *layer.GetComponent<engine::MeshRenderer>()->material();
    EXPECT_EQ(material.GetVector("_Tilling2").x, 4);
    EXPECT_GT(material.GetFloat("_Blend"), 0.3f);
    EXPECT_TRUE(paint(before)); // painted back before the change has ended
    EXPECT_LT(material.GetFloat("_Blend"), 0.6f);
    Step(0.5f);
    EXPECT_FALSE(layer.isActive());
}

TEST_F(EditingTest, MarksWhereTheAvatarWalksTo) {
    const engine::SceneObject& mark = *world.Find("_clickObject");
    // The second walk starts while the first mark is still showing, so the mark has to move to the
    // new end.
    for (const Vec3& end : {Vec3(4, 0.6f, 6), Vec3(3, 0.6f, 5)}) {
        room().walkManager()->OnAvatarStartWalking.Invoke(Vec3(1, 0.6f, 3), end);
        Step(0.3f);
        EXPECT_TRUE(mark.isActive());
        EXPECT_EQ(mark.position(), end + Vec3(0, 0.02f, 0));
    }
    Step(1.5f);
    EXPECT_FALSE(mark.isActive());
}
