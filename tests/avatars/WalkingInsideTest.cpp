/*
 * Checks how the player's avatar walks and sits in a furnished room, from a tap to the pose in
 * which it ends. A tap is a ray cast into the world; its hits go through the camera's click event
 * to WalkInsideManager, which asks the server for a walk. The avatar then waits for the server's
 * steps, so the tests let time run before they look at its state, cell, clip and bones. Some tests
 * play the server's part and deliver steps or the seats of friends themselves.
 */
#include "avatars/RoomFixture.h"

#include "avatars/AvatarControllerInside.h"
#include "engine/animation/Animator.h"
#include "protocol/Deliver.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/walk/WalkInsideManager.h"

using engine::Vec3;
using State = AbstractAvatarController::State;

namespace {

// Notes the requests to walk and to sit down.
struct Requests : engine::Trackable, ISendTramaCallback {
    // Each noted request ends in a space, so a walk followed by a seat reads "WalkAvatars
    // UserSeatAction ".
    Requests() {
        Qelm_Multiuser::Instance().SuscribeSendTrama(this, OutputWalkAvatars::Id);
        Qelm_Multiuser::Instance().SuscribeSendTrama(this, OutputUserSeat::Id);
    }
    void SendTramaCallback(const Qelm_AbstractTrama& trama) override {
        text += std::string(trama.TramaID()) + " ";
    }
    std::string text;
};

class WalkingInside : public AvatarsInRoomTest {
protected:
    // The members below are built before this body runs, so this short run already includes the
    // avatar and the handling of taps.
    WalkingInside() { Run(0.1f); }

    static CameraSystem& Camera(engine::World& world) {
        auto& rig = world.AddObject("rig");
        rig.SetActive(false);
        return rig.AddComponent<CameraSystem>();
    }

    // What a finger on this point hits, seen from high above the south east.
    CameraSystem::Hits Under(const Vec3& point) {
        // For the point (3, 0, 4) the ray starts at (13, 12, -6) and slants down, so it can meet
        // tall things before it gets to the point.
        const Vec3 from = point + Vec3(10, 12, -10);
        const engine::Ray ray{from, glm::normalize(point - from)};
        return world.System<engine::Physics>().RaycastAll(ray);
    }
    void Tap(const Vec3& point) { camera.OnClickToWalk.Invoke(Under(point), true); }
    void Tap(const Tile& cell) { Tap(Matrix::GetVector3FromTile(cell)); }
    Tile CellOf(const AbstractAvatarController& avatar) {
        return {avatar.avatarData().gridx, avatar.avatarData().gridy, avatar.avatarData().gridz};
    }

    CameraSystem& camera = Camera(world);
    WalkInsideManager taps{camera, *avatars, *matrix};
    AbstractAvatarController& me = Enter(OfflineUser::Id(), {6, 5, 2});
    Requests requests;
};

} // namespace

// The avatar moves evenly over all cells, and a foot on the floor doesn't slide.
TEST_F(WalkingInside, GoesSmoothlyOnFeetThatDoNotSlide) {
    Tap(Tile{13, 5, 2});
    Run(0.9f);
    const engine::SceneObject* feet[] = {me.object().FindBelow("Foot_L"),
                                         me.object().FindBelow("Foot_R")};
    const auto places = [&] {
        return std::array{me.object().position(), feet[0]->position(), feet[1]->position()};
    };
    // Sixty steps of 1/60 s make one second, which has to lie wholly within the walk: begun before
    // the first frame and not over by the last.
    constexpr int frames = 60;
    int planted = 0;
    for (int frame = 0; frame < frames; ++frame) {
        const auto before = places();
        world.Step(1 / 60.0f);
        const auto now = places();
        // The distance of one frame times 60 is the speed per second. The expected 0.5 / 0.3 is
        // about 1.67, or 0.028 in a frame.
        EXPECT_NEAR(glm::distance(before[0], now[0]) * 60, 0.5f / 0.3f, 0.1f) << frame;
        // The way from cell 6 to cell 13 runs along z, so only z is compared. The foot that moves
        // less must stay within 0.002 while the body moves 0.028; the comparison then adds 1,
        // otherwise 0.
        planted +=
            std::min(std::abs(before[1].z - now[1].z), std::abs(before[2].z - now[2].z)) < 0.002f;
    }
    EXPECT_GT(planted, frames / 2);
}

TEST_F(WalkingInside, ArrivesInTheCellThatWasTapped) {
    Tap(Tile{9, 8, 2});
    EXPECT_EQ(me.state(), State::IDLE) << "it waits for the server's step";
    Run(0.4f);
    EXPECT_EQ(me.state(), State::WALKING);
    EXPECT_EQ(me.GetAnimator()->clipName(), "TK_walk1");
    Run(2);
    EXPECT_EQ(me.state(), State::IDLE);
    EXPECT_EQ(CellOf(me), (Tile{9, 8, 2}));
    EXPECT_LT(glm::distance(me.object().position(), Matrix::GetVector3FromTile(9, 8, 2)), 0.03f);
    // The matrix must agree with the avatar: the new cell holds the user's id, and the cell where
    // the walk began is free again.
    EXPECT_EQ(matrix->GetAvatar(9, 8, 2), OfflineUser::Id());
    EXPECT_EQ(matrix->GetAvatar(6, 5, 2), "");

    Tap(Tile{9, 8, 2});
    EXPECT_EQ(requests.text, "WalkAvatars ") << "it is there already";
}

