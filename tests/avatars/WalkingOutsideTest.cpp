/*
 * Checks walking in the park, where avatars move freely over a navigation mesh instead of from
 * cell to cell. The player is sent to stations, traders or points on the ground, and the goals
 * that go to the server are collected for comparison. Several tests are about two avatars with the
 * same goal: which one keeps the place and which one makes room. The mesh is set before anyone
 * enters, and positions are read after enough time has run for the walk to end.
 */
#include "avatars/RoomFixture.h"

#include "avatars/AvatarControllerOutside.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "protocol/avatar/Walking.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/walk/NpcClickController.h"
#include "rooms/walk/WalkOutsideManager.h"

using engine::Vec3;

namespace {

// A station that is reached at 1.5 units from its middle. It counts its taps, so a test can tell a
// tap on arrival from one that comes too early or twice.
struct Tree : AbstractStationController {
    StationType stationType() const override { return StationType::TREE; }
    float minDistance() const override { return 1.5f; }
    Vec3 GetDestinationPoint() const override { return object().position(); }
    int GetId() const override { return 0; }
    void OnTap() override { ++taps; }
    std::string_view gesture() const override { return "Shake"; }
    int taps = 0;
};

// Writes down the calls it gets, in order. While isNear is false a click has to lead to a walk;
// once it is true, to the talk itself.
struct Trader : GenericNpcController {
    bool CanTap() const override { return isNear; }
    void OnNPCClicked() override { log += "talks "; }
    Vec3 GetWalkPosition() const override { return {0, 0, 5}; }
    void WalkToNpc() override { log += "awaits "; }
    void CancelWalkToNpc() override { log += "forgets "; }
    bool isNear = false;
    std::string log;
};

// Notes the goal of every walk that is sent to the server.
struct Targets : engine::Trackable, ISendTramaCallback {
    Targets() { Qelm_Multiuser::Instance().SuscribeSendTrama(this, OutputWalkOutside::Id); }
    void SendTramaCallback(const Qelm_AbstractTrama& trama) override {
        // The only subscription is to the id of this type, so the cast fits; with a reference, a
        // wrong type would throw.
        const auto& walk = dynamic_cast<const OutputWalkOutside&>(trama);
        points.emplace_back(walk.positionx, walk.positiony, walk.positionz);
    }
    std::vector<Vec3> points;
};

// The park, as a level meadow.
class WalkingOutside : public AvatarsInRoomTest {
protected:
    WalkingOutside() : AvatarsInRoomTest(RoomInformation::Park) {
        // A square of 60 by 60 units at height 0, split along its diagonal into the triangles 0,
        // 1, 2 and 0, 2, 3.
        const engine::NavGeometry meadow{{{-30, 0, -30}, {-30, 0, 30}, {30, 0, 30}, {30, 0, -30}},
                                         {0, 1, 2, 0, 2, 3}};
        world.System<engine::Navigation>().SetMesh(engine::NavMesh::Build(meadow));
        room.initialPositionOutside = {0, 0, 0};
    }

    Targets targets;
};

} // namespace

TEST_F(WalkingOutside, StopsAtTheStationAndTapsItOnce) {
    auto& me = Enter(OfflineUser::Id(), {});
    auto& tree = world.AddObject("tree").AddComponent<Tree>();
    tree.object().SetPosition({10, 0, 0});
    me.avatarComponentCollectionController().TapStation(tree);
    Run(1);
    EXPECT_EQ(me.GetAnimator()->clipName(), "TK_run");
    EXPECT_EQ(tree.taps, 0);
    bool shook = false;
    // The gesture is over before the end, so the clip is looked at every 0.1 s for 5 s instead of
    // once.
    for (int i = 0; i < 50; ++i) {
        Run(0.1f);
        shook |= me.GetAnimator()->clipName() == "TK_shake";
    }
    EXPECT_EQ(tree.taps, 1);
    EXPECT_TRUE(shook) << "though it came running";
    EXPECT_NEAR(me.object().localEuler().y, 90, 1) << "it looks at the tree";
    const Vec3 stop = me.object().position();
    // The tree stands at x = 10 and its reach is 1.5, so he stops at 8.5. Two goals were sent:
    // first the tree itself, then the place where he really stopped.
    EXPECT_NEAR(stop.x, 8.5f, 0.1f);
    ASSERT_EQ(targets.points.size(), 2u);
    EXPECT_LT(glm::distance(targets.points[0], Vec3(10, 0, 0)), 0.01f);
    EXPECT_LT(glm::distance(targets.points[1], stop), 0.1f);
    EXPECT_EQ(me.GetAnimator()->clipName(), "TK_idle2");

    // No time runs between this call and the check: within reach, the tap comes at once and
    // without a walk.
    me.avatarComponentCollectionController().TapStation(tree);
    EXPECT_EQ(tree.taps, 2) << "in reach already";
}

TEST_F(WalkingOutside, FriendsWhoComeTheSameWayStandSideBySide) {
    auto& me = Enter(OfflineUser::Id(), {});
    auto& first = Enter("first", {});
    // The friend stands exactly where the player would stop, at 10 - 1.5 = 8.5.
    first.object().SetPosition({8.5f, 0, 0});
    auto& tree = world.AddObject("tree").AddComponent<Tree>();
    tree.object().SetPosition({10, 0, 0});
    me.avatarComponentCollectionController().TapStation(tree);
    Run(6);
    EXPECT_EQ(tree.taps, 1);
    EXPECT_GT(glm::distance(me.object().position(), first.object().position()), 0.8f);
}

