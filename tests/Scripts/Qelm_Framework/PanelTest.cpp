/*
 * Checks what panels report when they open, close or fade, and how UI_SystemManager decides which
 * of them stay open. TestPanel notes its own hooks in a static list and Listener adds the notices
 * sent to subscribers, so a test sees the order of both. The fixture builds three panels with
 * hidden containers from scene text and subscribes the listener to the opening and closing of
 * each. TakeHappened empties the list, so every check starts from a blank one.
 */
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Groups.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using enum UI_ElementType;

static std::vector<std::string> happened;

static auto TakeHappened() {
    return std::exchange(happened, {});
}

struct TestPanel : Qelm_UI_AbstractElement {
    // Lets the scene text set type and forceClose. The base call comes first so that the fields of
    // the base element are still listed.
    void Fields(engine::FieldList& f) override {
        Qelm_UI_AbstractElement::Fields(f);
        f("type", type)("forceClose", forceClose);
    }
    UI_ElementType elementType() const override { return type; }
    bool ForceClose() const override { return forceClose; }
    void OnOpen() override { happened.push_back("OnOpen " + engine::EnumName(type)); }
    void OnClose() override { happened.push_back("OnClose " + engine::EnumName(type)); }
    void OnOpenEnd() override { happened.push_back("OnOpenEnd"); }

    // Visibility is that of the container below the panel, not of the panel's own object.
    bool isVisible() const { return container->isActive(); }
    // Usable on bag only, since the containers of the other panels have no OpacityGroup.
    float opacity() const { return container->GetComponent<engine::OpacityGroup>()->opacity(); }

    UI_ElementType type = NONE;
    bool forceClose = false;
};
ENGINE_COMPONENT(TestPanel);

namespace {

struct Listener : engine::Component {
    void Opened(Qelm_UI_AbstractElement& panel) {
        happened.push_back("opened " + engine::EnumName(panel.elementType()));
    }
    void Closed(Qelm_UI_AbstractElement& panel) {
        happened.push_back("closed " + engine::EnumName(panel.elementType()));
    }
};

class Panels : public testing::Test {
protected:
    void SetUp() override {
        // The list is static, so entries from an earlier test have to go first.
        happened.clear();
        engine::InstantiateText(world, R"(<object>
            <UI_SystemManager/>
            <object name="bag"><TestPanel type="BAG"/>
                <object name="container" active="false"><OpacityGroup/></object></object>
            <object name="catalog"><TestPanel type="CATALOG" forceClose="true"/>
                <object name="container" active="false"/></object>
            <object name="message"><TestPanel type="MSG_PANEL"/>
                <object name="container" active="false"/></object>
            </object>)");
        for (UI_ElementType type : {BAG, CATALOG, MSG_PANEL}) {
            TestPanel::SuscribeOpenUIElement({&listener, &Listener::Opened}, type);
            TestPanel::SuscribeCloseUIElement({&listener, &Listener::Closed}, type);
        }
    }
    TestPanel& Find(const char* name) { return *world.Find(name)->GetComponent<TestPanel>(); }

    engine::World world;
    Listener& listener = world.AddObject("listener").AddComponent<Listener>();
};

} // namespace

TEST_F(Panels, TellThoseWhoSubscribedToTheirId) {
    TestPanel& bag = Find("bag");
    bag.Open();
    EXPECT_TRUE(bag.isVisible());
    bag.Close();
    EXPECT_FALSE(bag.isVisible());
    // On opening, the panel's own hook runs before the subscribers; on closing, it runs after
    // them.
    EXPECT_THAT(TakeHappened(),
                ElementsAre("OnOpen BAG", "opened BAG", "closed BAG", "OnClose BAG"));

    // SetUp has already made this subscription, so the listener is now called twice. One removal
    // takes out both entries, hence the false on the second try.
    TestPanel::SuscribeOpenUIElement({&listener, &Listener::Opened}, BAG);
    bag.Open();
    EXPECT_THAT(TakeHappened(), ElementsAre("OnOpen BAG", "opened BAG", "opened BAG"));
    EXPECT_TRUE(TestPanel::UnsuscribeOpenUIElement({&listener, &Listener::Opened}, BAG));
    EXPECT_FALSE(TestPanel::UnsuscribeOpenUIElement({&listener, &Listener::Opened}, BAG));

    LogCapture log;
    // Drops the subscriptions, which leaves only the panel's own hook to report the closing.
    TestPanel::CleanDeliveries();
    bag.Close();
    EXPECT_THAT(TakeHappened(), ElementsAre("OnClose BAG"));
}

