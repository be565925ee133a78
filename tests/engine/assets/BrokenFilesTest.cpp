/*
 * Feeds damaged content files to the asset loaders and then uses the results as a scene would. For
 * every kind, SetUp reads a real file of the game, the tests spoil its bytes, and Try writes them
 * to a folder of its own, loads them through a fresh World and Assets, and passes them to the use
 * function of that kind. One test checks the log and the placeholder for plain damage; the other
 * only has to survive many random changes.
 */
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/ContentPath.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Model.h"
#include "engine/render/Stage.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <cstring>
#include <fstream>
#include <iterator>
#include <random>
#include <regex>

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Uses an asset as a scene does; false: there is none.
using Use = bool (*)(Assets& assets, const std::string& key, SceneObject& object);

template<class T>
bool Load(Assets& assets, const std::string& key, SceneObject&) {
    return assets.Get<T>(key) != nullptr;
}

// Goes beyond loading, since wrong numbers in a model may do harm only when it is posed or drawn:
// it instantiates the model, plays a clip for 0.3 seconds and collects what the camera sees.
bool UseModel(Assets& assets, const std::string& key, SceneObject& object) {
    const auto model = assets.Get<Model>(key);
    if (!model) return false;
    model->Instantiate(object.world(), &object);
    auto& animator = object.AddComponent<Animator>();
    auto controller = std::make_shared<AnimatorController>();
    for (const ClipRef& clip : model->clips)
        controller->states.push_back({.name = clip->name, .clip = clip});
    // A model without clips leaves the controller with no states, and then the animator gets none.
    if (!controller->states.empty()) animator.SetController(controller);
    object.world().Step(0.3f);
    object.world().System<Stage>().Collect(*Camera::Main(object.world()), 1);
    return true;
}

bool UseController(Assets& assets, const std::string& key, SceneObject& object) {
    auto& animator = object.AddComponent<Animator>();
    const auto controller = assets.Get<AnimatorController>(key);
    // Set even when it is null: stepping the world with an absent controller is part of the test.
    animator.SetController(controller);
    object.world().Step(0.3f);
    return controller != nullptr;
}

// The name serves as the kind in the manifest and as the name of the test. A null file stands for
// whichever sound is found first, and hasPlaceholder tells whether a broken file still yields
// something usable.
struct Kind {
    const char *name, *file;
    Use use;
    bool hasPlaceholder;
};
const Kind kinds[]{
    {"model", "models/avatars/Feet_B.glb", UseModel, true},
    {"texture", "textures/effects/Effect_Leaf.png", Load<Texture>, true},
    {"sound", nullptr, Load<AudioClip>, false},
    {"material", "materials/surfaces.xml", Load<Material>, false},
    {"controller", "controllers/Door_a_Controller.xml", UseController, false},
};

std::string Read(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

class BrokenFiles : public testing::TestWithParam<Kind> {
protected:
    void SetUp() override {
        original = GetParam().file ? ContentPath(GetParam().file) : AnySound();
        extension = original.extension().string();
        content = Read(original);
        // A fatal failure here keeps the test body from running, which would otherwise take a
        // remainder by the size of an empty content.
        ASSERT_FALSE(content.empty());
    }

    static fs::path AnySound() {
        for (const auto& each : fs::directory_iterator(ContentPath("sounds")))
            if (each.path().extension() == ".ogg") return each.path();
        return {};
    }

    // Whether a file with these bytes gives the scene something to use.
    bool Try(const std::string& bytes) {
        std::ofstream(folder / ("broken" + extension), std::ios::binary) << bytes;
        std::ofstream(folder / "manifest")
            << "<manifest><assets kind='" << GetParam().name << "' folder='.' extension='"
            << extension << "'/></manifest>";
        // World and Assets are new for each call, so no earlier result can be served from memory
        // under the same key.
        World world;
        // UseModel dereferences the main camera, so there has to be one.
        world.AddObject("camera").AddComponent<Camera>();
        Assets assets(world, folder / "manifest");
        // A material is asked for by its name inside the file, the other kinds by the name of the
        // file.
        const bool isMaterial = GetParam().name == std::string_view("material");
        return GetParam().use(assets, isMaterial ? "Mat_plain" : "broken", world.AddObject("user"));
    }

    const OwnFolder folder;
    fs::path original;
    std::string extension, content;
};

// Replaces the JSON text in a binary model, and the lengths that the file holds.
std::string WithText(const std::string& model, const std::string& text) {
    // In a binary glTF file the total length stands at byte 8, the length of the JSON chunk at 12,
    // and its text begins at 20.
    std::uint32_t length = 0;
    std::memcpy(&length, &model[12], 4);
    // Chunks must end on a multiple of four, and JSON is filled up with spaces: 10 characters get
    // 2, and 12 get none because of the outer remainder.
    std::string padded = text + std::string((4 - text.size() % 4) % 4, ' ');
    std::string changed = model.substr(0, 20) + padded + model.substr(20 + length);
    const std::uint32_t total = std::uint32_t(changed.size()), size = std::uint32_t(padded.size());
    std::memcpy(&changed[8], &total, 4);
    std::memcpy(&changed[12], &size, 4);
    return changed;
}

} // namespace

