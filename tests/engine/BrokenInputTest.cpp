/*
 * Feeds damaged files and texts to the engine and checks that it answers with a clear result
 * instead of a crash. Variants makes the whole text and many broken ones from a real file; each is
 * loaded in turn while a LogCapture collects the complaints. Assets may be missing if the log says
 * so, screens must be built whole or throw, broken scenes and styles are replaced by something
 * visible, and very long texts must stay quick.
 */
#include "engine/animation/AnimatorController.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/render/Material.h"
#include "engine/render/Model.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Styles.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"
#include "support/TestFile.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <ctime>
#include <fstream>
#include <random>

using namespace engine;
namespace fs = std::filesystem;

namespace {

// A file that can't be opened gives an empty string, so callers that depend on the content have to
// check it.
std::string Read(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// A second of silence.
std::string Sound() {
    // The length is given because the header holds zero bytes, at which a plain literal would end.
    std::string wave("RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0"
                     "data\x40\x1f\0\0",
                     44);
    // 0x80 is the middle of unsigned 8-bit samples, hence silent.
    return wave + std::string(8000, '\x80');
}

// The text as it is, and damaged in many ways, by accident or on purpose.
std::vector<std::string> Variants(const std::string& whole) {
    std::vector<std::string> variants{whole,
                                      "",
                                      "\0",
                                      whole.substr(0, whole.size() / 2),
                                      whole.substr(0, whole.size() - 1),
                                      "<html>404 Not Found</html>",
                                      std::string(5000, '<'),
                                      std::string(5000, '\xff')};
    // The fixed seed gives the same damage in each run, so that a failing number can be tried
    // again.
    std::mt19937 random(1);
    for (int i = 0; i < 40; ++i) {
        std::string changed = whole;
        // Every second copy is damaged near the beginning, where files keep most sizes and counts.
        const std::size_t reach = i % 2 ? changed.size() : std::min<std::size_t>(400, whole.size());
        // The damage grows from one byte in the first eight copies to five in the last eight. A
        // byte may by chance be replaced by itself.
        for (int bytes = 0; bytes < 1 + i / 8; ++bytes) {
            changed[random() % reach] = static_cast<char>(random());
        }
        variants.push_back(std::move(changed));
    }
    return variants;
}

class BrokenInput : public testing::Test {
protected:
    static void Write(const fs::path& file, std::string_view text) {
        fs::create_directories(file.parent_path());
        // The stream is a temporary, so the file is closed, and its content written, before the
        // next statement reads it.
        std::ofstream(file, std::ios::binary) << text;
    }

    const OwnFolder folder;
};

} // namespace

TEST_F(BrokenInput, AssetsAreThereOrAbsentWithOneLine) {
    struct Case {
        const char* kind;
        std::string whole;
        // Tells whether the asset named "it" could be loaded.
        std::function<bool(Assets&)> load;
    };
    const fs::path content = ContentPath();
    for (const Case& test : {
             Case{"model", Read(content / "models/lamps/Lamp_a.glb"),
                  [](Assets& assets) { return assets.Get<Model>("it") != nullptr; }},
             Case{"controller", Read(content / "controllers/Door_a_Controller.xml"),
                  [](Assets& assets) { return assets.Get<AnimatorController>("it") != nullptr; }},
             Case{"texture", Read(content / "textures/effects/Effect_Star.png"),
                  [](Assets& assets) { return assets.Get<Texture>("it") != nullptr; }},
             Case{"sound", Sound(),
                  [](Assets& assets) { return assets.Get<AudioClip>("it") != nullptr; }},
             Case{"sprite",
                  "<atlas><page width='4' height='4'><sprite key='it' x='0' y='0' width='4' "
                  "height='4' density='2'/></page></atlas>",
                  [](Assets& assets) { return assets.Get<Sprite>("it") != nullptr; }},
             Case{"material", "<materials><material key='it' shader='part'/></materials>",
                  [](Assets& assets) { return assets.Get<Material>("it") != nullptr; }},
         }) {
        SCOPED_TRACE(test.kind);
        // An empty text here would mean that the sample file wasn't found, and Variants couldn't
        // damage it.
        ASSERT_FALSE(test.whole.empty());
        World world;
        // Some files hold many assets. For these, a second line in the log says that this asset
        // isn't there.
        const std::string missing = "there is no " + std::string(test.kind) + " \"it\"";
        int number = 0;
        for (const std::string& variant : Variants(test.whole)) {
            // Each variant gets its own folder, so that no file of an earlier one can be picked
            // up.
            const fs::path place = folder / test.kind / std::to_string(number);
            Write(place / "manifest.xml", "<manifest><assets kind='" + std::string(test.kind) +
                                              "' folder='.' extension='.x'/></manifest>");
            Write(place / "it.x", variant);
            Write(place / "page0.rgba", std::string(64, '\xff')); // the sprite's pixels
            // This has to exist before the assets do, because reading the manifest and the files
            // in it may already complain.
            LogCapture log;
            Assets assets(world, place / "manifest.xml");
            const bool loaded = test.load(assets);
            // Number 0 is the undamaged copy and has to load. A damaged one may load too, since a
            // changed byte can be harmless.
            EXPECT_TRUE(loaded || number > 0) << "this one is whole";
            EXPECT_TRUE(loaded || log.lines.size() == 1 || log.lines.back() == missing)
                << number << ": " << testing::PrintToString(log.lines);
            ++number;
        }
    }
}

TEST_F(BrokenInput, ScreensAreBuiltWholeOrNotAtAll) {
    int built = 0;
    for (const std::string& variant : Variants(Read(TestFile("gallery/Widgets.xml")))) {
        LogCapture log;
        World world;
        try {
            // This either builds the screen or throws. After a throw no object may be left in the
            // world, which would be half a screen.
            InstantiateText(world, variant);
            ++built;
        } catch (const SceneError& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr("text:"));
            EXPECT_TRUE(world.roots().empty());
        }
        // A step follows in both cases, since a screen that was built from damaged text can still
        // fail when it is first updated.
        world.Step(0.1f);
    }
    // Without this the test would also pass if nothing could ever be built.
    EXPECT_GT(built, 0);
    // Fifty thousand objects inside each other. They have to be refused with an error, as a reader
    // that calls itself for each level could run out of stack.
    std::string deep;
    for (int i = 0; i < 100000; ++i) {
        deep += i < 50000 ? "<object>" : "</object>";
    }
    World world;
    EXPECT_THROW(InstantiateText(world, deep), SceneError);
}

