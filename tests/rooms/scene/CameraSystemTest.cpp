/*
 * Feeds fingers, wheel and keys to a room and checks how its camera moves, zooms and tells taps
 * from drags. Input is handled in the next world.Step, so Finger runs a frame for each event, and
 * tests that want two events in one frame feed the first of them directly. A tap on the room is
 * counted through OnClickToWalk. The view glides on after a movement, so many tests let time pass
 * before they measure or tap again.
 */
#include "rooms/scene/Fixture.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/VirtualCamera.h"
#include "engine/ui/RectTransform.h"

using namespace engine;
using Phase = Touch::Phase;

class CameraSystemTest : public RoomSceneTest {
protected:
    CameraSystemTest() {
        Enter(0);
        camera().OnClickToWalk += {&camera(), [this](const CameraSystem::Hits&, bool) { ++taps; }};
    }
    CameraSystem& camera() { return *room().GetCameraSystem(); }
    Input& input() { return world.System<Input>(); }
    // The distance between the camera and what it follows, so a smaller value is a closer view.
    float zoom() {
        return glm::length(
            world.Find("virtualCamera")->GetComponent<VirtualCamera>()->followOffset);
    }

    void Finger(int id, Phase phase, Vec2 place) {
        input().FeedTouch(id, phase, place);
        world.Step(Frame);
    }
    // Moves the finger in ten steps, as a hand does, and leaves it down.
    void Swipe(Vec2 from, Vec2 to) {
        Finger(0, Phase::Began, from);
        for (int i = 1; i <= 10; ++i) {
            Finger(0, Phase::Moved, glm::mix(from, to, i / 10.0f));
        }
    }

    int taps = 0;
};

TEST_F(CameraSystemTest, TellsTapsFromDrags) {
    const auto hold = camera().canSelectUser.Hold(); // or taps select the avatar that walks there
    struct Case {
        const char* what;
        Vec2 moved;
        int taps;
    };
    // The limit is held from both sides: 20 pixels still make a tap, 21 make a drag.
    for (const Case& each : {Case{"a tap", {0, 0}, 1}, Case{"a shaking finger", {20, 0}, 1},
                             Case{"a drag", {0, 21}, 0}}) {
        SCOPED_TRACE(each.what);
        Step(3); // until the view is at rest
        taps = 0;
        Finger(0, Phase::Began, {640, 300});
        Finger(0, Phase::Moved, Vec2(640, 300) + each.moved);
        Finger(0, Phase::Ended, Vec2(640, 300) + each.moved);
        EXPECT_EQ(taps, each.taps);
    }
    taps = 0;
    Finger(0, Phase::Began, {640, 300});
    Finger(0, Phase::Cancelled, {640, 300});
    EXPECT_EQ(taps, 0) << "the device took the finger away";

    // A tap on a view that still glides stops it, and no more.
    taps = 0;
    camera().object().SetPosition({10, 0, 10});
    Finger(0, Phase::Began, {640, 300});
    Finger(0, Phase::Ended, {640, 300});
    EXPECT_EQ(taps, 0);
    // The target had been put at x = 10. A value below 9 shows that the tap drew it back instead
    // of letting the view glide on to it.
    EXPECT_LT(camera().object().position().x, 9);

    const auto still = camera().canMoveCamera.Hold(); // as in guided scenes, which wait for a tap
    Finger(0, Phase::Began, {640, 300});
    Finger(0, Phase::Ended, {640, 300});
    EXPECT_EQ(taps, 1);
}

// What was under the finger stays there, on any device and at any distance.
TEST_F(CameraSystemTest, HoldsTheFloorUnderTheFinger) {
    for (const auto& [distance, lens] :
         {std::pair(20.0f, 8.0f), {37.0f, 8.0f}, {50.0f, 8.0f}, {65.0f, 5.0f}}) {
        SCOPED_TRACE(distance);
        camera().SetZoomRange(15, 80);
        camera().SetFieldOfView(lens);
        camera().SetCameraZoomMoveForward(distance);
        camera().SetDirectPosition({5, 0.6f, 5});
        Step(1);
        const Vec2 from(640, 300), to(700, 360);
        const Ray ray = camera().GetActiveCamera()->ScreenRay(from);
        // Finds where the ray meets the height 0.6, at which the camera's target lies. From a
        // height of 20.6 with a direction of -0.5 in y this is (0.6 - 20.6) / -0.5 = 40 units
        // along the ray.
        const Vec3 floor = ray.At((0.6f - ray.origin.y) / ray.direction.y);
        Swipe(from, to);
        Step(1);
        const Vec2 now = Vec2(camera().GetActiveCamera()->WorldToScreen(floor));
        EXPECT_LT(glm::distance(now, to), 12) << now.x << " " << now.y;
        // The finger is lifted only after measuring, because lifting it could throw the view
        // onwards.
        Finger(0, Phase::Ended, to);
    }
}

