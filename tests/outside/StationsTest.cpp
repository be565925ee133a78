/*
 * Plays through the trees, birds and bubbles of the forest, and then looks at snow, see-through
 * crowns and the places of prizes. The station tests share a pattern: a tap sends a request, which
 * the fixture writes down, and the test delivers an answer, a misleading one or none at all. Game
 * time moves only through Step, so the seconds between the calls decide what a station is still
 * waiting for. A question about the first bird is already open when a test begins.
 */
#include "outside/Fixture.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "outside/BirdController.h"
#include "outside/NestController.h"
#include "outside/TreeController.h"
#include "protocol/outside/Stations.h"

using engine::Vec3;

// An avatar that sets out for a station comes near enough to tap it.
TEST_F(ForestTest, EveryStationCanBeReached) {
    const auto ground = world.System<engine::Navigation>().mesh();
    ASSERT_TRUE(ground);
    std::map<std::string, int> stations;
    for (auto* station :
         room().outsideManager()->area()->GetComponentsBelow<AbstractStationController>()) {
        const Vec3 goal = station->GetDestinationPoint();
        const auto way = ground->FindPath(room().roomData().initialPositionOutside, goal);
        // An empty way means that there is no path, and 1000 makes the check fail. Otherwise the
        // gap at the end counts: with a minDistance of 2, the path must end less than 1.9 from the
        // goal.
        const float rest = way.empty() ? 1000 : glm::distance(way.back(), goal);
        EXPECT_LT(rest, station->minDistance() - 0.1f)
            << station->object().Path() << " at " << goal.x << " " << goal.y << " " << goal.z;
        ++stations[std::to_string(int(station->stationType()))];
    }
    // The counts keep the loop above from passing because it found no stations. A type that was
    // never met reads as 0.
    EXPECT_EQ(stations["0"], 3);
    EXPECT_GT(stations["1"], 100);
    EXPECT_EQ(stations["2"], 9);
}

TEST_F(ForestTest, ATapOnTheBridgeLeadsOntoIt) {
    const Vec3 middle{30, 4.5f, 23.5f};
    me().object().SetPosition(middle + Vec3(0, -0.6f, 5));
    room().GetCameraSystem()->SetDirectPosition(middle);
    // The camera needs time to get there, since the finger's place on the screen is worked out
    // from where it stands.
    Step(1.5f);
    const engine::Vec2 finger(engine::Camera::Main(world)->WorldToScreen(middle));
    room().GetCameraSystem()->OnClickToWalk.Invoke(CameraSystem::GetRaycastHit(finger), true);
    Step(4);
    // Height is measured too, so passing beneath the bridge would not count.
    EXPECT_LT(glm::distance(me().object().position(), middle), 0.5f);
}

// --- Trees ---

TEST_F(ForestTest, ATreeIsAskedOnceUntilItAnswers) {
    AnalyticsCapture analytics;
    TreeController& tree = *forest().GetTreeManager()->GetTreeFromId(80);
    const std::string player = GameData::userInformation().userId;
    const auto asked = [&] { return Asked(OutputTreeComponentCollection::Id); };
    tree.OnTap();
    tree.OnTap();
    EXPECT_EQ(asked(), 1);
    Step(0.2f);
    EXPECT_NEAR(tree.GetWaitTimeToShowAnimation(), 400, 40);
    Deliver(IncomingTreeComponentCollection({80, "other", false}));
    tree.OnTap();
    EXPECT_EQ(asked(), 1) << "what others get does not concern the player's request";

    Deliver(IncomingTreeComponentCollection({80, player, true, {{ItemType::COMPONENT, 0, 3}}}));
    tree.OnTap();
    EXPECT_EQ(asked(), 1) << "it still shakes";
    Step(1);
    TakePicture("tree");
    tree.OnTap();
    EXPECT_EQ(asked(), 2);
    EXPECT_THAT(analytics.events(),
                testing::Contains("custom_tree_component_collection idTree=80"));

    Deliver(IncomingTreeComponentCollection::Failed());
    tree.OnTap();
    EXPECT_EQ(asked(), 3) << "a refusal doesn't say which tree it is about";

    // Longer than a tree waits for an answer, so the request from the last tap has lapsed.
    Step(11);
    tree.OnTap();
    EXPECT_EQ(asked(), 4) << "a server that says nothing does not block it for ever";
    tree.canTap = false;
    // The answer ends the waiting, but it must not turn canTap on again.
    Deliver(IncomingTreeComponentCollection({80, player, false}));
    tree.OnTap();
    EXPECT_EQ(asked(), 4);
}

