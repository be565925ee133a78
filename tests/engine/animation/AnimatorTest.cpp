/*
 * Drives an Animator through a small controller written as text, and checks the parser's
 * complaints about faulty ones. The fixture builds a cupboard with a door and a lamp; tests set
 * triggers or numbers, step the world by chosen times and compare where the parts are. Clips are
 * relative to the place a part had of its own, and a part that the present clip doesn't move goes
 * back there. The last test loads the controllers that the assets know.
 */
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::HasSubstr;

namespace {

// The state named first is the one it starts in. Opening leads to open when its clip ends, and
// open holds the end of the same clip. The clip lasts one second, as its last key is at 1, and
// runs evenly, so expected values can be read straight from the time.
constexpr const char* Cupboard = R"(
<controller>
    <state name="closed" trigger="close" fade="0"/>
    <state name="opening" clip="open" trigger="open" next="open" fade="0"/>
    <state name="open" clip="open" from="end" trigger="stand open"/>
    <state name="rattling" clip="rattle" loop="true" trigger="rattle, shake" restart="false" fade="0.5"/>
    <float name="wind"/>
    <transition from="*" to="rattling" float="wind" above="5"/>
    <transition from="rattling" to="closed" float="wind" below="-1"/>
    <clip name="open" ease="Linear">
        <move object="Door" rotation="0: 0 0 0, 1: 0 90 0" position="0: 0, 1: 0 0 1"/>
        <move object="Lamp" material="_BaseColor" value="0: #000000, 1: #ffffff"/>
    </clip>
    <clip name="rattle" length="0.4"><move object="Door" scale="2"/></clip>
</controller>)";

class AnimatorTest : public testing::Test {
protected:
    void SetUp() override {
        // This comes before the controller, so that (1, 0, 0) is the door's own place from which
        // the clips count.
        door.SetLocalPosition({1, 0, 0});
        lamp.AddComponent<MeshRenderer>().SetMaterial(shared);
        animator.SetController(
            std::make_shared<AnimatorController>(ParseController(Cupboard, "Cupboard")));
    }

    // The world is declared first because the references below are made from it, in this order.
    World world;
    SceneObject& cupboard = world.AddObject("Cupboard");
    SceneObject& door = cupboard.AddChild("Body").AddChild("Door");
    SceneObject& lamp = cupboard.AddChild("Lamp");
    std::shared_ptr<Material> shared = std::make_shared<Material>();
    Animator& animator = cupboard.AddComponent<Animator>();
};

// Allows for the rounding of rotations and blends, which an exact comparison would not.
void ExpectNear(const Vec3& a, const Vec3& b) {
    EXPECT_LT(glm::distance(a, b), 1e-3f) << a.x << " " << a.y << " " << a.z;
}

} // namespace

TEST_F(AnimatorTest, ClipsMovePartsFromTheirOwnPlaceAndStatesFollowEachOther) {
    world.Step(1);
    ExpectNear(door.localPosition(), {1, 0, 0});
    animator.SetTrigger("open");
    EXPECT_EQ(animator.clipName(), "open");
    // Half of the second: the door is at 0 + 0.5 along z and turned by 45 of 90 degrees, and the
    // lamp is halfway from black to white.
    world.Step(0.5f);
    ExpectNear(door.localPosition(), {1, 0, 0.5f});
    ExpectNear(door.localEuler(), {0, 45, 0});
    EXPECT_NEAR(lamp.GetComponent<MeshRenderer>()->material()->GetColor("_BaseColor").r, 0.5f,
                0.01f);
    EXPECT_NE(lamp.GetComponent<MeshRenderer>()->material(), shared); // the lamp has its own copy
    // 0.5 + 0.75 is past the end of the clip, so the next state has taken over.
    world.Step(0.75f);
    EXPECT_EQ(animator.stateName(), "open");
    world.Step(5);
    ExpectNear(door.localPosition(), {1, 0, 1});
    // The fade is 0, so the door is back at once, without a step. The state closed has no clip,
    // hence the empty name.
    animator.SetTrigger("close");
    ExpectNear(door.localPosition(), {1, 0, 0});
    EXPECT_EQ(animator.clipName(), "");
}