TEST_F(Panels, FadeAndCanBeOpenedWhileTheyVanish) {
    TestPanel& bag = Find("bag");
    bag.OpenFade(1);
    EXPECT_EQ(bag.opacity(), 0);
    world.Step(0.5f);
    // The fade is not linear: after half of its time the opacity is 0.5 squared, that is 0.25.
    EXPECT_NEAR(bag.opacity(), 0.25f, 0.01f);
    world.Step(0.6f);
    bag.CloseFade(1);
    world.Step(0.5f);
    // Opening in the middle of the closing fade must cancel it, or the panel would vanish during
    // the next second. The cancelled fade leaves no trace in the list.
    bag.Open();
    world.Step(1);
    EXPECT_TRUE(bag.isOpen() && bag.isVisible());
    EXPECT_EQ(bag.opacity(), 1);
    EXPECT_THAT(TakeHappened(), ElementsAre("OnOpenEnd", "OnOpen BAG", "opened BAG"));

    bag.CloseFade(1);
    world.Step(0.1f);
    EXPECT_TRUE(bag.isVisible());
    world.Step(1);
    EXPECT_FALSE(bag.isVisible());
    // A closing fade that runs to its end calls OnClose but sends the subscribers nothing.
    EXPECT_THAT(TakeHappened(), ElementsAre("OnClose BAG"));
}

TEST_F(Panels, TheRegistryKeepsOneCurrent) {
    TestPanel &bag = Find("bag"), &catalog = Find("catalog");
    auto& registry = UI_SystemManager::Instance();
    // No panel in the scene has this id.
    EXPECT_EQ(registry.Open(TASK), nullptr);
    EXPECT_EQ(registry.Open(BAG), &bag);
    // The message panel is closed before the bag opens, even though it was never opened.
    EXPECT_THAT(TakeHappened(),
                ElementsAre("closed MSG_PANEL", "OnClose MSG_PANEL", "OnOpen BAG", "opened BAG"));
    registry.Open(CATALOG);
    EXPECT_TRUE(bag.isOpen()) << "it does not ask to be closed";
    registry.Close(BAG);
    EXPECT_TRUE(bag.isOpen()) << "only the current panel is closed by id";

    // Unlike bag, catalog has forceClose set, so it gives way when the next panel opens.
    registry.OpenWithParameters(BAG, 7);
    EXPECT_FALSE(catalog.isOpen());
    EXPECT_EQ(std::any_cast<int>(bag.objectParameters()), 7);

    registry.Open(MSG_PANEL);
    // Opening the message panel does not make it the current one.
    EXPECT_EQ(registry.GetCurrentElement(), &bag);
    // The bag is open, so Switch closes it and no panel is current; the next Switch opens it
    // again.
    registry.Switch(BAG);
    EXPECT_FALSE(bag.isOpen());
    EXPECT_EQ(registry.GetCurrentElement(), nullptr);
    registry.Switch(BAG);
    EXPECT_TRUE(registry.IsElementOpen(BAG));
    EXPECT_FALSE(registry.IsElementOpen(MSG_PANEL));
}

TEST_F(Panels, WhatEndsTheGameClosesEverythingElse) {
    auto& registry = UI_SystemManager::Instance();
    registry.Open(BAG);
    registry.Open(MSG_PANEL);
    Find("catalog").Open(); // not through the registry
    // Closes all panels but the one passed in, including catalog, which was opened without the
    // registry's help.
    registry.CloseAll(Find("bag"));
    EXPECT_TRUE(registry.IsElementOpen(BAG));
    EXPECT_FALSE(registry.IsElementOpen(MSG_PANEL));
    EXPECT_FALSE(registry.IsElementOpen(CATALOG));
}
