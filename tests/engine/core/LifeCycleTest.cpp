/*
 * Describes the life of objects and components through the order in which their hooks run. A
 * Witness adds a line to a shared list from every hook, and Heard hands the list over and empties
 * it, so each check sees only what happened since the last one. Creating, enabling and disabling
 * take effect inside the call that causes them, while starting, updating, Destroy, scene changes
 * and posted work wait for a step of the world.
 */
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>

using engine::Component;
using engine::Ref;
using engine::SceneObject;
using engine::World;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Kept outside the components, because it must still be readable after they are destroyed.
std::vector<std::string> heard;

std::vector<std::string> Heard() {
    return std::exchange(heard, {});
}

// Writes down every hook that runs.
struct Witness : Component {
    void Say(const char* hook) { heard.push_back(object().name() + " " + hook); }
    void OnCreated() override { Say("created"); }
    void OnEnabled() override { Say("enabled"); }
    void OnStarted() override { Say("started"); }
    void OnUpdate() override { Say("update"); }
    void OnLateUpdate() override { Say("late"); }
    void OnDisabled() override { Say("disabled"); }
    void OnDestroyed() override { Say("destroyed"); }
};

class LifeCycle : public testing::Test {
protected:
    // The list outlives the fixture, so lines left by an earlier test have to go.
    void SetUp() override { heard.clear(); }
    World world;
};

} // namespace

TEST_F(LifeCycle, HooksRunInOrder) {
    SceneObject& a = world.AddObject("a");
    a.AddComponent<Witness>();
    // Both hooks have run before the first step, inside AddComponent.
    EXPECT_THAT(Heard(), ElementsAre("a created", "a enabled"));
    world.Step(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("a started", "a update", "a late"));
    a.SetActive(false);
    world.Step(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("a disabled"));
    a.SetActive(true);
    world.Step(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("a enabled", "a update", "a late"));
    // Destroy only marks the object: it still gets the update and late update of this frame and
    // ends after them.
    a.Destroy();
    world.Step(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("a update", "a late", "a disabled", "a destroyed"));
}

TEST_F(LifeCycle, AnInactiveObjectIsCreatedWhenItFirstBecomesActive) {
    SceneObject& parent = world.AddObject("parent");
    parent.SetActive(false);
    SceneObject& child = parent.AddChild("child");
    child.AddComponent<Witness>();
    world.Step(0.1f);
    EXPECT_THAT(Heard(), IsEmpty());
    parent.SetActive(true);
    // No step is needed here: switching the parent on creates and enables the child within the
    // call.
    EXPECT_THAT(Heard(), ElementsAre("child created", "child enabled"));
}

TEST_F(LifeCycle, WhatIsSwitchedOffAndOnBeforeItStartsStillStartsOnce) {
    SceneObject& object = world.AddObject("object");
    object.AddComponent<Witness>();
    object.SetActive(false);
    object.SetActive(true);
    // Drops the lines of the switching, so that the check below is about the start alone.
    Heard();
    world.Step(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("object started", "object update", "object late"));
}

