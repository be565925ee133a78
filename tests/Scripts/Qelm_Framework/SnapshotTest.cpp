/*
 * Checks the ways pictures are made and shown: snapshots of 3D models, a widget that displays one,
 * an image loaded by name and a screenshot saved to disk. Answers come with later frames, so the
 * tests make a request, run some frames and then look at the outcome. Source stands in for the
 * provider of a model and can delay or refuse it, while Owner turns callbacks into short texts
 * that are easy to compare.
 */
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "Scripts/Qelm_Framework/Qelm_TakeScreenshot.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Model.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Picture.h"
#include "support/Graphics.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

using engine::SceneObject;
using engine::World;

namespace {

// Provides its model some frames after the request.
struct Source : engine::Component, IGet3DSnapshotModel {
    int waits = 0;
    int loads = 0;
    bool isEmpty = false;

    // Counts down with each query, but not before a load was requested. With waits at 3, the
    // queries after Load3DObject answer false, false and true.
    bool Is3DObjectAvailable() override { return waits == 0 || (loads > 0 && --waits == 0); }
    void Load3DObject() override { ++loads; }
    SceneObject* Get3DObject() override {
        if (isEmpty) return nullptr;
        // Each call puts a new object into the world, so one source can serve several requests.
        return &world().System<engine::Assets>().Get<engine::Model>("Chair_a")->Instantiate(
            world());
    }
};

struct Owner : engine::Component {
    std::vector<std::string> answers;
    void Answered(bool succeeded, int id, engine::SpriteRef image) {
        // A success without an image counts as none too.
        answers.push_back((succeeded && image ? "picture " : "none ") + std::to_string(id));
    }
    void Loaded(bool succeeded, engine::SpriteRef) {
        answers.push_back(succeeded ? "loaded" : "failed");
    }
};

class Snapshots : public testing::Test {
protected:
    void SetUp() override { TestDevice(); }
    template<class T>
    T& Make() {
        return world.AddObject("object").AddComponent<T>();
    }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            // Waiting here keeps the frame counts in the tests independent of loading speed.
            world.System<engine::Assets>().Wait();
            world.Step(1 / 30.0f);
        }
    }

    World world;
    Owner& owner = Make<Owner>();
};

} // namespace

TEST_F(Snapshots, AreTakenOneAFrameWhenTheirModelsHaveCome) {
    auto& manager = Qelm_SnapshotManager::Instance();
    Source &slow = Make<Source>(), &quick = Make<Source>(), &empty = Make<Source>();
    // Request 1 must wait for its model and request 4 will get none, while 2 and 3 can be served
    // at once.
    slow.waits = 3;
    empty.isEmpty = true;
    const Qelm_SnapshotManager::SnapshotCallback answered{&owner, &Owner::Answered};
    manager.CreateSnapshot(&slow, {}, answered);
    manager.CreateSnapshot(&quick, {}, answered);
    manager.CreateSnapshot(&quick, {}, answered);
    const int failing = manager.CreateSnapshot(&empty, {}, answered);
    // Counted after the requests but before any frame, so a model left behind would show up as a
    // higher number later.
    const std::size_t objects = world.roots().size();
    Run(1);
    // One request is answered per frame, and the waiting first one does not hold up the others: 2
    // comes now, 3 and 4 in the next two frames.
    EXPECT_EQ(owner.answers, std::vector<std::string>{"picture 2"});
    Run(2);
    EXPECT_EQ(owner.answers, (std::vector<std::string>{"picture 2", "picture 3", "none 4"}));
    manager.RemoveSnapshot(failing);
    Run(5);
    EXPECT_EQ(owner.answers.back(), "picture 1");
    // The model is requested once, however many frames the wait lasts.
    EXPECT_EQ(slow.loads, 1);
    EXPECT_EQ(world.roots().size(), objects) << "models are gone when their picture is taken";

    // The picture shows the model on a transparent background.
    const auto image = manager.GetSnapshotImage(2)->texture->image();
    // A pixel takes four bytes, with the opacity last: for x = 2 and y = 2 the index is (2 * width
    // + 2) * 4 + 3.
    const auto opacity = [&](int x, int y) { return image.pixels[(y * image.width + x) * 4 + 3]; };
    EXPECT_GT(opacity(128, 128), 200);
    EXPECT_EQ(opacity(2, 2), 0);
    if (const char* folder = std::getenv("DEMO_PICTURES")) {
        engine::SavePng(image, std::string(folder) + "/snapshot.png");
    }
}

