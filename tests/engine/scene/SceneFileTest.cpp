/*
 * Creates objects from scene text and checks that attributes reach the fields, references find
 * their objects and mistakes are reported with their place. Lamp and Switch are small components
 * made for this: their Fields methods name the members that the text can set, and Switch refers to
 * Lamp. Reading binds the references before OnCreated runs, and Clone has to bind them anew within
 * the copy.
 */
#include "engine/scene/SceneFile.h"
#include "engine/core/Fields.h"
#include "engine/core/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::HasSubstr;

NAMED_ENUM(Flavour, VANILLA, LEMON);

namespace {

// Has one field of each kind that is read from an attribute: number, colour, named value and list.
// A field without an attribute keeps the default given here.
struct Lamp : Component {
    float brightness = 1;
    Color color;
    Flavour flavour = Flavour::VANILLA;
    std::vector<int> steps;

    void Fields(FieldList& f) override {
        f("brightness", brightness)("color", color)("flavour", flavour)("steps", steps);
    }
};
ENGINE_COMPONENT(Lamp);

// References are found by object name: the attribute's value if there is one, otherwise the
// field's own name. _lamp must be found, _cover may be missing, and _spot gathers every object of
// its name, even none.
struct Switch : Component {
    Ref<Lamp> _lamp;
    Ref<SceneObject> _cover;
    std::vector<Ref<Lamp>> _spot;

    bool boundWhenCreated = false;

    void Fields(FieldList& f) override {
        f("_lamp", _lamp)("_spot", _spot).Optional("_cover", _cover);
    }
    // Notes whether the reference was already set. In the scenes below the Switch stands before
    // its lamp, so binding has to wait until the objects after it exist.
    void OnCreated() override { boundWhenCreated = _lamp; }
};
ENGINE_COMPONENT(Switch);

} // namespace

TEST(SceneFile, BindsFieldsAndReferences) {
    World world;
    SceneObject& room = InstantiateText(world, R"(
        <object name="room" position="1 2 3">
            <Switch _cover="shade"/>
            <object name="shade" active="false"/>
            <object name="_lamp"><Lamp brightness="0.5" color="#ff000080" flavour="LEMON" steps="3, 4"/></object>
            <object name="_spot"><Lamp/></object>
            <object name="_spot"><Lamp/></object>
        </object>)");
    const Switch& bound = *room.GetComponent<Switch>();
    EXPECT_TRUE(bound.boundWhenCreated);
    EXPECT_EQ(bound._cover, room.FindPath("shade"));
    EXPECT_EQ(bound._spot.size(), 2u);
    EXPECT_EQ(bound._lamp->brightness, 0.5f);
    EXPECT_EQ(bound._lamp->flavour, Flavour::LEMON);
    // The last two digits are the opacity: hexadecimal 80 is 128 of 255.
    EXPECT_EQ(bound._lamp->color, (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(bound._lamp->steps, (std::vector{3, 4}));
    EXPECT_EQ(room.localPosition().z, 3);
    EXPECT_FALSE(room.FindPath("shade")->isActive());
}

TEST(SceneFile, MistakesNameTheirPlaceAndLeaveNothingBehind) {
    struct Case {
        const char* xml;
        const char* complaint;
    };
    // "text" stands where a file would have its name, followed by the line counted from 1. Each
    // case gets a world of its own, so that what one leaves behind cannot show up in another.
    for (const Case& test : {
             Case{"<object>\n<Lantern/></object>", "text:2: no component <Lantern>"},
             {"<object><Lamp/>\n\n<Lamp glow='1'/></object>",
              "text:3: <Lamp> has no field \"glow\""},
             {"<object><Lamp brightness='much'/></object>", "cannot take brightness=\"much\""},
             {"<object><Lamp flavour='MINT'/></object>", "cannot take flavour"},
             {"<object><Switch/></object>", "no object named \"_lamp\""},
             {"<object><Switch _lamp='x'/><object name='x'/></object>", "no such component"},
             {"<object colour='red'/>", "<object> has no colour"},
             {"<object><include file='panels/none.xml'/></object>", "cannot be read"},
             {"<object><Lamp brightness='$b'/></object>", "no parameter \"b\""},
             {"<object>\n<!-- \xe4 --></object>", "text:2: save the file as UTF-8"},
             {"<object>", "text:1:"},
             {"", "text:1:"},
             {"<scene/>", "expected <object>"},
         }) {
        World world;
        try {
            InstantiateText(world, test.xml);
            ADD_FAILURE() << test.xml;
        } catch (const SceneError& error) {
            EXPECT_THAT(error.what(), HasSubstr(test.complaint));
        }
        // Holds also where the mistake comes up late, such as a reference that finds nothing once
        // the objects have been read.
        EXPECT_TRUE(world.roots().empty()) << test.xml;
    }
}

TEST(SceneFile, CopiesReferToTheirOwnParts) {
    World world;
    SceneObject& card = InstantiateText(world, R"(
        <object name="card" active="false">
            <Switch/> <object name="_lamp"><Lamp brightness="7"/></object>
        </object>)");
    SceneObject& copy = Clone(card, nullptr);
    const Lamp* lamp = copy.GetComponent<Switch>()->_lamp;
    EXPECT_EQ(lamp, copy.FindPath("_lamp")->GetComponent<Lamp>());
    EXPECT_EQ(lamp->brightness, 7);
    // The card is inactive, yet its copy is active: Clone does not take over that state for the
    // object it copies.
    EXPECT_TRUE(copy.isActive());
    EXPECT_TRUE(copy.GetComponent<Switch>()->boundWhenCreated);
}
