/*
 * Runs a camera brain over two virtual cameras and checks where it puts the real one. The fixture
 * builds the scene and steps the world once, so each test begins with the camera already at
 * "room". Tests then change priorities or targets and step again, since the brain acts on them
 * during a step.
 */
#include "engine/render/CameraBrain.h"

#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneFile.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class VirtualCameraTest : public testing::Test {
protected:
    VirtualCameraTest() {
        InstantiateText(world, R"(<object>
            <object name="main"><Camera/><CameraBrain blendSeconds="2"/></object>
            <object name="room" position="0 0 -10"><VirtualCamera fieldOfView="8"/></object>
            <object name="close" position="10 0 0"><VirtualCamera priority="1" fieldOfView="20"/></object>
            <object name="figure" position="1 0 5"/></object>)");
        // The world owns these components; the pointers hold as long as their objects stay in it.
        brain = world.Find("main")->GetComponent<CameraBrain>();
        room = world.Find("room")->GetComponent<VirtualCamera>();
        close = world.Find("close")->GetComponent<VirtualCamera>();
        world.Step(0.1f);
    }
    // Runs from 0 at "room" to 10 at "close", so a tenth of it is the share of the blend that is
    // done.
    float x() const { return brain->object().position().x; }

    World world;
    CameraBrain* brain;
    VirtualCamera *room, *close;
};

} // namespace

TEST_F(VirtualCameraTest, TheHighestPriorityIsBlendedIn) {
    EXPECT_EQ(brain->object().position(), Vec3(0, 0, -10)) << "the first at once";
    // The entry for this pair of names goes before the brain's blendSeconds of 2.
    brain->customBlends = {{"room", "close", 1, Ease::Linear}, {"close", "room", 0, Ease::Linear}};
    close->priority = 1000;
    world.Step(0.1f);
    world.Step(0.15f);
    // 0.25 s of a linear blend of 1 s: x = 0.25 * 10 = 2.5, and the field of view is 8 + 0.25 *
    // (20 - 8) = 11.
    EXPECT_NEAR(x(), 2.5f, 1e-4f);
    EXPECT_NEAR(brain->outputCamera()->fieldOfView, 11, 1e-4f);
    world.Step(1);
    EXPECT_EQ(x(), 10);

    // Below the priority that "room" has by default, so "room" takes over again.
    close->priority = 1;
    world.Step(0.1f);
    EXPECT_EQ(x(), 0) << "a blend of no length";
    EXPECT_EQ(brain->activeVirtualCamera(), room);
}

TEST_F(VirtualCameraTest, FollowsAndLooks) {
    SceneObject* figure = world.Find("figure");
    room->follow = room->lookAt = figure;
    room->followOffset = {6, 5, -6};
    figure->SetPosition(Vec3(3, 0, 2));
    world.Step(0.1f);
    // The figure's place plus the offset: (3, 0, 2) + (6, 5, -6). It is reached in one step, as no
    // other virtual camera takes over.
    EXPECT_EQ(brain->object().position(), Vec3(9, 5, -4));
    const Vec3 seen = brain->outputCamera()->WorldToScreen(figure->position());
    // The middle of a screen of 1280 by 720, which is the size when no test sets another.
    EXPECT_NEAR(seen.x, 640, 0.1f);
    EXPECT_NEAR(seen.y, 360, 0.1f);
}
