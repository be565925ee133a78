/*
 * Checks helpers for time, text, colours and number ranges against fixed results, and builds a
 * small world where a clock, a key press or scene objects are needed. In the back-button test,
 * screens subscribe to a manager, which asks them in turn when the back key is fed to the input.
 * Each screen that is asked adds its name to a shared list, which the test compares and empties
 * after each press.
 */
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

// Gives milliseconds. The 24LL makes the whole sum 64 bits wide, so long spans do not overflow an
// int: 3 days 5:03:09 are 277389 seconds, hence 277389000. Negative parts work too.
constexpr std::int64_t Span(int days, int hours, int minutes, int seconds = 0) {
    return (((days * 24LL + hours) * 60 + minutes) * 60 + seconds) * 1000;
}

std::vector<std::string> asked;

struct Screen : engine::Component, IAndroidBackButton {
    bool OnAndroidBackButtonPressed() override {
        asked.push_back(object().name());
        if (closes) closes->object().DestroyNow();
        return takes;
    }
    bool takes = false;
    engine::Ref<Screen> closes;
};

} // namespace

TEST(TimeUtils, Formats) {
    EXPECT_EQ(Qelm_TimeUtils::GetFormattedTimeWithDay(Span(3, 5, 3, 9)), "3d 05:03:09");
    EXPECT_EQ(Qelm_TimeUtils::GetFormattedTimeWithDay(Span(1, 5, 0)), "1d 05:00:00");
    EXPECT_EQ(Qelm_TimeUtils::GetFormattedTimeWithDay(Span(0, 0, 0, 59)), "00:00:59");
    EXPECT_EQ(Qelm_TimeUtils::GetFormattedTimeHourMin(Span(1, 2, 5)), "26h 5m");
    EXPECT_EQ(Qelm_TimeUtils::CalculateTimeEnd(2024, 2, 29, 12, 0, 1), 1709208001000);
}

TEST(TimeUtils, RemainingTimeEndsAtZero) {
    engine::World world;
    world.SetUtcNow(1000);
    // The span starts at 999000 ms and lasts 5000, so it ends at 1004000. At 1000 s on the clock
    // 4000 are left; ten seconds later the difference would be -6000, and 0 is expected.
    EXPECT_EQ(Qelm_TimeUtils::GetRemainingTime(999'000, 5000), 4000);
    world.Step(10);
    EXPECT_EQ(Qelm_TimeUtils::GetRemainingTime(999'000, 5000), 0);
}

TEST(Utils, RemainingTimeInItsLargestUnit) {
    const std::array<std::string, 4> formats{"{0} hour", "{0} hours", "{0} minute", "{0} minutes"};
    // Whole days are dropped, not turned into hours: 2 days 3 hours read as 3 hours, and exactly
    // one day as nothing. Less than a minute gives an empty text too.
    for (auto [span, text] : {std::pair{Span(0, 1, 30), "1 hour"},
                              {Span(0, 0, 45), "45 minutes"},
                              {Span(2, 3, 0), "3 hours"},
                              {Span(0, 0, 0, 30), ""},
                              {Span(1, 0, 0), ""},
                              {Span(0, 0, -1), ""}}) {
        EXPECT_EQ(Qelm_Utils::InsertRemainingTimeString(formats, span), text);
    }
}

TEST(Utils, Texts) {
    EXPECT_EQ(Qelm_Utils::CleanStringFromSpecialCharacters("[Zoë]_7 名前!\xff"), "Zoë7名前");
    EXPECT_EQ(Qelm_Utils::GetNumberWithZero(7), "07");
    EXPECT_EQ(Qelm_Utils::GetNumberWithZero(12), "12");
    EXPECT_EQ(Qelm_Format("{1} {0}{2} {", {"a", "b"}), "b a{2} {");
}

TEST(Utils, Colours) {
    // Eight digits are accepted, but the last two do not count: alpha is 1 here although 40 is
    // given.
    for (const char* orange : {"FF8000", "ff800040"}) {
        EXPECT_EQ(Qelm_Utils::HexToColor(orange), (engine::Color{1, 128 / 255.0f, 0, 1}));
    }
    for (const char* wrong : {"#FF8000", "FF80", "GG8000", "-F8000", ""}) {
        EXPECT_FALSE(Qelm_Utils::HexToColor(wrong)) << wrong;
    }
}

TEST(Utils, Ranges) {
    EXPECT_FLOAT_EQ(Qelm_Utils::Qelm_GetPercentageFrom2Ranges(0, 10, 100, 200, 5), 150);
    EXPECT_FLOAT_EQ(Qelm_Utils::GetPercentageFromRange(0, 10, 12), 1);
    EXPECT_FLOAT_EQ(Qelm_Utils::GetPercentageFromRange(3, 3, 3), 0);
}

TEST(BackButton, IsOfferedInOrderUntilSomebodyTakesIt) {
    using Manager = Qelm_AndroidBackButtonManager;
    engine::World world;
    auto add = [&](const char* name, Manager::PRIORITY_LAYER layer) -> Screen& {
        auto& screen = world.AddObject(name).AddComponent<Screen>();
        Manager::Instance().Suscribe(&screen, layer);
        // The second subscription must change nothing: each name is expected only once per press.
        Manager::Instance().Suscribe(&screen, layer);
        return screen;
    };
    const auto press = [&] {
        world.System<engine::Input>().FeedKey(engine::Key::Back);
        world.Step(0.1f);
        world.Step(0.1f);
        return std::exchange(asked, {});
    };
    Screen& hub = add("hub", Manager::LAYER_2);
    Screen& bag = add("bag", Manager::LAYER_0);
    Screen& bank = add("bank", Manager::LAYER_0);
    EXPECT_THAT(press(), ElementsAre("bag", "bank", "hub"));

    // Bag destroys bank while the manager is still going through its screens, so bank, the next in
    // line, must be passed over.
    bag.closes = &bank;
    hub.takes = true;
    EXPECT_THAT(press(), ElementsAre("bag", "hub")) << "a closed screen is not asked any more";
    Manager::Instance().Unsuscribe(&bag, Manager::LAYER_0);
    EXPECT_THAT(press(), ElementsAre("hub"));
}

TEST(SceneObjectUtils, ABoxAroundWhatIsDrawn) {
    engine::World world;
    engine::SceneObject& object = world.AddObject("object");
    object.SetPosition({1, 2, 3});
    object.SetLocalEuler({0, 90, 0});
    object.AddChild("zCollider");
    auto& part = object.AddChild("part");
    part.SetLocalPosition({2, 0, 0});
    const auto mesh = std::make_shared<engine::Mesh>(engine::BoxMesh({0, 0, 0}, {1, 1, 1}));
    part.AddComponent<engine::MeshRenderer>().SetMesh(mesh);

    // The part covers 2 to 3 on the object's own x axis and the box also takes in the origin, so
    // it runs from 0 to 3: size 3, centre 1.5. The object's turn must not distort it.
    const auto& collider = Qelm_SceneObjectUtils::AddBoxCollider(object);
    EXPECT_EQ(collider.size(), engine::Vec3(3, 1, 1));
    EXPECT_EQ(collider.center(), engine::Vec3(1.5f, 0.5f, 0.5f));
    EXPECT_NEAR(object.localEuler().y, 90, 0.01f);
    EXPECT_FALSE(object.child(0)->isActive());
}