// If narrow screens showed less of the room, the player would stand at the screen's edge, below the
// buttons.
TEST_F(CameraSystemTest, ShowsAsMuchOfTheRoomsWidthOnNarrowScreens) {
    const auto& lens = *world.Find("virtualCamera")->GetComponent<VirtualCamera>();
    // Half the width seen at distance 1. With 8 degrees on 1600 by 720 it is 0.0699 * 2.22 =
    // 0.155, and 1280 by 720 needs about 10 degrees to show as much. The lens is read after
    // SetSize without a step, so the field of view must follow at once.
    const auto width = [&](Vec2 screen) {
        world.System<Screen>().SetSize(screen);
        return std::tan(glm::radians(lens.fieldOfView / 2)) * screen.x / screen.y;
    };
    const float usual = width({1600, 720});
    EXPECT_NEAR(width({1280, 720}), usual, 1e-4f);
    EXPECT_NEAR(width({960, 720}), usual, 1e-4f);
    EXPECT_GT(width({2000, 720}), usual);
}

TEST_F(CameraSystemTest, ThrowsWithinTheLimits) {
    Swipe({900, 600}, {400, 100});
    Finger(0, Phase::Ended, {350, 50});
    for (const Vec2 way : {Vec2(-1, 0), {1, 0}, {0, 1}, {0, -1}}) {
        for (int i = 0; i < 10; ++i) {
            Swipe(Vec2(640, 360) - way * 300.0f, Vec2(640, 360) + way * 300.0f);
            // Lifted 40 pixels beyond the last movement, so the finger is still on its way and the
            // view is thrown. Ten throws in one direction would carry it far outside without a
            // limit.
            Finger(0, Phase::Ended, Vec2(640, 360) + way * 340.0f);
        }
        Step(1);
        const auto seen = CameraSystem::GetRaycastHit({640, 360});
        EXPECT_FALSE(seen.empty()) << "the room is out of sight " << way.x << " " << way.y;
    }
}

// As long as the view moves, however little, each frame draws the whole picture anew.
TEST_F(CameraSystemTest, RestsSoonAfterAThrow) {
    Swipe({640, 360}, {540, 400});
    Finger(0, Phase::Ended, {530, 404});
    Step(2);
    const Vec3 place = camera().GetActiveCamera()->object().position();
    world.Step(Frame);
    // Compared exactly, since a glide that merely gets slower and slower would still count as
    // moving.
    EXPECT_EQ(camera().GetActiveCamera()->object().position(), place);
}

TEST_F(CameraSystemTest, ZoomsByFingersAndWheel) {
    const float before = zoom();
    Finger(0, Phase::Began, {600, 360});
    Finger(1, Phase::Began, {700, 360});
    for (int i = 1; i <= 5; ++i) {
        // Fed without a step, so that both fingers move within the same frame.
        input().FeedTouch(0, Phase::Moved, {600.0f - 10 * i, 360});
        Finger(1, Phase::Moved, {700.0f + 10 * i, 360});
    }
    Step(1);
    // The fingers go from 100 to 200 pixels apart, which brings the view 10 units closer.
    EXPECT_NEAR(zoom(), before - 10, 0.1f);
    // When one finger is lifted the view doesn't jump, and lifting the other one is no tap.
    const Vec3 place = camera().object().position();
    Finger(0, Phase::Ended, {550, 360});
    Finger(1, Phase::Stationary, {750, 360});
    EXPECT_LT(glm::distance(camera().object().position(), place), 0.01f);
    Finger(1, Phase::Ended, {750, 360});
    EXPECT_EQ(taps, 0);

    input().FeedWheel(-1);
    Step(1);
    // One notch back adds 1 to the distance: 10 closer by the pinch, 1 away by the wheel, 9 in
    // all.
    EXPECT_NEAR(zoom(), before - 9, 0.1f);
    input().FeedWheel(-1000);
    Step(2);
    EXPECT_NEAR(zoom(), room().roomData().maxZoom, 0.1f);
}

TEST_F(CameraSystemTest, BeginsAPinchWhereTheFingersAre) {
    const float before = zoom();
    input().FeedTouch(0, Phase::Began, {400, 360});
    Finger(1, Phase::Began, {900, 360});
    Step(1);
    // The fingers land 500 pixels apart. Counted as spreading from nothing, that would be 50 units
    // at the rate of the pinch above.
    EXPECT_NEAR(zoom(), before, 0.1f);
}