TEST_F(ForestTest, ANewRewardReleasesTheTreeThatWaits) {
    const std::string player = GameData::userInformation().userId;
    // No time passes between the two trees, so the second reward comes while the first tree still
    // shakes.
    for (int id : {80, 81}) {
        forest().GetTreeManager()->GetTreeFromId(id)->OnTap();
        Deliver(IncomingTreeComponentCollection({id, player, true, {{ItemType::COMPONENT, 0, 3}}}));
    }
    Step(1);
    for (int id : {80, 81}) {
        forest().GetTreeManager()->GetTreeFromId(id)->OnTap();
    }
    EXPECT_EQ(Asked(OutputTreeComponentCollection::Id), 4);
}

TEST_F(ForestTest, SaysAFewTimesThatThereIsNoWood) {
    // The static count outlives a single test, so it has to start from zero here.
    TreeMsgNoWoodManager::amountTreesShown = 0;
    const std::string player = GameData::userInformation().userId;
    const auto shown = [] { return Qelm_PersistentDataManager::GetInteger("amountTreesWithMsg"); };
    const auto nothing = [&](int id) {
        Deliver(IncomingTreeComponentCollection({id, player, false}));
        return shown();
    };
    room().GetCameraSystem()->SetDirectPosition(
        forest().GetTreeManager()->GetTreeFromId(100)->object().position());
    Step(0.1f);
    EXPECT_EQ(nothing(100), 1);
    Step(0.4f);
    TakePicture("no_wood");
    EXPECT_EQ(nothing(100), 1) << "once for each tree";
    for (int id = 101; id < 110; ++id) {
        nothing(id);
    }
    // Ten trees had nothing, 100 to 109, but the messages stop at six.
    EXPECT_EQ(shown(), 6);
}

// --- Birds ---

