/*
 * Checks that redrawing just the changed part of the screen gives the same picture as drawing it
 * whole. Two players hold the same scene and go through the same happenings and time steps. One
 * keeps its target from frame to frame, while the other has its target cleared before drawing, and
 * their pixels must be equal. The happenings run in order on one lasting scene, so what an entry
 * does depends on those before it.
 */
#include "engine/render/Changes.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Outline.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "support/Graphics.h"

#include <gtest/gtest.h>

#include <functional>

using namespace engine;

namespace {

// The names are what In looks up for the happenings, so they must change together. The figure, the
// leaves and the studio start switched off. The model stands at y = 50, away from the ground, for
// the studio camera, whose picture shows in the card's preview.
constexpr const char* kPlace = R"(<object name="place">
    <object name="camera" position="18.36 15 -18.36" rotation="30 -45 0"><Camera fieldOfView="12"/></object>
    <object name="ground" scale="6"><MeshRenderer mesh="quad" materials="Mat_Pattern_2"/></object>
    <object name="chest" position="-1 0.5 0"><MeshRenderer mesh="box" materials="Mat_plain"/></object>
    <object name="glass" position="0.6 0.5 -1"><MeshRenderer mesh="box" materials="Mat_plain"/></object>
    <object name="bird" position="0 1.6 0" scale="0.3"><MeshRenderer mesh="box" materials="Mat_plain" castsShadow="false"/></object>
    <object name="figure" position="1.5 0 1" active="false">
        <ModelInstance model="Avatar_skeleton"/><Animator controller="Avatar_body_Controller"/>
        <object name="body"><ModelInstance model="Female_Body" skeleton="figure"/></object>
        <object name="head"><ModelInstance model="Female_Head_A" skeleton="figure"/></object></object>
    <object name="leaves" position="1.5 1.2 -1.5" rotation="-90 0 0" active="false">
        <ParticleSystem picture="Effect_Leaf" playOnAwake="true" burst="4" rate="9" spread="60"
            speed="0.5 1" gravity="0 -3 0" size="0.15 0.25" spin="90 360" lifetime="0.2 0.4"/></object>
    <object name="model" position="0 50 0"><MeshRenderer mesh="box"/></object>
    <object name="studio" position="0 50 -4" active="false"><Camera subject="model" fieldOfView="30" clear="Color"/></object>
    <object name="canvas"><Canvas/>
        <object name="card"><RectTransform anchor="bottomLeft" position="60 40" size="400 300"/>
            <OpacityGroup/><Shape style="panel"/>
            <object name="text"><RectTransform anchor="top" size="300 60"/><Label text="Hello"/></object>
            <object name="preview"><RectTransform anchor="bottom" size="160 160"/><CameraPicture camera="studio"/></object></object>
        <object name="badge"><RectTransform anchor="bottomLeft" position="380 260" size="160 120"/>
            <Shape style="button"/></object></object>
    </object>)";

// Something that changes in the scene above. The frame's number makes each time different.
using Happening = std::function<void(World&, int frame)>;

SceneObject& In(World& world, const char* name) {
    // Both lookups are dereferenced unchecked, so a name has to exist below "place", switched on
    // or not.
    return *world.Find("place")->FindBelow(name);
}
Happening Switch(const char* name) {
    // This toggles, so an entry that stands alone in the list, such as the figure's, switches on
    // in the first round and off in the second. The bird and the card have two entries and are
    // back on after a round.
    return [name](World& world, int) { In(world, name).SetActive(!In(world, name).activeSelf()); };
}
Happening Paint(const char* name, Color color) {
    return [=](World& world, int) {
        In(world, name).GetComponent<MeshRenderer>()->Own()->SetColor("_BaseColor", color);
    };
}
Happening Move(const char* name, Vec3 by) {
    // Moves add up over the rounds: the bird's two entries together shift it by 0.23 in x and -1
    // in y each time through.
    return [=](World& world, int) { In(world, name).SetPosition(In(world, name).position() + by); };
}