TEST_F(Snapshots, AWidgetTellsOnlyOfItsLastWish) {
    SceneObject& card = engine::InstantiateText(world, R"(<object>
        <Qelm_SnapshotObject/><object name="_imageSnapshot"><Picture/></object></object>)");
    auto& widget = *card.GetComponent<Qelm_SnapshotObject>();
    Source &first = Make<Source>(), &second = Make<Source>();
    first.waits = 2;
    const Qelm_SnapshotManager::SnapshotCallback answered{&owner, &Owner::Answered};
    widget.SetSnapshot(&first, {}, answered);
    Run(1);
    // Replaces the wish while request 1 is still waiting for its model. From here on only request
    // 2 may reach the callback.
    widget.SetSnapshot(&second, {}, answered);
    Run(5);
    EXPECT_EQ(owner.answers, std::vector<std::string>{"picture 2"});
    EXPECT_TRUE(card.GetComponentBelow<engine::Picture>()->sprite());

    widget.SetSnapshot(&second, {}, answered);
    // Resetting drops the wish that was just made, so the number of answers stays at 1.
    widget.ResetCurrentSnapshot();
    Run(5);
    EXPECT_EQ(owner.answers.size(), 1u);
}

TEST_F(Snapshots, ALoadedPictureForgetsWhatItShowedBefore) {
    LogCapture log;
    SceneObject& card = engine::Instantiate(world, "templates/LoadedPicture.xml");
    auto& picture = *card.GetComponent<Load2DObject>();
    picture.OnLoadingImageComplete += {&owner, &Owner::Loaded};
    picture.Load("no such picture");
    // Asked for before a frame has run, so the failure of the first name must not be reported. The
    // image stays fully transparent until the second one has arrived.
    picture.Load("Icon_Home");
    EXPECT_EQ(picture.imageContainer().opacity(), 0);
    Run(5);
    EXPECT_EQ(owner.answers, std::vector<std::string>{"loaded"});
    EXPECT_TRUE(picture.isLoaded());
    EXPECT_EQ(picture.imageContainer().opacity(), 1);
    EXPECT_EQ(picture.imageContainer().sprite()->name, "Icon_Home");

    // After this failure the picture no longer counts as loaded, although the icon had been shown
    // before.
    picture.Load("no such picture");
    Run(5);
    EXPECT_EQ(owner.answers.back(), "failed");
    EXPECT_FALSE(picture.isLoaded());
}

TEST_F(Snapshots, AreSavedWithoutTheirGround) {
    const OwnFolder folder;
    // The slashes in the prefix would lead into other directories; in the file name they become
    // underscores, followed by the number 1.
    SceneObject& tool =
        engine::InstantiateText(world, "<object><Camera clear=\"Color\" background=\"red\"/>"
                                       "<Qelm_TakeScreenshot _prefix=\"a/../b\" _folder=\"" +
                                           folder.string() + "\"/></object>");
    world.System<engine::Screen>().SetSize({64, 32});
    tool.GetComponent<Qelm_TakeScreenshot>()->TakeScreenshot();
    Run(3);
    const auto picture = engine::ReadImage(folder / "a_.._b1.png");
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->width, 64);
    // This is the opacity of the first pixel: 0, although the camera clears to red. The camera's
    // own background must still be opaque afterwards.
    EXPECT_EQ(picture->pixels[3], 0);
    EXPECT_EQ(tool.GetComponent<engine::Camera>()->background.a, 1) << "the camera stays as it was";
}