// Whichever way the chair is turned, the avatar ends up sitting on it.
TEST_F(WalkingInside, SitsDownOnTheChairThatWasTapped) {
    for (const FlipTypes flip : {FlipTypes::G0, FlipTypes::G90, FlipTypes::G180, FlipTypes::G270}) {
        ObjectRoomController& chair = Put("Chair_a", {8, 8, 2}, flip);
        Run(0.1f);
        // From the second round on, the text still holds the walk away from the last chair.
        requests.text.clear();
        const Vec3 seat = Matrix::GetVector3FromTile(8, 8, 2) + Vec3(0, 0.45f, 0);
        Tap(seat);
        EXPECT_TRUE(me.structureForSeat().active);
        Run(4);
        EXPECT_EQ(requests.text, "WalkAvatars UserSeatAction ");
        EXPECT_EQ(me.state(), State::SEATED);
        EXPECT_EQ(me.GetAnimator()->clipName(), "TK_seated");
        // The first check gives the hips the height of the seat, so its 0.1 limits only the offset
        // in the floor plane. The height has a wider limit of its own.
        const Vec3 hips = me.object().FindBelow("Hips")->position();
        EXPECT_LT(glm::distance(Vec3(hips.x, seat.y, hips.z), seat), 0.1f) << int(flip);
        EXPECT_LT(std::abs(hips.y - seat.y), 0.2f);

        // He has to get up before the chair is removed, so that the next round can put a chair
        // into the same cell, turned another way.
        Tap(Tile{5, 5, 2});
        Run(4);
        EXPECT_EQ(me.state(), State::IDLE);
        EXPECT_TRUE(objects->RemoveObject(chair.roomObjectData().idInstance));
    }
}

// Whichever way the bench is turned, a tap on the free seat beside the friend leads there, and a
// tap on the friend herself selects her.
TEST_F(WalkingInside, SitsDownBesideAFriend) {
    for (const FlipTypes flip : {FlipTypes::G0, FlipTypes::G90, FlipTypes::G180, FlipTypes::G270}) {
        ObjectRoomController& bench = Put("Small_bench_a", {8, 8, 2}, flip);
        const std::vector<Tile> places = bench.GetPossiblesPositionsForSeat();
        auto& eve = Enter("Eve", places[0]);
        avatars->SetSeat("Eve", "", 0);
        Run(1);
        const Vec3 hips = eve.object().FindBelow("Hips")->position();
        EXPECT_EQ(CameraSystem::GetAvatarUnderRay(Under(hips)), &eve) << int(flip);

        const Vec3 first = Matrix::GetVector3FromTile(places[0]);
        // The step from one place to the next, taken 1.2 times from Eve's hips, lands on the free
        // place but a little farther from her body. The check that the ray misses her comes before
        // the tap that relies on it.
        const Vec3 aside = Matrix::GetVector3FromTile(places[1]) - first;
        const Vec3 seat = Vec3(hips.x, first.y + 0.45f, hips.z) + aside * 1.2f;
        EXPECT_EQ(CameraSystem::GetAvatarUnderRay(Under(seat)), nullptr) << int(flip);
        Tap(seat);
        Run(5);
        EXPECT_EQ(me.state(), State::SEATED) << int(flip);
        EXPECT_EQ(CellOf(me), places[1]) << int(flip);

        eve.SetStateIdle();
        const Vec3 legs = eve.object().position() + Vec3(0, 0.3f, 0);
        EXPECT_EQ(CameraSystem::GetAvatarUnderRay(Under(legs)), &eve) << "she stands again";
        Tap(Tile{5, 5, 2});
        Run(4);
        EXPECT_TRUE(avatars->RemoveAvatar("Eve"));
        EXPECT_TRUE(objects->RemoveObject(bench.roomObjectData().idInstance));
    }
}

TEST_F(WalkingInside, TakesTheNextPlaceWhenAFriendIsFaster) {
    const ObjectRoomController& bench = Put("Small_bench_a", {12, 8, 2});
    const std::vector<Tile> places = bench.GetPossiblesPositionsForSeat();
    Run(0.1f);
    Tap(Matrix::GetVector3FromTile(12, 8, 2) + Vec3(0, 0.45f, 0));
    // He is still on his way when the server says that Eve sits, and he must turn to the other
    // place without a new tap.
    Run(1);
    Enter("Eve", places[0]);
    Deliver(IncomingUserSeat({.idUser = "Eve", .idInstance = bench.roomObjectData().idInstance}));
    Run(5);
    EXPECT_EQ(me.state(), State::SEATED);
    EXPECT_EQ(CellOf(me), places[1]);
}

