/*
 * Plays the game from its launch, once with recorded input and once with random touches. Play runs
 * a drive file against the world until the file ends or fails, and the tests then look at the
 * screen, the furniture and the avatar that result. The random test uses no file: it enters the
 * home room now and then and feeds touches directly to the input system.
 */
#include "startup/Fixture.h"

#include "avatars/AvatarsManager.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/app/Drive.h"
#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/scene/CurrentRoom.h"
#include "support/TestFile.h"

class VisitHome : public StartUpTest {
protected:
    void Play(const std::string& file) {
        Launch();
        engine::Drive drive(world, TestFile("rooms/scene/" + file));
        // The drive acts first and the world then runs one frame, so each input is handled before
        // the next one comes.
        while (drive.Step()) {
            world.Step(Frame);
        }
        EXPECT_FALSE(drive.hasFailed());
    }
};

TEST_F(VisitHome, GoesFromLaunchIntoTheRoomAndBack) {
    Play("VisitHome.drive");
    EXPECT_TRUE(IsAt(ZaredoZadedScreenType::ZAREDO_ZADED));
}

TEST_F(VisitHome, FurnishesTheRoomAndSitsDown) {
    Play("FurnishHome.drive");
    const auto* chair = In<ObjectRoomController>("Chair_j");
    ASSERT_TRUE(chair);
    const RoomObjectData& data = chair->roomObjectData();
    // The drive has to have turned the chair and changed its material, since a new object starts
    // with G0 and the material of its catalog row.
    EXPECT_NE(data.flip, FlipTypes::G0);
    EXPECT_NE(data.materialInstance, data.objCat->materialInstance);
    const auto* me = CurrentRoom::Instance()->avatarsManager()->myAvatarController();
    EXPECT_EQ(me->state(), AbstractAvatarController::State::SEATED);
}

// Whatever a child's hands do, nothing may break.
TEST_F(VisitHome, StandsThousandsOfFingersAnywhere) {
    Launch();
    ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    // The fixed seed makes the same touches come in each run, so a failure can be repeated.
    engine::SeedRandom(7);
    auto& input = world.System<engine::Input>();
    const auto below = [](float limit) { return engine::RandomBetween(0, limit); };
    int rooms = 0;
    for (int i = 0; i < 3000; ++i) {
        // Touches may lead out of a room, so he is sent home again at every 500th round if he
        // stands at the hub. Round 0 does so at once.
        if (world.sceneName() == "ZaredoZaded" && i % 500 == 0) {
            router()->GoToRoomMyEnterHome();
            Step(4);
            rooms += CurrentRoom::Instance() != nullptr;
        }
        // About one touch in four is made by finger 1, the others by finger 0.
        const int finger = below(4) < 1;
        const engine::Vec2 place(below(1280), below(720));
        input.FeedTouch(finger, engine::Touch::Phase::Began, place);
        world.Step(Frame);
        // Gives none to three moves. With 3.5 the loop runs at 3.5, 2.5 and 1.5, and with 0.8 it
        // doesn't run.
        for (float moves = below(4); moves > 1; --moves) {
            input.FeedTouch(finger, engine::Touch::Phase::Moved, {below(1280), below(720)});
            world.Step(Frame);
        }
        // About one touch in eight is never lifted, so the same finger can begin again while it is
        // still down.
        if (below(8) > 1) input.FeedTouch(finger, engine::Touch::Phase::Ended, place);
        if (i % 70 == 0) input.FeedWheel(below(20) - 10);
        world.Step(Frame);
    }
    // Without this the test could pass by touching the hub alone.
    EXPECT_GT(rooms, 0);
}