TEST_F(AnimatorTest, AnyTriggerInterruptsAndBlendsFromWhatIsSeen) {
    animator.SetTrigger("open");
    world.Step(0.5f);
    animator.SetTrigger("shake");
    world.Step(0.25f); // half of the blend
    // Rattling moves only the scale, so the position blends back to the door's own place: z goes
    // from 0.5 to 0.25 halfway, while the scale goes from 1 to 1.5.
    ExpectNear(door.localPosition(), {1, 0, 0.25f});
    ExpectNear(door.localScale(), Vec3(1.5f));
    animator.SetTrigger("rattle"); // the same state: it goes on and doesn't restart
    // 0.25 + 0.25 completes the fade of 0.5. Had the trigger started the state anew, the scale
    // would not have reached 2 yet.
    world.Step(0.25f);
    ExpectNear(door.localScale(), Vec3(2));
    animator.SetTrigger("no such trigger");
    EXPECT_EQ(animator.stateName(), "rattling");
    // Play names a state, not a trigger, and open begins at the end of its clip.
    EXPECT_TRUE(animator.Play("open"));
    ExpectNear(door.localPosition(), {1, 0, 1});
    EXPECT_FALSE(animator.Play("ajar"));
    // The second argument is where to begin, here a quarter of the way through the clip.
    EXPECT_TRUE(animator.Play("opening", 0.25f));
    ExpectNear(door.localPosition(), {1, 0, 0.25f});
}

TEST_F(AnimatorTest, NumbersChangeStatesByThemselves) {
    // The limit itself doesn't count: 5 is not above 5, while 6 is.
    animator.SetFloat("wind", 5);
    world.Step(0.1f);
    EXPECT_EQ(animator.stateName(), "closed");
    animator.SetFloat("wind", 6);
    world.Step(0.1f);
    EXPECT_EQ(animator.stateName(), "rattling");
    animator.SetFloat("wind", -2);
    world.Step(0.1f);
    EXPECT_EQ(animator.stateName(), "closed");
    // A number stays as it was set, also after it has changed the state.
    EXPECT_EQ(animator.GetFloat("wind"), -2);
}

TEST_F(AnimatorTest, RebindingTakesExchangedPartsAndLeavesOthersToThemselves) {
    animator.Play("open");
    door.DestroyNow();
    // A step while the door is gone must do no harm.
    world.Step(0.1f);
    // The new door hangs directly below the cupboard and not below Body, and is still found by its
    // name.
    SceneObject& glass = cupboard.AddChild("Door");
    glass.SetLocalPosition({3, 0, 0});
    animator.Rebind();
    // Rebinding shows the present state at once, from the new part's own place: 3 along x, plus 1
    // along z from the end of the clip.
    ExpectNear(glass.localPosition(), {3, 0, 1});
    animator.SetTrigger("close");
    world.Step(0.1f);
    glass.SetLocalPosition({7, 0, 0}); // nothing plays on it: it stays where code puts it
    world.Step(0.1f);
    ExpectNear(glass.localPosition(), {7, 0, 0});
}

TEST(AnimatorController, MistakesNameTheirLine) {
    struct Case {
        const char* xml;
        const char* complaint;
    };
    // The complaints have to be precise enough to find the mistake: a line number, a misspelt
    // attribute, a name that nothing defines, or two keys at the same time.
    for (const Case& test : {
             Case{"", "line 1:"},
             {"<controller>\n<state", "line 2:"},
             {"<scene/>", "expected <controller>"},
             {"<controller/>", "there is no state"},
             {"<controller>\n<state name='a' clip='b'/></controller>",
              "line 2: there is no clip \"b\""},
             {"<controller><state name='a' nxt='a'/></controller>", "<state> has no nxt"},
             {"<controller><state name='a' next='b'/></controller>", "no state \"b\""},
             {"<controller><state name='a'/><state name='a'/></controller>", "second state"},
             {"<controller><clip name='a'><move object='b' rotation='1: 0, 1: "
              "9'/></clip></controller>",
              "cannot take rotation"},
             {"<controller><clip name='a'><move object='b' rotation='9 x 9'/></clip></controller>",
              "cannot take rotation"},
             {"<controller><clip name='a'><move object='b'/></clip></controller>", "moves nothing"},
             {"<controller><state name='a'/><transition from='a' to='a' float='f' "
              "above='1'/></controller>",
              "no float \"f\""},
         }) {
        try {
            ParseController(test.xml, "key");
            // Reached only if the parser accepted the faulty text.
            ADD_FAILURE() << test.xml;
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), HasSubstr(test.complaint)) << test.xml;
        }
    }
}

TEST(AnimatorController, EveryFileInContentCanBeRead) {
    World world;
    LogCapture log;
    auto& assets = world.System<Assets>();
    for (const std::string& key : assets.Keys<AnimatorController>()) {
        // The log is read only when the check fails, so it may be empty otherwise.
        EXPECT_TRUE(assets.Get<AnimatorController>(key)) << log.lines.back();
    }
}
