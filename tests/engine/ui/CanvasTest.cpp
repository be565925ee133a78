/*
 * Lays out small interfaces from text and compares the resulting places and sizes with numbers
 * worked out by hand. The tests set the screen where its size matters, change something and step
 * the world, since the layout is done during a step; then they read a RectTransform, the draw list
 * or the part that Interface says is visible. Canvas units become pixels by one scale for both
 * directions.
 */
#include "engine/ui/Canvas.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

#include <gtest/gtest.h>

using namespace engine;

// The same screen on a tablet, a television and a long phone with a notch at the left.
TEST(Canvas, FitsEveryScreen) {
    World world;
    SceneObject& object = InstantiateText(world, R"(
        <object><Canvas referenceSize="1280 720"/>
            <object><RectTransform anchor="stretch"/><Shape/></object>
            <object><RectTransform anchor="stretch"/><SafeArea/>
                <object><RectTransform anchor="bottomLeft" size="100 50"/><Shape/></object></object>
        </object>)");
    struct Case {
        Vec2 pixels;
        float notch;
        Vec2 units;
        Rect corner; // where the corner's shape should be, in pixels
    };
    // The scale is the smaller of width / 1280 and height / 720. For 1024 by 768 that is 0.8,
    // which gives 1280 by 960 units and a corner of 80 by 40 pixels. For 3200 by 1440 it is 2, so
    // the corner reaches from the notch at 160 to 160 + 2 * 100 = 360.
    for (const Case& test : {
             Case{{1280, 720}, 0, {1280, 720}, {{0, 0}, {100, 50}}},
             Case{{1024, 768}, 0, {1280, 960}, {{0, 0}, {80, 40}}},
             Case{{3200, 1440}, 160, {1600, 720}, {{160, 0}, {360, 100}}},
             Case{{640, 360}, 0, {1280, 720}, {{0, 0}, {50, 25}}},
         }) {
        world.System<Screen>().SetSize(test.pixels, {{test.notch, 0}, test.pixels});
        world.Step(0.1f);
        SCOPED_TRACE(test.pixels.x);
        EXPECT_EQ(object.GetComponent<Canvas>()->size(), test.units);
        auto& interface = world.System<Interface>();
        const Rect all = *interface.VisiblePart(*object.child(0));
        // Not inside a SafeArea, so this one also covers the strip beside the notch.
        EXPECT_EQ(all.min, Vec2(0));
        EXPECT_EQ(all.max, test.pixels);
        const Rect corner = *interface.VisiblePart(*object.child(1)->child(0));
        EXPECT_EQ(corner.min, test.corner.min);
        EXPECT_EQ(corner.max, test.corner.max);
    }
}

// A row looks the same again when one of its children has gone and come back.
TEST(Canvas, SharesARowAsBeforeWhenAChildComesBack) {
    World world;
    SceneObject& object = InstantiateText(world, R"(
        <object><Canvas referenceSize="1280 720"/>
            <object><RectTransform size="400 50"/><LinearLayout stretch="true"/>
                <object><RectTransform size="100 0"/><LayoutItem weight="1"/></object>
                <object><RectTransform/><LayoutItem weight="1"/></object></object>
        </object>)");
    world.System<Screen>().SetSize({1280, 720}, {Vec2(0), {1280, 720}});
    SceneObject& row = *object.child(0);
    const auto widths = [&] {
        world.Step(0.1f);
        return Vec2(row.child(0)->GetComponent<RectTransform>()->Width(),
                    row.child(1)->GetComponent<RectTransform>()->Width());
    };
    // The widths of 100 and 0 leave 300 of the 400, and equal weights give 150 to each. The
    // sharing has to start from the widths that were set, not from those of the last layout, or
    // the row would come back different.
    EXPECT_EQ(widths(), Vec2(250, 150));
    row.child(0)->SetActive(false);
    EXPECT_EQ(widths().y, 400);
    row.child(0)->SetActive(true);
    EXPECT_EQ(widths(), Vec2(250, 150));

    row.child(1)->GetComponent<RectTransform>()->SetWidth(200); // it grows from this width
    // Now 400 - 100 - 200 = 100 is left, 50 for each: 150 and 250.
    EXPECT_EQ(widths(), Vec2(150, 250));
}

TEST(Canvas, DrawsALabelAnewWhenOnlyItsTextHasChanged) {
    World world;
    SceneObject& object = InstantiateText(world, R"(
        <object><Canvas/><object><RectTransform/><Label text="9"/></object></object>)");
    // Each letter is one quad and nothing else is drawn here, so the number of quads is the number
    // of letters.
    const auto letters = [&] {
        world.Step(0.1f);
        return world.System<Interface>().drawList().quads.size();
    };
    ASSERT_EQ(letters(), 1u);
    object.child(0)->GetComponent<Label>()->SetText("10");
    EXPECT_EQ(letters(), 2u);
}