TEST_F(ForestTest, ABirdFliesOutAndComesBackWithAGift) {
    BirdController& bird = *forest().GetBirdManager()->GetBirdControllerFromId(1);
    NestController& nest = *bird.GetNestController();
    const Vec3 home = bird.object().position();
    // The reference follows the camera, while `view` is a copy of where it was, so the two can be
    // compared after the flight.
    const engine::SceneObject& camera = room().GetActiveCamera()->object();
    const Vec3 view = camera.position();
    std::vector<BirdController::STATE> states;
    bird.OnChangeBirdStatus +=
        {this, [&](BirdController::STATE state) { states.push_back(state); }};

    // One answer for each of the birds 1 to 3, which are asked about in turn. An empty answer
    // means that the bird is at home.
    for (int i = 0; i < 3; ++i) {
        Deliver(IncomingBirdGetStatus());
    }
    // Forgets the changes that those answers caused, so the list begins with the tap.
    states.clear();

    nest.OnTap();
    nest.OnTap();
    EXPECT_EQ(Asked(OutputBirdFlyOut::Id), 1);
    BirdStatus flight{.idInstance = 7, .idBird = 1, .timeStampLeft = 12'000};
    Deliver(IncomingBirdFlyOut({flight}));
    Step(1);
    nest.OnTap();
    EXPECT_EQ(Asked(OutputBirdFlyOut::Id), 1) << "it is about to go";
    for (int i = 0; i < 10; ++i) {
        Step(1);
        TakePicture("bird_" + std::to_string(i));
    }
    // 11 seconds after the answer the bird is still out; 15 seconds later it has to be back.
    EXPECT_GT(glm::distance(bird.object().position(), home), 5);
    Step(15);
    TakePicture("bird_back");
    using enum BirdController::STATE;
    // FLYING_OUT is announced twice in one flight, so listeners must bear a repeat.
    EXPECT_THAT(states, testing::ElementsAre(FLYING_OUT, FLYING_OUT, COLLECTING, FLY_BACK, LANDING,
                                             IDLE, COLLECT_REWARD));
    EXPECT_EQ(bird.object().position(), home);
    EXPECT_LT(glm::distance(camera.position(), view), 0.1f);

    GameData::userInformation().energy = 0;
    nest.OnTap();
    EXPECT_EQ(Asked(OutputBirdCollectReward::Id), 1) << "a gift costs nothing";
    Deliver(IncomingBirdCollectReward(
        {GameData::userInformation().userId, 1, 7, {{ItemType::COMPONENT, 3, 4}}}));
    EXPECT_TRUE(bird.CanGoCollection());
    nest.OnTap();
    // Without energy the tap sends nothing, so the count is still that of the first flight.
    EXPECT_EQ(Asked(OutputBirdFlyOut::Id), 1) << "the next flight does";
}

// The answer about a bird at home doesn't name it, so a second question must wait.
TEST_F(ForestTest, BirdsAreAskedForOneByOne) {
    const auto bird = [&](int id) {
        return forest().GetBirdManager()->GetBirdControllerFromId(id);
    };
    const auto questions = [&] { return Asked(OutputBirdGetStatus::Id); };
    EXPECT_EQ(questions(), 1);
    // Nothing is known about the bird yet, so the tap has to be remembered: the request to fly is
    // sent only after an answer has come, and the count below is 1 without another tap.
    bird(1)->GetNestController()->OnTap();
    EXPECT_EQ(Asked(OutputBirdFlyOut::Id), 0);
    Deliver(IncomingBirdGetStatus());
    EXPECT_EQ(questions(), 2);
    Deliver(IncomingBirdGetStatus({BirdStatus{.idBird = 2, .timeStampLeft = 0}}));
    // 3'725'000 ms are 1 hour, 2 minutes and 5 seconds, so this bird is still away, while bird 2
    // with 0 left has its gift ready.
    Deliver(IncomingBirdGetStatus({BirdStatus{.idBird = 3, .timeStampLeft = 3'725'000}}));
    EXPECT_EQ(questions(), 3);
    EXPECT_EQ(Asked(OutputBirdFlyOut::Id), 1);
    EXPECT_TRUE(bird(1)->CanGoCollection() && bird(1)->initialized);
    EXPECT_TRUE(bird(2)->CanCollectReward());
    EXPECT_EQ(bird(3)->state(), BirdController::STATE::COLLECTING);
    room().GetCameraSystem()->SetDirectPosition(bird(3)->GetNestController()->object().position());
    Step(1);
    TakePicture("bird_away");
}

// If an old answer called the bird back, a tutorial that sends it out by itself would wait for
// ever.
TEST_F(ForestTest, AnOldAnswerCallsNoBirdBack) {
    BirdController& bird = *forest().GetBirdManager()->GetBirdControllerFromId(1);
    BirdStatus flight{.idBird = 1};
    flight.SetTutorialTime();
    bird.SetStateJumpToFlyOut(flight);
    Step(7);
    Deliver(IncomingBirdGetStatus()); // an old answer, from when it was at home
    EXPECT_FALSE(bird.CanGoCollection());
    Step(30);
    EXPECT_TRUE(bird.CanCollectReward());
}

TEST_F(ForestTest, ASilentServerHoldsNoBird) {
    BirdController& bird = *forest().GetBirdManager()->GetBirdControllerFromId(3);
    // The questions go out one by one, so those about the birds before it have to lapse first. All
    // three must do so within 31 seconds, which leaves about ten for each.
    Step(31);
    EXPECT_TRUE(bird.initialized);
    // A request to fly that gets no answer frees the bird within 11 seconds, and the second round
    // shows that this works more than once.
    for (int flight = 1; flight <= 2; ++flight) {
        bird.GetNestController()->OnTap();
        EXPECT_EQ(Asked(OutputBirdFlyOut::Id), flight);
        Step(11);
    }
}

// The server repeats a flight that the client has missed, even if the gift waits already.
TEST_F(ForestTest, ABirdIsBackFromAFlightThatIsOverAlready) {
    BirdController& bird = *forest().GetBirdManager()->GetBirdControllerFromId(1);
    bird.SetStateJumpToFlyOut(BirdStatus{.idBird = 1, .timeStampLeft = 0});
    Step(30);
    EXPECT_TRUE(bird.CanCollectReward());
}

TEST_F(ForestTest, ABirdFliesOnWhileThePhoneSleeps) {
    constexpr int Hour = 3600;
    BirdController& bird = *forest().GetBirdManager()->GetBirdControllerFromId(1);
    Deliver(IncomingBirdGetStatus({BirdStatus{.idBird = 1, .timeStampLeft = Hour * 1000}}));
    Step(1);
    // The clock jumps by an hour but only 11 seconds are stepped, so the return has to be reckoned
    // from the clock. UtcNow counts in seconds, timeStampLeft in milliseconds.
    world.SetUtcNow(world.UtcNow() + Hour);
    Step(10);
    EXPECT_TRUE(bird.CanCollectReward());
}

// --- Bubbles ---

TEST_F(ForestTest, BubblesBurstForEveryone) {
    BubbleManager& river = *forest().GetBubbleManager();
    const auto state = [&](int id) { return river.GetBubbleControllerFromId(id)->state(); };
    using enum BubbleController::STATE_BUBBLE;
    for (int id : {3, 4, 5}) {
        // Places 3, 4 and 5 now show the bubbles 43, 44 and 45.
        Deliver(IncomingShowBubble({id, 40 + id}));
    }
    room().GetCameraSystem()->SetDirectPosition({13, 3, 23});
    Step(1.5f);
    TakePicture("bubbles");
    river.GetBubbleControllerFromId(4)->OnTap();
    EXPECT_EQ(Asked(OutputBubbleComponentCollection::Id), 1);

    const std::vector<StructItemData> batteries{{ItemType::COMPONENT, 8, 2}};
    Deliver(IncomingBubbleComponentCollection({"other", 3, 43, batteries}));
    Deliver(
        IncomingBubbleComponentCollection({GameData::userInformation().userId, 4, 44, batteries}));
    Deliver(IncomingBubbleComponentCollection({"other", 5, 99, batteries}));
    EXPECT_EQ(state(3), SPLASH);
    EXPECT_EQ(state(4), SPLASH);
    EXPECT_EQ(state(5), NONE) << "another bubble than the one that is shown";
    Step(0.25f);
    TakePicture("splash");
    Step(0.8f);
    TakePicture("splash_bag");

    // There is no place 99, so the message is only logged.
    Deliver(IncomingShowBubble({99, 1}));
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("Invalid idBubble:99")));
    river.DisableShowBubble();
    // After DisableShowBubble a new bubble is not shown, and place 3 stays as its burst left it.
    Deliver(IncomingShowBubble({3, 50}));
    EXPECT_EQ(state(3), SPLASH);
    EXPECT_FALSE(river.GetBubbleControllerFromId(0)->canTap);
}