TEST_F(CameraSystemTest, LeavesTheRoomToTheOtherHandWhileAThumbIsOnAButton) {
    const Vec2 button = world.Find("iconBag")->GetComponent<RectTransform>()->ScreenRect().Center();
    Finger(5, Phase::Began, button);
    const Vec3 place = camera().object().position();
    const float before = zoom();
    // The thumb is still down. If it counted for the camera, this finger would be the second of a
    // pinch and the zoom would change.
    Swipe({640, 300}, {740, 300});
    Finger(0, Phase::Ended, {740, 300});
    EXPECT_NE(camera().object().position(), place);
    EXPECT_EQ(zoom(), before);
    // Waits until the view is at rest, as a tap on a gliding view only stops it.
    Step(3);
    Finger(0, Phase::Began, {640, 300});
    Finger(0, Phase::Ended, {640, 300});
    EXPECT_EQ(taps, 1);
}

// The second finger is there before the first one has gone.
TEST_F(CameraSystemTest, HearsTwoQuickTaps) {
    const auto hold = camera().canSelectUser.Hold();
    Finger(0, Phase::Began, {400, 300});
    // Fed without a step, so the first finger's end and the second one's beginning fall into the
    // same frame.
    input().FeedTouch(0, Phase::Ended, {400, 300});
    Finger(1, Phase::Began, {800, 300});
    Finger(1, Phase::Ended, {800, 300});
    EXPECT_EQ(taps, 2);
}

// In a slow frame a whole flick passes without a single movement being reported.
TEST_F(CameraSystemTest, ThrowsTheViewByAFlickWithinAFrame) {
    const Vec3 place = camera().object().position();
    Finger(0, Phase::Began, {640, 300});
    Finger(0, Phase::Ended, {740, 300});
    EXPECT_EQ(taps, 0);
    EXPECT_GT(glm::distance(camera().object().position(), place), 1);
}

TEST_F(CameraSystemTest, LeavesTheArrowKeysToWhoTypes) {
    const auto moves = [&] {
        const Vec3 before = camera().object().position();
        input().FeedKey(Key::Left);
        world.Step(Frame);
        return camera().object().position() != before;
    };
    // Shows first that the key does move the view, or the check during typing would prove nothing.
    EXPECT_TRUE(moves());
    input().SetTextPlace(Rect());
    EXPECT_FALSE(moves());
}

TEST_F(CameraSystemTest, ReachesWhatItIsShownWhileTheAvatarStillWalks) {
    SceneObject& walker = world.AddObject("walker");
    int arrived = 0;
    camera().SetObjectToFollow(walker, true);
    camera().SetLookAtPosition({5, 0.6f, 8}, Vec3(0), {&camera(), [&] { ++arrived; }});
    // The end of the walk must neither cancel the glide to the place shown nor keep its callback
    // from being called.
    camera().InterruptWalk(); // as when he has arrived
    Step(3);
    EXPECT_EQ(arrived, 1);
    EXPECT_LT(glm::distance(camera().object().position(), Vec3(5, 0.6f, 8)), 0.2f);
}

TEST_F(CameraSystemTest, GlidesAndFollows) {
    int arrived = 0;
    camera().SetLookAtPosition({5, 0.6f, 8}, Vec3(0), {&camera(), [&] { ++arrived; }});
    Swipe({640, 300}, {740, 300}); // changes nothing
    Finger(0, Phase::Ended, {740, 300});
    // The swipe took twelve frames, and the glide must still be under way after them.
    EXPECT_EQ(arrived, 0);
    Step(3);
    EXPECT_EQ(arrived, 1);
    EXPECT_LT(glm::distance(camera().object().position(), Vec3(5, 0.6f, 8)), 0.2f);

    SceneObject& walker = world.AddObject("walker");
    camera().SetObjectToFollow(walker, false);
    for (int i = 0; i < 30; ++i) {
        walker.SetPosition({i * 0.1f, 0, 3});
        world.Step(Frame);
    }
    // Following is exact and has no lag: after the last frame both are at x = 2.9.
    EXPECT_EQ(camera().object().position(), walker.position());
    walker.DestroyNow();
    // Runs a frame with the followed object gone; the camera must let go of it and still be usable
    // afterwards.
    world.Step(Frame);
    camera().SetCloserCameraOn(camera().object());
    Step(3);
    EXPECT_LT(glm::distance(camera().GetActiveCamera()->object().position(),
                            camera().object().position()),
              17);
}