TEST_F(LifeCycle, ANeverActiveComponentIsNotToldOfItsEnd) {
    SceneObject& object = world.AddObject("object");
    object.SetActive(false);
    object.AddComponent<Witness>();
    // Its creation hook never ran, so the matching end hooks must stay silent as well.
    object.DestroyNow();
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(LifeCycle, AllAreCreatedBeforeAnyStartsAndOrderIsKept) {
    // Added in the reverse of the expected order, so the result can come only from the numbers -1,
    // 0 and 5. Each phase runs through all the objects before the next one begins.
    for (auto [name, order] : {std::pair("last", 5), {"second", 0}, {"first", -1}}) {
        world.AddObject(name).AddComponent<Witness>().SetOrder(order);
    }
    Heard();
    world.Step(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("first started", "second started", "last started",
                                     "first update", "second update", "last update", "first late",
                                     "second late", "last late"));
}

TEST_F(LifeCycle, DestroyTakesEffectAtTheEndOfTheFrame) {
    SceneObject& parent = world.AddObject("parent");
    Ref<SceneObject> child = &parent.AddChild("child");
    Ref<Witness> witness = &child->AddComponent<Witness>();
    child->Destroy();
    // Until the frame ends, the references hold and the child stays in its parent's list; after
    // it, they turn false by themselves.
    EXPECT_TRUE(child && witness);
    EXPECT_EQ(parent.children().size(), 1u);
    world.Step(0.1f);
    EXPECT_FALSE(child || witness);
    EXPECT_EQ(parent.children().size(), 0u);
}

// A function that destroys its own object still runs to its end.
struct Suicidal : Component {
    std::string last = "words";
    void OnUpdate() override {
        object().DestroyNow();
        // Reads a member after the object has been destroyed, so the component's memory has to
        // last until the hook returns.
        heard.push_back(last);
    }
};

TEST_F(LifeCycle, DestroyNowIsSafeFromInside) {
    Ref<SceneObject> object = &world.AddObject("object");
    object->AddComponent<Suicidal>();
    world.Step(0.1f);
    EXPECT_FALSE(object);
    EXPECT_THAT(Heard(), ElementsAre("words"));
}

TEST_F(LifeCycle, TheOldSceneIsGoneBeforeTheNewOneIsCreated) {
    world.SetSceneBuilder([](World& world, const std::string& name) {
        world.AddObject(name).AddComponent<Witness>();
    });
    world.LoadScene("one");
    EXPECT_EQ(world.Find("one"), nullptr) << "the change waits for the running code to return";
    world.Step(0);
    // Made while scene "one" is current, and yet it must outlive it, because KeepAcrossScenes
    // exempts it from the clearing.
    SceneObject& kept = world.AddObject("kept");
    world.KeepAcrossScenes(kept);
    Heard();

    world.LoadScene("two");
    world.Step(0);
    // The running scene finishes a whole frame before the change. Its objects are then gone before
    // the builder of "two" creates anything.
    EXPECT_THAT(Heard(), ElementsAre("one started", "one update", "one late", "one disabled",
                                     "one destroyed", "two created", "two enabled"));
    EXPECT_EQ(world.Find("kept"), &kept);
    EXPECT_EQ(world.Find("one"), nullptr);
}

TEST_F(LifeCycle, CompletionsArriveInALaterFrame) {
    int done = 0;
    world.Post([&] {
        ++done;
        // Posted from inside a completion, so it must wait for the following step and not run in
        // the same round: the count goes 1, then 2.
        world.Post([&] { ++done; });
    });
    EXPECT_EQ(done, 0);
    world.Step(0);
    EXPECT_EQ(done, 1);
    world.Step(0);
    EXPECT_EQ(done, 2);
}

TEST_F(LifeCycle, PlacesInTheWorldAreRightAtOnce) {
    SceneObject& parent = world.AddObject("parent");
    SceneObject& child = parent.AddChild("child");
    child.SetLocalPosition({0, 0, 1});
    parent.SetLocalEuler({0, 90, 0}); // turns Z to X
    parent.SetLocalPosition({10, 0, 0});
    EXPECT_NEAR(child.position().x, 11, 1e-5);
    EXPECT_NEAR(child.position().z, 0, 1e-5);

    // The turned child sits at 1 along X, and 10 from the parent makes 11. Keep::World rewrites
    // the local values so that this place and the turn survive the detaching.
    child.SetParent(nullptr, SceneObject::Keep::World);
    EXPECT_NEAR(child.position().x, 11, 1e-5);
    EXPECT_NEAR(child.forward().x, 1, 1e-5);
    // Without Keep the local values stay and the child moves: 11 along the parent's X, which the
    // turn points to negative Z, gives 10 and -11.
    child.SetParent(&parent);
    EXPECT_NEAR(child.position().x, 10, 1e-5) << "the local place is 11 along the parent's X";
    EXPECT_NEAR(child.position().z, -11, 1e-5);
}

TEST_F(LifeCycle, EulerAnglesApplyZThenXThenY) {
    const engine::Quat turn = engine::RotationFromEuler({90, 90, 0});
    const engine::Vec3 up =
        turn * engine::Vec3(0, 1, 0); // X turns up into forward, then Y turns that to the right
    EXPECT_NEAR(up.x, 1, 1e-5);
    // Three unequal angles, so that a wrong order in either direction would show in the round
    // trip.
    const engine::Vec3 angles(-19, 52, -22.7f);
    const engine::Vec3 back = engine::EulerFromRotation(engine::RotationFromEuler(angles));
    EXPECT_LT(glm::length(back - angles), 1e-3f);
}

TEST_F(LifeCycle, EveryChangeOfTheTreeIsSeenByItsVersion) {
    SceneObject& a = world.AddObject("a");
    SceneObject& b = world.AddObject("b");
    auto& witness = a.AddComponent<Witness>();
    // The changes build on one another and run in this order: a needs b as a sibling to change
    // places with, has to be off before it can be switched on, and is destroyed last.
    const std::vector<std::pair<const char*, std::function<void()>>> changes{
        {"a new child", [&] { a.AddChild("c"); }},
        {"order", [&] { a.SetSiblingIndex(1); }},
        {"parent", [&] { a.SetParent(&b); }},
        {"switched off", [&] { a.SetActive(false); }},
        {"switched on", [&] { a.SetActive(true); }},
        {"component off", [&] { witness.SetEnabled(false); }},
        {"component gone",
         [&] {
             witness.Destroy();
             // Destroy waits for the end of the frame, so without this step the tree would not
             // have changed yet.
             world.Step(0);
         }},
        {"object gone", [&] { a.DestroyNow(); }},
    };
    for (const auto& [name, change] : changes) {
        const auto before = world.treeVersion();
        change();
        EXPECT_NE(world.treeVersion(), before) << name;
    }
    const auto atRest = world.treeVersion();
    // Moving an object and running a frame are not changes of the tree, so the version has to stay
    // as it is.
    b.SetLocalPosition({1, 2, 3});
    world.Step(0.1f);
    EXPECT_EQ(world.treeVersion(), atRest);
}

TEST_F(LifeCycle, AChildThatGoesWhenItIsCreatedLeavesTheOthersTheirHooks) {
    struct Shy : Component {
        // Removes a child from the parent while the parent is still going through its children to
        // wake them; the sibling behind it must not be skipped.
        void OnCreated() override { object().DestroyNow(); }
    };
    SceneObject& parent = world.AddObject("parent");
    parent.SetActive(false);
    parent.AddChild("shy").AddComponent<Shy>();
    parent.AddChild("bold").AddComponent<Witness>();
    parent.SetActive(true);
    EXPECT_THAT(Heard(), ElementsAre("bold created", "bold enabled"));
}

TEST_F(LifeCycle, AnErrorInAHandlerCostsALineNotTheGame) {
    const LogCapture log;
    SceneObject& object = world.AddObject("a");
    object.AddComponent<Witness>();
    // Both handlers throw in every frame, so the late updates are reached only if each error is
    // caught where the handler is called.
    for (auto* moment : {&world.FrameBegan, &world.LayingOut}) {
        *moment += {&object, [] { throw std::runtime_error("no such card"); }};
    }
    // Loading "home" would otherwise destroy the witness, and there would be nothing left to
    // count.
    world.KeepAcrossScenes(object);
    world.SetSceneBuilder([](World&, const std::string&) {});
    world.SceneLoaded += {&object, [](auto&) { throw std::runtime_error("no such scene"); }};
    world.LoadScene("home");
    world.Step(0.1f);
    world.Step(0.1f);
    // One late update for each of the two steps shows that neither frame was cut short.
    EXPECT_THAT(Heard(), testing::Contains("a late").Times(2));
}