const std::vector<std::pair<const char*, Happening>> kHappenings{
    {"nothing", [](World&, int) {}},
    {"a bird is painted", Paint("bird", {0.1f, 0.1f, 0.3f, 1})},
    {"a bird flies", Move("bird", {0.43f, 0, 0.1f})},
    {"a chest is pushed", Move("chest", {0, 0, -0.5f})},
    {"a chest is painted", Paint("chest", {0.9f, 0.3f, 0.2f, 1})},
    {"a box turns to glass", Paint("glass", {0.4f, 0.7f, 1, 0.5f})},
    {"a bird flies behind the glass", Move("bird", {-0.2f, -1, -0.4f})},
    {"something is selected",
     [](World& world, int) { In(world, "chest").AddComponent<Outline>().width = 8; }},
    {"a bird goes", Switch("bird")},
    {"somebody comes", Switch("figure")},
    {"leaves fall", Switch("leaves")},
    {"a card is covered", [](World& world, int) { In(world, "badge").SetSiblingIndex(0); }},
    {"a card fades",
     [](World& world, int frame) {
         In(world, "card").GetComponent<OpacityGroup>()->SetOpacity(frame % 2 ? 0.5f : 0.8f);
     }},
    {"a card slides",
     [](World& world, int frame) {
         // In the first round 13 entries of three frames come before this one, so frame is 39 and
         // x becomes 60 + 9 · 39 = 411.
         In(world, "card").GetComponent<RectTransform>()->SetAnchoredPosition({60 + 9 * frame, 40});
     }},
    {"a text changes",
     [](World& world, int frame) {
         In(world, "text").GetComponent<Label>()->SetPlainText(std::to_string(frame * 77));
     }},
    {"a preview comes", Switch("studio")},
    {"only the preview turns",
     [](World& world, int frame) {
         // The studio is on in the first round, as the entry before has just switched it on, so
         // the turn shows through the preview. In the second round that entry has switched it off.
         In(world, "model").SetLocalEuler({0, frame * 20.0f, 0});
     }},
    {"a card goes", Switch("card")},
    {"a bird comes", Switch("bird")},
    {"the figure waves",
     [](World& world, int) { In(world, "figure").GetComponent<Animator>()->Play("Hello_1"); }},
    {"the view turns", Move("camera", {0.1f, 0, 0})},
    {"a card comes", Switch("card")},
};

struct Player {
    Player() {
        world.System<Screen>().SetSize({target.width(), target.height()});
        // The listener holds this, so a Player must stay where it was built. It records the size
        // of the part being drawn, and part keeps its old value if a Draw does not raise the
        // event.
        world.System<Screen>().DrawScene +=
            {&world.System<Screen>(), [this](RenderTarget& drawn) { part = drawn.part().Size(); }};
        InstantiateText(world, kPlace);
    }
    Image Draw() {
        world.System<Screen>().Draw(target);
        return target.Read();
    }
    // The target lasts as long as the player, so a partial drawing goes on top of the picture from
    // the frame before.
    RenderTarget target{640, 360};
    World world;
    Vec2 part{0}; // the size of what was drawn last
};

} // namespace

TEST(Changes, AreAllThatHasToBeDrawn) {
    // Comes before the players, because their render targets are created with them.
    TestDevice();
    Player player, other;
    int small = 0, frames = 0;
    for (int round = 0; round < 2; ++round) {
        for (const auto& [name, happen] : kHappenings) {
            for (int i = 0; i < 3; ++i, ++frames) {
                for (Player* each : {&player, &other}) {
                    // The change is made in the first of three frames; the other two show whether
                    // the picture stays right while animations and particles run on. Both worlds
                    // get the same frame number and step, or their pictures could differ for other
                    // reasons.
                    if (i == 0) happen(each->world, frames);
                    each->world.Step(1 / 30.0f);
                }
                other.target.Clear(0, 0, 0, 1); // forces a complete drawing, to compare with
                const Image seen = player.Draw(), whole = other.Draw();
                ASSERT_TRUE(seen.pixels == whole.pixels) << name << ", " << i;
                // Guards the comparison itself: if the cleared target were not drawn in full,
                // equal pictures would prove little.
                ASSERT_EQ(other.part, Vec2(640, 360));
                // Counts frames in which less than half the screen, 115200 of 230400 pixels, was
                // drawn. Without this a renderer that drew everything anew would pass as well.
                small += player.part.x * player.part.y < 640 * 360 / 2;
            }
        }
    }
    EXPECT_GT(small, frames / 2) << "most frames change little";
}