// --- Winter ---

struct WinterForestTest : ForestTest {
    // The season has to go through the constructor, because the forest is entered there, before
    // the body of a test runs.
    WinterForestTest() : ForestTest({SeasonalEventId::CHRISTMAS}) {}
};
TEST_F(ForestTest, SnowsOnlyAtChristmas) {
    EXPECT_FALSE(world.Find("SnowContainer/_particles"));
}
TEST_F(WinterForestTest, Snows) {
    Step(5);
    TakePicture("snow");
    EXPECT_TRUE(world.Find("SnowContainer/_particles"));
}

// --- Whoever stands behind a tree ---

TEST_F(ForestTest, TheCrownBeforeThePlayerLetsHimShineThrough) {
    const auto opacity = [&](int tree) {
        const auto& crown =
            *forest().GetTreeManager()->GetTreeFromId(tree)->object().FindBelow("Crown");
        // Looked up afresh on each call, so it also sees a material that the renderer has
        // exchanged.
        return crown.GetComponent<engine::MeshRenderer>()->material()->GetColor("_BaseColor").a;
    };
    const Vec3 before = me().object().position();
    const Vec3 tree = forest().GetTreeManager()->GetTreeFromId(80)->object().position();
    me().object().SetPosition(tree + Vec3(-1.7f, 0, 1.7f));
    Step(0.5f);
    TakePicture("behind_tree");
    EXPECT_NEAR(opacity(80), 0.33f, 0.01f);
    // The neighbour stays opaque, so the fading must not touch a material that the trees share.
    EXPECT_EQ(opacity(81), 1);
    me().object().SetPosition(before);
    Step(0.5f);
    EXPECT_EQ(opacity(80), 1);
}

// --- Prizes ---

TEST_F(ForestTest, EveryPrizeLiesWhereItCanBeSeen) {
    const engine::SceneObject& area = *room().outsideManager()->area();
    const std::string ground = area.FindPath("Ground")->Path();
    for (const auto* part : area.FindPath("Ground")->GetComponentsBelow<engine::MeshRenderer>()) {
        // Gives visible ground without a mesh collider one in its own shape, or the rays could
        // pass through it unnoticed.
        if (!part->object().GetComponent<engine::MeshCollider>())
            part->object().AddComponent<engine::MeshCollider>().SetMesh(part->mesh());
    }
    const Vec3 toViewer = -room().GetActiveCamera()->object().forward();
    for (const char* group : {"dropChest", "dropSeasonal", "dropSecondSeasonal"}) {
        for (const auto& place : area.FindPath(group)->children()) {
            // Raised by 0.3, so that the ray does not start in the ground that the prize lies on.
            const Vec3 prize = place->position() + Vec3(0, 0.3f, 0);
            // Looks at all hits and not just the nearest, because a tree may stand before a prize,
            // but ground behind that tree may still not hide it.
            for (const auto& hit : world.System<engine::Physics>().RaycastAll({prize, toViewer})) {
                const std::string before = hit.object->Path();
                EXPECT_FALSE(before.starts_with(ground)) << place->name() << ": " << before;
            }
        }
    }
}
