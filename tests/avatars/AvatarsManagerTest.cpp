/*
 * Lets avatars into a furnished room and drives them through the manager. Some tests call the
 * manager or the avatar directly, another delivers server messages to the subscribers without a
 * connection. The results are read from the avatar's state and clip, the room's matrix, the log
 * and the captured analytics.
 */
#include "avatars/RoomFixture.h"

#include "engine/animation/Animator.h"
#include "protocol/avatar/Actions.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/user/UserStatistics.h"
#include "support/AnalyticsCapture.h"

using State = AbstractAvatarController::State;

class Avatars : public AvatarsInRoomTest {
protected:
    static void Push(const Qelm_AbstractIncomingTrama& trama) {
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(trama);
    }
};

TEST_F(Avatars, ComeAndGo) {
    auto& me = Enter(OfflineUser::Id(), {6, 5, 2});
    Enter("twice", {7, 5, 2});
    Enter("twice", {8, 5, 2});
    EXPECT_EQ(avatars->myAvatarController(), &me);
    // With two avatars under one id, the search finds the first, at 7, while removal takes the
    // latest, at 8. A third removal finds nobody and returns false.
    EXPECT_EQ(avatars->GetAvatar("twice")->avatarData().gridx, 7);
    EXPECT_TRUE(avatars->RemoveAvatar("twice"));
    EXPECT_EQ(matrix->GetAvatar(8, 5, 2), "") << "who came last has gone";
    EXPECT_TRUE(avatars->RemoveAvatar("twice"));
    EXPECT_FALSE(avatars->RemoveAvatar("twice"));
    EXPECT_EQ(avatars->GetAvatarUserInformation("twice"), nullptr);

    const AvatarData& lost = Enter("lost", {400, 5, 2}).avatarData();
    EXPECT_TRUE(log.Has("invalid position"));
    EXPECT_EQ(lost.gridx, room.initialPosition.gridx);
}

TEST_F(Avatars, DoWhatTheServerSays) {
    auto& avatar = Enter("1002", {6, 5, 2});
    AnalyticsCapture analytics;
    Push(IncomingUserPlayAnimation({"1002", 1}));
    EXPECT_EQ(avatar.GetAnimator()->clipName(), "TK_wave");
    EXPECT_EQ(avatar.state(), State::ANIMATION);
    Push(IncomingUserSeat({"1002", "", 0}));
    EXPECT_EQ(avatar.state(), State::ANIMATION) << "there is no seat";
    Push(IncomingUserLevelUp({"1002", 7}));
    EXPECT_EQ(avatar.userInformation().level, 7);
    // The loss of energy is reported once. The unknown user in the same message causes neither an
    // event nor a log line.
    Push(IncomingChangeAvatarStatistic(
        {{{"1002", UserStatistic::ENERGY, 0, -5}, {"nobody", UserStatistic::ENERGY, 0, 0}}}));
    EXPECT_THAT(analytics.events(), testing::ElementsAre("custom_run_out_of_energy"));
    EXPECT_THAT(log.lines, testing::IsEmpty());
    Push(IncomingUserPlayAnimation({"nobody", 1}));
    EXPECT_TRUE(log.Has("id Avatar not Found"));

    Run(4);
    EXPECT_EQ(avatar.GetAnimator()->clipName(), "TK_idle2") << "only the disco's people dance";
}

TEST_F(Avatars, FallAfterTwiceTheDelay) {
    auto& avatar = Enter("loser", {6, 5, 2});
    const float height = avatar.object().position().y;
    // The delay of 0.5 counts twice, so the drop starts after 1 second: at 0.6 only the clip has
    // changed, at 1.5 the avatar is lower, and at 2.1 it is switched off.
    avatar.Fall(-12, 1, 0.5f);
    Run(0.6f);
    EXPECT_EQ(avatar.GetAnimator()->clipName(), "TK_fall");
    EXPECT_EQ(avatar.object().position().y, height);
    Run(0.9f);
    EXPECT_LT(avatar.object().position().y, height - 0.5f);
    Run(0.6f);
    EXPECT_FALSE(avatar.object().isActive());
}
