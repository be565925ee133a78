/*
 * Checks how Assets finds, loads, shares and forgets files, with a tiny asset type whose reader
 * takes one line of text. SetUp writes a folder of poems and a manifest that maps them to keys,
 * and sends the log into a string so that tests can compare whole messages. Assets are then either
 * fetched at once with Get, or asked for with Load and handed over by a later step of the world.
 */
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>

using namespace engine;
namespace fs = std::filesystem;

namespace {

struct Poem {
    std::string text;
};

std::shared_ptr<void> ReadPoem(const fs::path& file, const std::string&) {
    std::string text;
    std::getline(std::ifstream(file), text);
    // Gives the tests a reader that fails on demand: blank.txt has no first line, so this message
    // must turn up in the log.
    if (text.empty()) throw std::runtime_error("is empty");
    return std::make_shared<Poem>(text);
}
ENGINE_ASSET(Poem, "poem", ReadPoem);

class AssetsTest : public testing::Test {
protected:
    void SetUp() override {
        fs::create_directories(folder / "poems/deep");
        Write("poems/deep/rose.txt", "red");
        Write("poems/blank.txt", "");
        // The key is the bare file name, so "rose" is found although it lies a folder deeper, and
        // the alias gives it a second key.
        Write("manifest.xml", R"(<manifest><assets kind="poem" folder="poems" extension=".txt"/>
                                 <alias kind="poem" key="flowers/one" of="rose"/></manifest>)");
        former = SetLogSink(
            [this](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
    }
    // The sink writes into this fixture, so it has to be replaced before the fixture goes.
    void TearDown() override { SetLogSink(former); }
    void Write(const char* name, const char* text) { std::ofstream(folder / name) << text; }

    const OwnFolder folder;
    LogSink former;
    std::string log;
    World world;
};

} // namespace

TEST_F(AssetsTest, DeliversInALaterFrameAndSharesWhatIsLoaded) {
    Assets assets(world, folder / "manifest.xml");
    std::vector<std::shared_ptr<Poem>> got;
    const Callback<void(std::shared_ptr<Poem>)> deliver{
        &assets, [&](std::shared_ptr<Poem> poem) { got.push_back(std::move(poem)); }};
    assets.Load<Poem>("rose", deliver);
    assets.Load<Poem>("rose", deliver);
    assets.Wait();
    // Wait finishes the loading but delivers nothing: the callbacks run inside the next step.
    EXPECT_TRUE(got.empty());
    world.Step(0);
    ASSERT_EQ(got.size(), 2u);
    EXPECT_EQ(got[0]->text, "red");
    EXPECT_EQ(got[0], got[1]);
    EXPECT_EQ(assets.Get<Poem>("rose"), got[0]);
    EXPECT_EQ(assets.Get<Poem>("flowers/one")->text, "red");
}

TEST_F(AssetsTest, AnErrorOnDeliveryCostsTheOthersNothing) {
    Assets assets(world, folder / "manifest.xml");
    bool isDelivered = false;
    assets.Load<Poem>("rose", {&assets, [](auto) { throw std::runtime_error("no vase"); }});
    assets.Load<Poem>("rose", {&assets, [&](auto) { isDelivered = true; }});
    assets.Wait();
    world.Step(0);
    EXPECT_TRUE(isDelivered);
}

TEST_F(AssetsTest, ForgetsWhatNobodyHolds) {
    Assets assets(world, folder / "manifest.xml");
    // Only the first result is held. The alias has an entry of its own, so after the release it is
    // read anew and gives "white", while "rose" is still the old object.
    const auto held = assets.Get<Poem>("rose");
    (void)assets.Get<Poem>("flowers/one");
    Write("poems/deep/rose.txt", "white");
    assets.ReleaseUnused();
    EXPECT_EQ(assets.Get<Poem>("rose"), held);
    EXPECT_EQ(assets.Get<Poem>("flowers/one")->text, "white");
}

TEST_F(AssetsTest, WhatIsMissingOrBrokenIsAbsentWithOneLine) {
    Assets assets(world, folder / "manifest.xml");
    EXPECT_EQ(assets.Get<Poem>("tulip"), nullptr);
    EXPECT_EQ(log, "there is no poem \"tulip\"\n");
    log.clear();
    EXPECT_EQ(assets.Get<Poem>("blank"), nullptr);
    // The second request gives null again but adds no line, so the log still holds just one.
    EXPECT_EQ(assets.Get<Poem>("blank"), nullptr);
    EXPECT_EQ(log, (folder / "poems/blank.txt").string() + ": is empty\n");
}

TEST_F(AssetsTest, ABrokenManifestIsReported) {
    // The manifests are empty, cut off in a tag, and well formed with an unknown kind. Each costs
    // exactly one line, and the Assets can still be asked afterwards.
    for (const char* text :
         {"", "<manifest", "<manifest><assets kind='odd' folder='x'/></manifest>"}) {
        Write("manifest.xml", text);
        log.clear();
        Assets assets(world, folder / "manifest.xml");
        EXPECT_FALSE(assets.Exists<Poem>("rose"));
        EXPECT_EQ(std::ranges::count(log, '\n'), 1) << log;
    }
}