// Each device decides while both are still on their way: they must agree on who makes room.
TEST_F(WalkingOutside, OfTwoWhoComeAtOnceOneMakesRoom) {
    // Plays the same scene with a friend of another id. Both avatars are removed at the end, so
    // that the second scene starts from the same places as the first.
    const auto stopOf = [this](const std::string& other) {
        auto& me = Enter(OfflineUser::Id(), {});
        auto& friendOfMine = Enter(other, {});
        friendOfMine.object().SetPosition({-0.5f, 0, 0.5f});
        auto& tree = world.AddObject("tree").AddComponent<Tree>();
        tree.object().SetPosition({10, 0, 0});
        me.avatarComponentCollectionController().TapStation(tree);
        // Unlike the call on the object above, which places the friend at once, this gives the
        // friend a goal to walk to.
        friendOfMine.SetPosition(Vec3(10, 0, 0));
        Run(6);
        EXPECT_EQ(tree.taps, 1);
        const Vec3 stop = me.object().position();
        avatars->RemoveAvatar(other);
        avatars->RemoveAvatar(OfflineUser::Id());
        return stop;
    };
    // In ASCII "~" comes after letters and digits and "!" before them, so the two ids sort on
    // either side of an ordinary one. Against "~" the player keeps his place at 8.5; against "!"
    // he gives way.
    const Vec3 first = stopOf("~"), second = stopOf("!");
    EXPECT_NEAR(first.x, 8.5f, 0.1f);
    EXPECT_GT(glm::distance(first, second), 0.9f);
}

TEST_F(WalkingOutside, OfTwoWhoRunForTheSameThingOneMakesRoom) {
    const Vec3 cookie(5, 0, 0);
    const auto stopOf = [&](const std::string& other, const Vec3& start, const Vec3& end) {
        auto& me = Enter(OfflineUser::Id(), {});
        auto& friendOfMine = Enter(other, {});
        friendOfMine.object().SetPosition(start);
        friendOfMine.SetPosition(end);
        me.avatarComponentCollectionController().WalkTo(cookie);
        Run(4);
        const float apart = glm::distance(me.object().position(), cookie);
        avatars->RemoveAvatar(other);
        avatars->RemoveAvatar(OfflineUser::Id());
        return apart;
    };
    // The player has 5 units to go. A friend from x = -1 has 6, and the ids decide; one from x = 1
    // has 4, is there first and keeps the place even as "~". A friend who merely stands 0.7 beside
    // the goal doesn't drive him off it.
    EXPECT_NEAR(stopOf("~", {-1, 0, 0}, cookie), 0, 0.1f) << "the other one will";
    EXPECT_GT(stopOf("!", {-1, 0, 0}, cookie), 0.9f);
    EXPECT_GT(stopOf("~", {1, 0, 0}, cookie), 0.9f) << "who was there first stays";
    const Vec3 beside = cookie + Vec3(0, 0, 0.7f);
    EXPECT_NEAR(stopOf("!", beside, beside), 0, 0.1f) << "he wants to stand by his friend";
}

TEST_F(WalkingOutside, OthersGoWhereTheServerSays) {
    auto& me = Enter(OfflineUser::Id(), {});
    auto& other = Enter("other", {});
    const auto push = [](const std::string& user) {
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingWalkOutside({user, 0, 0, 8}));
    };
    push("other");
    // The same message for the player's own id must change nothing, hence the exact 0 for z.
    push(OfflineUser::Id());
    Run(4);
    EXPECT_NEAR(other.object().position().z, 8, 0.05f);
    EXPECT_EQ(me.object().position().z, 0) << "its own way is the player's";
}

TEST_F(WalkingOutside, TapsGoToStationsThenTradersThenTheGround) {
    Enter(OfflineUser::Id(), {});
    auto& rig = world.AddObject("rig");
    rig.SetActive(false);
    auto& camera = rig.AddComponent<CameraSystem>();
    WalkOutsideManager taps(camera, *avatars, *matrix);
    // Passes on hits in the given order, all at the point (3, 0, 0), and returns only the goals
    // sent by this one tap.
    const auto tap = [&](std::initializer_list<engine::SceneObject*> under) {
        CameraSystem::Hits hits;
        for (engine::SceneObject* object : under) {
            hits.push_back({.object = object, .point = {3, 0, 0}});
        }
        targets.points.clear();
        camera.OnClickToWalk.Invoke(hits, true);
        return targets.points;
    };
    auto& ground = world.AddObject("Collider");
    auto& tree = world.AddObject("tree").AddComponent<Tree>();
    tree.object().SetPosition({9, 0, 0});
    auto& crown = tree.object().AddChild("crown");
    auto& stall = world.AddObject("stall");
    auto& trader = stall.AddComponent<Trader>();
    NpcClickController& click = stall.AddComponent<NpcClickController>();
    click.SetNpcController(trader);

    // The station wins though the ground is hit first, and a hit on the crown counts for the tree
    // above it.
    EXPECT_EQ(tap({&ground, &crown}), std::vector{Vec3(9, 0, 0)});
    tree.canTap = false;
    // A tree that can't be tapped is passed over, so the trader behind it gives the goal.
    EXPECT_EQ(tap({&crown, &stall, &ground}), std::vector{Vec3(0, 0, 5)});
    EXPECT_EQ(tap({&ground}), std::vector{Vec3(3, 0, 0)});
    tap({&stall});
    tree.canTap = true;
    tap({&crown});
    const auto hold = taps.canWalk.Hold();
    EXPECT_TRUE(tap({&ground}).empty());
    // Talking to a trader who is near needs no walk, so it works while walking is held.
    trader.isNear = true;
    EXPECT_TRUE(tap({&stall}).empty());
    // Each walk to the trader was followed by a tap elsewhere, first on the ground and then on the
    // tree, and both times he was told to forget it. The tap while he is near adds the talk.
    EXPECT_EQ(trader.log, "awaits forgets awaits forgets talks ");
}