TEST_P(BrokenFiles, GiveALineAndAPlaceholder) {
    const std::pair<const char*, std::string> cases[]{
        {"empty", ""},
        {"cut off", content.substr(0, content.size() / 2)},
        {"cut off early", content.substr(0, 16)},
        {"of another kind", "#!/bin/sh\necho this is none\n"},
    };
    for (const auto& [name, bytes] : cases) {
        SCOPED_TRACE(name);
        LogCapture log;
        EXPECT_EQ(Try(bytes), GetParam().hasPlaceholder);
        EXPECT_GE(log.lines.size(), 1u);
        // Damage must be reported, but without flooding the log: two lines are the most that one
        // broken file may cost.
        EXPECT_LE(log.lines.size(), 2u);
        EXPECT_TRUE(log.Has("broken") || log.Has("Mat_plain")) << log.lines.at(0);
    }
}

// The sanitizers would report any harm.
TEST_P(BrokenFiles, ForgedNumbersDoNoHarm) {
    LogCapture log;
    // The fixed seed gives the same damage on every run, so a failure can be repeated.
    std::mt19937 random(3);
    for (int i = 0; i < 150; ++i) {
        std::string bytes = content;
        for (int byte = 0; byte < 4; ++byte)
            bytes[random() % bytes.size()] = char(random());
        // The result is ignored, because a changed byte may well leave a file that loads.
        Try(bytes);
    }
    if (extension != ".glb") return;
    // Random bytes mostly spoil the JSON syntax and get no further. So the second half swaps whole
    // numbers in the text, which stays readable and carries the false values into the code behind
    // the parser.
    std::uint32_t length = 0;
    std::memcpy(&length, &content[12], 4);
    const std::string text = content.substr(20, length);
    // A number counts only after a colon, comma or bracket. Group 1 leaves that sign out, so
    // replacing the group keeps the syntax intact.
    const std::regex number("[:,\\[](-?[0-9.e-]+)");
    std::vector<std::pair<std::size_t, std::size_t>> places;
    for (std::sregex_iterator found(text.begin(), text.end(), number), end; found != end; ++found)
        places.emplace_back(found->position(1), found->length(1));
    const char* forged[]{"-1", "4294967295", "65536", "1e30", "null"};
    for (int i = 0; i < 400; ++i) {
        const auto [at, size] = places[random() % places.size()];
        // Each round starts from the untouched text and forges one number. Putting 65536 in place
        // of 24 makes the text three characters longer, which is why WithText also rewrites the
        // lengths.
        Try(WithText(content, std::string(text).replace(at, size, forged[random() % 5])));
    }
}

INSTANTIATE_TEST_SUITE_P(All, BrokenFiles, testing::ValuesIn(kinds),
                         [](const auto& info) { return std::string(info.param.name); });
