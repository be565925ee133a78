/*
 * Steps a world by hand to check when coroutines resume and what ends them. Host supplies routines
 * that write to its log or count in guarded, and the tests compare these between steps. Starting a
 * routine runs it to its first wait at once, so the first entry or count is there before the world
 * is stepped.
 */
#include "engine/core/SceneObject.h"
#include "engine/core/Scheduler.h"
#include "engine/core/World.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;

namespace {

struct Host : Component {
    std::vector<std::string> log;
    bool ready = false;
    int guarded = 0;

    Routine Steps() {
        log.push_back("at once");
        co_await NextFrame();
        log.push_back("next frame");
        co_await Seconds(0.25f);
        log.push_back("later");
        co_await Until([this] { return ready; });
        log.push_back("ready");
    }
    Routine Nested() {
        const RoutineHandle inner = StartRoutine(Steps());
        co_await Finished(inner);
        log.push_back("after the other");
    }
    Routine Last() {
        co_await EndOfFrame();
        log.push_back("drawn");
    }
    Routine WaitFor(Ref<SceneObject> other) {
        // The lambda may hold other by reference across frames because a coroutine keeps its
        // parameters in its own frame.
        co_await Until([&] { return !other->isActive(); });
    }
    Routine Endless() {
        while (true) {
            ++guarded;
            co_await NextFrame();
        }
    }
};

class Routines : public testing::Test {
protected:
    World world;
    // Initializers run in the order of declaration, so world must stay above object, and object
    // above host.
    SceneObject& object = world.AddObject("host");
    Host& host = object.AddComponent<Host>();
};

} // namespace

TEST_F(Routines, RunAtOnceAndWaitForWhatTheyName) {
    host.StartRoutine(host.Steps());
    EXPECT_THAT(host.log, ElementsAre("at once"));
    world.Step(0.1f);
    EXPECT_THAT(host.log, ElementsAre("at once", "next frame"));
    // The quarter second counts from the step that logged "next frame": 0.2 is still short of it,
    // 0.3 is past it.
    world.Step(0.2f);
    EXPECT_EQ(host.log.size(), 2u);
    world.Step(0.1f);
    EXPECT_EQ(host.log.back(), "later");
    host.ready = true;
    world.Step(0.1f);
    EXPECT_EQ(host.log.back(), "ready");
}

// Routines may begin in the middle of a frame, for example by a tap.
TEST_F(Routines, BegunInsideAFrameWaitForWholeFramesAndSeconds) {
    bool begun = false;
    const auto begin = [&] {
        if (!std::exchange(begun, true)) host.StartRoutine(host.Steps());
    };
    world.FrameBegan += {&host, begin};
    world.Step(0.1f);
    // The frame in which the routine began does not count as its next one, so NextFrame still
    // waits here.
    EXPECT_THAT(host.log, ElementsAre("at once"));
    world.Step(0.1f);
    EXPECT_EQ(host.log.back(), "next frame");
    for (int i = 0; i < 2; ++i) {
        world.Step(0.1f);
        EXPECT_EQ(host.log.back(), "next frame");
    }
    world.Step(0.1f);
    EXPECT_EQ(host.log.back(), "later");
}

TEST_F(Routines, WaitForOthersAndForTheEndOfTheFrame) {
    host.ready = true;
    host.StartRoutine(host.Nested());
    for (int i = 0; i < 6; ++i) {
        world.Step(0.1f);
    }
    EXPECT_EQ(host.log.back(), "after the other");

    host.log.clear();
    world.Drawing += {&host, [this] { host.log.push_back("drawing"); }};
    host.StartRoutine(host.Last());
    world.Step(0.1f);
    EXPECT_THAT(host.log, ElementsAre("drawing", "drawn"));
}

TEST_F(Routines, EndWithTheirHostWhenSwitchedOffAndByHandle) {
    const RoutineHandle handle = host.StartRoutine(host.Endless());
    world.Step(0.1f);
    // One count comes from the start itself and one from the step.
    EXPECT_EQ(host.guarded, 2);
    host.StopRoutine(handle);
    world.Step(0.1f);
    EXPECT_EQ(host.guarded, 2);

    host.StartRoutine(host.Endless());
    object.SetActive(false);
    object.SetActive(true);
    world.Step(0.1f);
    // The third count was made by StartRoutine before the switch; a routine that resumed with its
    // host would have made it 4.
    EXPECT_EQ(host.guarded, 3) << "switching off ends it for good";

    host.StartRoutine(host.Endless());
    object.DestroyNow();
    world.Step(0.1f); // the sanitizer would report a routine that still runs
}

TEST_F(Routines, EndWithALineWhenWhatTheyWaitForFails) {
    const LogCapture log;
    const RoutineHandle failing = host.StartRoutine(host.WaitFor(&object.AddChild("gone")));
    // The child is active when the routine starts, so the wait holds; once it is destroyed,
    // checking the condition through the Ref fails inside the step.
    object.child(0)->DestroyNow();
    host.StartRoutine(host.Endless());
    world.Step(0.1f);
    EXPECT_FALSE(world.scheduler().IsRunning(failing));
    EXPECT_EQ(host.guarded, 2) << "the others go on";
    EXPECT_TRUE(log.Has("a routine ended with an error"));
}

static Routine Count(int* count) {
    co_await Seconds(1);
    ++*count;
}

TEST_F(Routines, OfTheProcessOutliveTheScene) {
    int count = 0;
    world.StartRoutine(Count(&count));
    // The routine was started on the world, not on a component, so losing the object does not end
    // it.
    object.DestroyNow();
    world.Step(1);
    EXPECT_EQ(count, 1);
}
