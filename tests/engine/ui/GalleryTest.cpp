/*
 * Draws the widget scene on a white 1280x720 target after a single step of 0.1 seconds and saves
 * it as a picture; no expectation compares the result.
 */
#include "engine/core/World.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "support/Graphics.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Gallery, Widgets) {
    TestDevice();
    World world;
    Instantiate(world, "../tests/engine/ui/gallery/Widgets.xml");
    world.Step(0.1f);
    RenderTarget target(1280, 720);
    target.Clear(1, 1, 1, 1);
    world.System<Screen>().Draw(target);
    SavePng(target.Read(), "/tmp/ui/widgets.png");
}