TEST_F(WalkingInside, TakesTheNextPlaceWhenHeIsJustPassingAFriend) {
    const ObjectRoomController& bench = Put("Small_bench_a", {12, 8, 2});
    const std::vector<Tile> places = bench.GetPossiblesPositionsForSeat();
    Enter("Eve", places[0]);
    Run(0.1f);
    // This step puts him into the cell that Eve occupies. That must not count as having reached a
    // seat: the tap still has to ask for a walk, and not yet for a seat.
    Deliver(IncomingWalkAvatars({{{OfflineUser::Id(), places[0], 0}}}));
    Tap(Matrix::GetVector3FromTile(12, 8, 2) + Vec3(0, 0.45f, 0));
    EXPECT_EQ(requests.text, "WalkAvatars ");
    Run(5);
    EXPECT_EQ(me.state(), State::SEATED);
    EXPECT_EQ(CellOf(me), places[1]);
}

// The bench was full when he tapped it, so he looks for no other place when his friends sit down.
TEST_F(WalkingInside, IsNotLedBackToAFullBench) {
    const ObjectRoomController& bench = Put("Small_bench_a", {12, 8, 2});
    const std::vector<Tile> places = bench.GetPossiblesPositionsForSeat();
    Enter("Eve", places[0]);
    Enter("Tom", places[1]);
    Run(0.1f);
    Tap(Matrix::GetVector3FromTile(12, 8, 2) + Vec3(0, 0.45f, 0));
    // The built-in server would let him walk into a friend; a real one refuses.
    LocalMultiuser::Instance().CleanArrayTileWalk();
    Run(1);
    requests.text.clear();
    for (const char* each : {"Eve", "Tom"}) {
        Deliver(
            IncomingUserSeat({.idUser = each, .idInstance = bench.roomObjectData().idInstance}));
    }
    EXPECT_EQ(requests.text, "");
}

TEST_F(WalkingInside, TapsThatDoNotWalk) {
    Tap(Vec3(2, 1.8f, 0.25f)); // a wall
    Tap(Vec3(40, 0, 40));      // nothing
    Put("Lamp_a", {9, 9, 2});
    Run(0.1f);
    Tap(Matrix::GetVector3FromTile(9, 9, 2) + Vec3(0, 1, 0)); // switches the lamp
    // The hold is kept in a variable so that it lasts over the tap. The one check at the end
    // covers all the taps, since a single walk request would leave text.
    const auto hold = taps.canWalk.Hold();
    Tap(Tile{9, 5, 2});
    EXPECT_EQ(requests.text, "");
}

TEST_F(WalkingInside, CheersOnWhenItArrives) {
    Tap(Tile{7, 5, 2});
    Run(0.4f);
    EXPECT_EQ(me.state(), State::WALKING);
    // The cheer is asked for in the middle of the step and must not get lost when the walk ends.
    me.Victory();
    Run(1);
    EXPECT_EQ(me.GetAnimator()->clipName(), "TK_victory");
}

TEST_F(WalkingInside, WhoFallsGetsNoFurther) {
    Tap(Tile{13, 5, 2});
    Run(0.9f);
    me.Fall(-12, 1, 0.5f);
    Run(0.5f);
    const Vec3 at = me.object().position();
    EXPECT_LT(at.z, Matrix::GetVector3FromTile(11, 5, 2).z);
    Run(1.4f);
    const Vec3 below = me.object().position();
    // Only the height may differ: x and z must be exactly those of 1.4 s before, so nothing of the
    // walk goes on during the fall.
    EXPECT_EQ(Vec3(below.x, at.y, below.z), at);
    EXPECT_LT(below.y, at.y - 2);
}

// Each step from the server begins in a cell. An avatar that is far from that cell is put there at
// once, because that is where others see it.
TEST_F(WalkingInside, JumpsOnlyWhenLeftFarBehind) {
    // A step names the cell it leads to and a direction, from which its start follows: orientation
    // 4 into (12, 12) begins in (11, 12). No time runs after the delivery, so the exact position
    // shows a jump and not a quick walk.
    const auto step = [](const std::string& user, const Tile& to, int orientation) {
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
            IncomingWalkAvatars({{{user, to, orientation}}}));
    };
    auto& other = Enter("other", {6, 9, 2});
    step("other", {12, 12, 2}, 4);
    EXPECT_EQ(other.object().position().z, Matrix::GetVector3FromTile(11, 12, 2).z);
    // This message leaves "other" out, and that alone ends its walk.
    step("somebody else", {12, 13, 2}, 5);
    EXPECT_EQ(CellOf(other), (Tile{12, 12, 2}));
    EXPECT_EQ(other.state(), State::IDLE) << "its way has ended";
    step("other", {12, 12, 99}, 44);
    EXPECT_TRUE(log.Has("invalid orientation"));
}
