/*
 * Runs two tests for each scene in the gallery folder: one compares its picture with the one kept
 * beside it, the other plays random input on it. The fixture builds the scene named by the test
 * parameter and steps it for half a second, so that both start from a screen that has loaded and
 * settled. The names are collected from the folder, so a new scene needs no code, only a picture
 * to compare with.
 */
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "support/Graphics.h"
#include "support/TestFile.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <random>

using namespace engine;
namespace fs = std::filesystem;

// Every file in tests/gallery shows a part of what the engine can draw. Its picture is compared
// with the one beside it. After an intended change, look at the new pictures and keep them:
//
//     KEEP_PICTURES=1 build/test/engine_tests --gtest_filter='*LooksAsItDid*'
namespace {

// Sets the trigger `name` of the animator on the same object.
class GalleryTrigger : public Component {
public:
    void Fields(FieldList& f) override { f("name", _name); }

private:
    // It waits until the component starts, when the name has been read from the scene.
    void OnStarted() override { GetComponent<Animator>()->SetTrigger(_name); }
    std::string _name;
};
ENGINE_COMPONENT(GalleryTrigger);

const fs::path Folder = TestFile("gallery");

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& entry : fs::directory_iterator(Folder)) {
        if (entry.path().extension() == ".xml") names.push_back(entry.path().stem());
    }
    // A directory is listed in no particular order; sorting keeps the order of the tests the same
    // everywhere.
    std::ranges::sort(names);
    return names;
}

// The share of pixels that look different. Another processor may round colours differently.
double Difference(const Image& a, const Image& b) {
    // Pictures of different size count as wholly different.
    if (a.width != b.width || a.height != b.height) return 1;
    int different = 0;
    // A pixel has four bytes, and the fourth, its opacity, is left out. The distance is the sum
    // over the three colours: 10 + 10 + 12 = 32 still passes as equal, 11 + 11 + 11 = 33 doesn't.
    for (std::size_t i = 0; i < a.pixels.size(); i += 4) {
        int distance = 0;
        for (std::size_t channel = i; channel < i + 3; ++channel) {
            distance += std::abs(a.pixels[channel] - b.pixels[channel]);
        }
        different += distance > 32;
    }
    return different / (a.pixels.size() / 4.0);
}

class Gallery : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override {
        TestDevice();
        Instantiate(world, (Folder / (GetParam() + ".xml")).string());
        for (int frame = 0; frame < 30; ++frame) {
            // Assets asked for in one frame are waited for before the next, so the picture doesn't
            // depend on how fast they load.
            world.System<Assets>().Wait();
            world.Step(1 / 60.0f);
        }
    }
    World world;
};

} // namespace

TEST_P(Gallery, LooksAsItDid) {
    RenderTarget target(1280, 720);
    target.Clear(1, 1, 1, 1);
    world.System<Screen>().Draw(target);
    target.Resolve();
    const Image seen = target.Read();

    const fs::path kept = Folder / (GetParam() + ".png");
    const auto expected = ReadImage(kept);
    // 0.002 of 1280 * 720 pixels allows 1843 of them to differ. Without a kept picture the test
    // fails too, unless pictures are being kept.
    if (expected && Difference(seen, *expected) < 0.002) return;
    if (std::getenv("KEEP_PICTURES")) {
        SavePng(seen, kept);
        return;
    }
    // The new picture goes to the temporary folder, so a failure never overwrites the kept one.
    const fs::path now = fs::path(testing::TempDir()) / (GetParam() + ".png");
    SavePng(seen, now);
    ADD_FAILURE() << "compare " << now << " with " << kept;
}

// Nothing that fingers do may break anything: the sanitizers would report it.
TEST_P(Gallery, OutlivesRandomFingers) {
    // The seed is fixed, so a failure can be repeated.
    std::mt19937 random(7);
    const auto below = [&](int limit) { return static_cast<int>(random() % limit); };
    const auto somewhere = [&] { return Vec2(below(1280), below(720)); };
    Input& input = world.System<Input>();
    for (int i = 0; i < 10000; ++i) {
        const int finger = below(2);
        input.FeedTouch(finger, Touch::Phase::Began, somewhere());
        for (int moves = below(4); moves > 0; --moves) {
            input.FeedTouch(finger, Touch::Phase::Moved, somewhere());
            if (below(2)) world.Step(1 / 60.0f);
        }
        if (below(8) == 0) input.FeedWheel(static_cast<float>(below(9) - 4));
        // The last byte is not valid UTF-8.
        if (below(8) == 0) input.FeedText("a👍🏽\xff");
        if (below(4) == 0) input.FeedKey(static_cast<Key>(below(10)));
        // Once in sixteen rounds the finger isn't lifted, so a later round can begin a touch with
        // a finger that is already down.
        if (below(16)) {
            input.FeedTouch(finger, below(8) ? Touch::Phase::Ended : Touch::Phase::Cancelled,
                            somewhere());
        }
        world.Step(1 / 60.0f);
    }
}

// The file name becomes part of the test's name, for which GoogleTest takes only letters, digits
// and underscores.
INSTANTIATE_TEST_SUITE_P(All, Gallery, testing::ValuesIn(Names()),
                         [](const auto& info) { return info.param; });