TEST(Canvas, FitsACamerasPictureToItsPlace) {
    World world;
    world.System<Screen>().SetSize({3200, 1440}, {Vec2(0), {3200, 1440}});
    SceneObject& object = InstantiateText(world, R"(
        <object><Canvas referenceSize="1280 720"/><object name="camera"><Camera/></object>
            <object><RectTransform size="1280 560"/><CameraPicture camera="camera"/></object>
        </object>)");
    world.Step(0.1f);
    const Camera& camera = *object.child(0)->GetComponent<Camera>();
    const Vec2 size(camera.picture()->width(), camera.picture()->height());
    // About 2.29, while the screen itself has 3200 / 1440, about 2.22. The tolerance is small
    // enough to tell the two apart.
    EXPECT_NEAR(size.x / size.y, 1280.0f / 560, 0.01f); // else its figures are too broad
    object.child(1)->SetActive(false);
    // Read without another step: hiding the picture has to let go of the memory at once.
    EXPECT_EQ(camera.picture()->width(), 1); // else it takes memory while it is hidden
}

// The cells share the width that is left over, and a last row that isn't full begins at the left.
TEST(Canvas, FillsTheRowsOfAGrid) {
    World world;
    SceneObject& object = InstantiateText(world, R"(
        <object><Canvas referenceSize="1280 720"/>
            <object><RectTransform anchor="topLeft" size="400 300"/>
                <GridLayout fill="true" cellSize="100 50" spacing="10 10" padding="5 0 5 0"/>
                <object><RectTransform/></object><object><RectTransform/></object>
                <object><RectTransform/></object><object><RectTransform/></object></object>
        </object>)");
    world.System<Screen>().SetSize({1280, 720}, {Vec2(0), {1280, 720}});
    world.Step(0.1f);
    SceneObject& grid = *object.child(0);
    // Gives left, top, width and height, with the top counted downwards from the screen's upper
    // edge. Pixels equal units here, as the screen has the reference size.
    const auto place = [&](int child) {
        const Rect seen = *world.System<Interface>().VisiblePart(*grid.child(child));
        return Vec4(seen.min.x, 720 - seen.max.y, seen.Size());
    };
    // 400 less 5 on either side leaves 390, room for three cells of 100 with gaps of 10. They
    // share 390 - 20 = 370, which is 123 each in whole units. The third begins at 5 + 2 * 133 =
    // 271, and the fourth starts a new row at 50 + 10 = 60.
    EXPECT_EQ(place(0), Vec4(5, 0, 123, 50));
    EXPECT_EQ(place(2), Vec4(271, 0, 123, 50));
    EXPECT_EQ(place(3), Vec4(5, 60, 123, 50));

    grid.GetComponent<RectTransform>()->SetWidth(330); // three cells just fit
    world.Step(0.1f);
    // 3 * 100 + 2 * 10 + 2 * 5 = 330, so nothing is left to share, and the third cell begins at 5
    // + 2 * 110 = 225.
    EXPECT_EQ(place(2), Vec4(225, 0, 100, 50));
}

// Five cells in columns of four: the tray around them is as high as the first column.
TEST(Canvas, FitsATrayToItsColumns) {
    World world;
    SceneObject& object = InstantiateText(world, R"(
        <object><Canvas referenceSize="1280 720"/>
            <object><RectTransform/><ContentFit/>
                <GridLayout rows="4" cellSize="60 60" spacing="4 4" padding="6 6 6 6"/>
                <object><RectTransform/></object><object><RectTransform/></object>
                <object><RectTransform/></object><object><RectTransform/></object>
                <object><RectTransform/></object></object>
        </object>)");
    const SceneObject& tray = *object.child(0);
    const auto size = [&] {
        world.Step(0.1f);
        return tray.GetComponent<RectTransform>()->Size();
    };
    // Two columns are 6 + 60 + 4 + 60 + 6 = 136 wide, and four rows are 12 + 4 * 60 + 3 * 4 = 264
    // high.
    EXPECT_EQ(size(), Vec2(136, 264));
    tray.child(0)->SetActive(false);
    // Hidden cells take no place: four are left and fill one column, 6 + 60 + 6 = 72 wide.
    EXPECT_EQ(size(), Vec2(72, 264));
    tray.child(1)->SetActive(false);
    // Three cells no longer fill the column, so the height shrinks to 12 + 3 * 60 + 2 * 4 = 200.
    EXPECT_EQ(size(), Vec2(72, 200));
}

TEST(Entrance, EndsAtThePanelsPlaceAlsoWhenItIsClosedOnTheWay) {
    World world;
    SceneObject& canvas = InstantiateText(world, R"(
        <object><Canvas/><object active="false"><RectTransform position="10 20"/>
            <Entrance from="0 -700"/></object></object>)");
    SceneObject& panel = *canvas.child(0);
    const auto place = [&] { return panel.GetComponent<RectTransform>()->anchoredPosition(); };
    // The second round shows that an entrance broken off halfway does not shift the place from
    // which the next one is worked out.
    for (int opening = 0; opening < 2; ++opening) {
        panel.SetActive(true);
        world.Step(0.1f);
        EXPECT_LT(place().y, 0);
        panel.SetActive(false);
        // No step in between: closing the panel puts it back at its place immediately.
        EXPECT_EQ(place(), Vec2(10, 20));
    }
}