TEST_F(BrokenInput, ASignStandsWhereASceneIsBroken) {
    LogCapture log;
    World world;
    world.LoadScene("no such scene");
    world.Step(0.1f);
    // The second step shows that the complaint isn't repeated with each frame.
    world.Step(0.1f);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_THAT(log.lines[0], testing::HasSubstr("scenes/no such scene.xml"));
    EXPECT_FALSE(world.System<Interface>().drawList().quads.empty());
}

TEST_F(BrokenInput, StylesFallBackToAPlainLook) {
    for (const std::string& variant : Variants(Read(ContentPath("styles.xml")))) {
        Write(folder / "styles.xml", variant);
        LogCapture log;
        StyleSheet sheet(folder / "styles.xml");
        // Complaints about the damaged file itself are counted first, so that only those about the
        // unknown name are compared.
        const std::size_t complaints = log.lines.size();
        sheet.Text("unheard of");
        sheet.Text("unheard of");
        EXPECT_LE(log.lines.size(), complaints + 1) << "each name is missed once";
        // Even a sheet that couldn't be read must give a size that can be drawn.
        EXPECT_GT(sheet.Text("title").size, 0);
    }
}

// Other players may send texts of any length.
TEST_F(BrokenInput, EndlessTextsDoNotHoldUpTheGame) {
    World world;
    SceneObject& screen = InstantiateText(world, R"(<object><Canvas/><object>
        <RectTransform size="300 60"/><Label shrink="true"/></object></object>)");
    Label& label = *screen.GetComponentBelow<Label>();
    // Each piece strains another part of the text layout: a word without a break, many words, tags
    // that never close, signs that begin markup, many lines, writing from right to left, emoji
    // made of two code points, and accents piled on one letter or on none.
    for (const char* piece :
         {"a", "word ", "<b>", "<", "&", "\n", "א\n", "👍🏽", "u\u0301", "\u0301"}) {
        std::string text;
        // size() counts bytes, so pieces of several bytes give fewer characters.
        while (text.size() < 300000) {
            text += piece;
        }
        const std::clock_t start = std::clock(); // processor time: a busy machine changes nothing
        label.SetText(text);
        world.Step(0.1f);
        label.SetPlainText(text);
        world.Step(0.1f);
        // The limit covers both ways of setting the text. Work that grows with the square of the
        // length would go far beyond it.
        EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 4) << piece;
    }
}
