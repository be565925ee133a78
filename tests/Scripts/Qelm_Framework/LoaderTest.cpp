/*
 * Checks how Qelm_Loader hands loaded items to those who wait for them. The tests queue requests
 * with LoadItem and then step the world, since the results come with the frames. Receiver records
 * the state of what reaches it by key, while the last test counts through the event shared by all
 * items.
 */
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

namespace {

struct Receiver : engine::Component, IReceiveLoadedItem {
    std::vector<Qelm_LoaderItemState> states;
    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override {
        states.push_back(item.state());
    }
};

class Loader : public testing::Test {
protected:
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            // Waiting before each step makes the outcome depend on the number of frames and not on
            // how fast an asset is read.
            world.System<engine::Assets>().Wait();
            world.Step(1 / 30.0f);
        }
    }

    // Must stay above receiver, which is built from it: members are initialized in the order of
    // their declaration.
    engine::World world;
    Qelm_Loader& loader = Qelm_Loader::Instance();
    Receiver& receiver = world.AddObject("receiver").AddComponent<Receiver>();
};

using enum Qelm_LoaderItemState;

} // namespace

TEST_F(Loader, DeliversOnceForSeveralRequestsAndAgainWhenAskedAgain) {
    loader.Suscribe(&receiver, "Avatar_body_Controller");
    loader.LoadItem<Qelm_LoaderItemAnimatorController>("Avatar_body_Controller");
    loader.LoadItem<Qelm_LoaderItemSprite>("Avatar_body_Controller"); // the key stays a controller
    Run(5);
    EXPECT_EQ(receiver.states, std::vector{SUCCEED});
    auto* item = loader.GetItem<Qelm_LoaderItemAnimatorController>("Avatar_body_Controller");
    ASSERT_TRUE(item);
    EXPECT_TRUE(item->GetAnimatorController());

    // The subscription outlives its first delivery, so a new request for a key that is already
    // loaded reports to receiver again.
    loader.LoadItem<Qelm_LoaderItemAnimatorController>("Avatar_body_Controller");
    Run(5);
    EXPECT_EQ(receiver.states, (std::vector{SUCCEED, SUCCEED}));
}

TEST_F(Loader, DeliversFailuresToo) {
    LogCapture log;
    loader.Suscribe(&receiver, "no such thing");
    // The repeated subscription is only logged, so the missing asset yields one ERROR and not two.
    // An asset that exists but has another type yields FAILED instead.
    loader.Suscribe(&receiver, "no such thing");
    loader.LoadItem<Qelm_LoaderItemModel>("no such thing");
    loader.Suscribe(&receiver, "Avatar_body_Controller");
    loader.LoadItem<Qelm_LoaderItemModel>("Avatar_body_Controller"); // this asset isn't a model
    Run(5);
    EXPECT_EQ(receiver.states, (std::vector{ERROR, FAILED}));
    EXPECT_EQ(loader.GetModel("no such thing"), nullptr);
    EXPECT_TRUE(log.Has("SuscribeCommit already exist:no such thing"));

    loader.Unsuscribe(&receiver, "Avatar_body_Controller");
    loader.LoadItem<Qelm_LoaderItemModel>("Avatar_body_Controller");
    Run(5);
    EXPECT_EQ(receiver.states.size(), 2u);
}

TEST_F(Loader, SpreadsManyRequestsOverFrames) {
    struct Counter : engine::Component {
        int count = 0;
        void Count(Qelm_LoaderAbstractItem&) { ++count; }
    };
    auto& counter = world.AddObject("counter").AddComponent<Counter>();
    Qelm_LoaderAbstractItem::OnItemLoadedResult += {&counter, &Counter::Count};
    for (int i = 0; i < 120; ++i) {
        loader.LoadItem<Qelm_LoaderItemSprite>("missing " + std::to_string(i));
    }
    // At most 50 requests are answered per frame: 120 of them take 50, 50 and 20, and the fourth
    // frame adds none.
    for (int expected : {50, 100, 120, 120}) {
        world.Step(1 / 30.0f);
        EXPECT_EQ(counter.count, expected);
    }
}
