/*
 * Follows the player into rooms and out of them again, on the normal path and when the server or
 * the player himself gets in the way. A test enters with Enter, asks the RoomSceneManager to leave
 * or delivers a server message, steps the world, and then reads the scene name to learn where the
 * player ended up. StubbornServer stands in front of the offline server to disturb one chosen
 * request. Event handlers subscribed before Enter let a test act in the middle of the loading, at
 * moments that can't be reached from outside.
 */
#include "rooms/scene/Fixture.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "avatars/AvatarsManager.h"
#include "engine/render/Light.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "protocol/Deliver.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/OutsideManager.h"
#include "support/AnalyticsCapture.h"
#include "support/Pictures.h"
#include "support/SilentServer.h"

#include <cstdlib>

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// ROOM_PICTURES=/tmp draws the rooms.
TEST_F(RoomSceneTest, EveryKindOfRoomCanBeEntered) {
    const char* folder = std::getenv("ROOM_PICTURES");
    // A device is set up just when pictures are wanted, so the normal run doesn't ask for one.
    if (folder) TestDevice();
    for (int type : {0, 1, 2, 3, 4, 5, RoomInformation::Park, RoomInformation::Forest}) {
        SCOPED_TRACE(type);
        // The outdoor types start at Park, so this comparison selects both the scene type and
        // whether an area has to be there.
        const bool isOutside = type >= RoomInformation::Park;
        Enter(type, isOutside ? TypeScene::Outside : TypeScene::PrivateRoom);
        EXPECT_TRUE(room().isReady);
        EXPECT_EQ(room().outsideManager()->area() != nullptr, isOutside);
        EXPECT_TRUE(room().avatarsManager()->myAvatarController());
        if (folder) SavePicture(world, std::string(folder) + "/" + std::to_string(type) + ".png");
    }
    // Checked once after the loop, so a complaint from any of the eight rooms fails the test.
    EXPECT_THAT(log.lines, Not(Contains(HasSubstr("Can not"))));
}

TEST_F(RoomSceneTest, TheDiscoIsOpenAtNight) {
    // Reads the sky that was added last, and needs at least one to be there.
    const auto sky = [&] { return world.System<Stage>().skies.back()->material->name(); };
    Enter(RoomInformation::Loft);
    EXPECT_EQ(sky(), "Sky_day") << "at home in the same building";
    // The room type is the same as before. What differs is the public scene type and the room id.
    Enter(RoomInformation::Loft, TypeScene::PublicRoom, "-M_hWKvmqFu2Lv5qlGnN");
    EXPECT_EQ(sky(), "Sky_disco");
}

// A server that takes some requests and leaves them unanswered, or refuses them.
struct StubbornServer : Trackable, SilentServer {
    explicit StubbornServer(std::string_view command, bool refuses = false)
        : command(command), refuses(refuses) {
        // It takes over the connection on construction. A test therefore declares it just before
        // the step that it should disturb.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(this);
    }
    void Send(const Qelm_AbstractTrama& trama) override {
        if (trama.TramaID() != command) return LocalMultiuser::Instance().Send(trama);
        // The refusal is a failed join whatever the command was, so refuses makes sense for the
        // join request alone. Without it the request is swallowed and no answer follows.
        if (refuses) Deliver(IncomingJoinRoom::Failed());
    }
    std::string_view command;
    bool refuses;
};

TEST_F(RoomSceneTest, WhateverGoesWrongLeadsBackToTheHub) {
    {
        StubbornServer server(OutputJoinRoomRequest::Id, true);
        Enter(0);
        EXPECT_EQ(world.sceneName(), "ZaredoZaded") << "refused";
    }
    {
        StubbornServer server(OutputJoinRoomRequest::Id);
        Enter(0);
        EXPECT_EQ(world.sceneName(), "RoomScene");
        // Enter has already stepped 3 seconds, so the join has gone unanswered for about 23 when
        // the scene is checked.
        Step(20);
        EXPECT_EQ(world.sceneName(), "ZaredoZaded") << "no answer to the join";
        EXPECT_EQ(server.state, Qelm_ConnectionState::CONNECTION_LOST)
            << "nobody knows where the server has the player";
        // The same server is still installed and its state is lost by now. The 3 seconds inside
        // Enter are enough here, where the first try was still in the room scene after them.
        Enter(0);
        EXPECT_EQ(world.sceneName(), "ZaredoZaded") << "without a connection nobody waits";
    }
    {
        StubbornServer slow(OutputJoinRoomRequest::Id);
        Enter(0);
        // The first server has swallowed the join, so the room is still waiting. This one takes
        // its place and swallows the leave, and then the offline server answers a join that is
        // sent by hand. That late answer must not keep the player in the room he has turned away
        // from.
        StubbornServer server(OutputUserLeaveRoom::Id); // he isn't in the room yet
        room().GetRoomSceneManager()->TryGoToZaredoZaded();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
        Qelm_Multiuser::Instance().Send(OutputJoinRoomRequest());
        Step(0.1f);
        EXPECT_EQ(world.sceneName(), "ZaredoZaded") << "back key while the room was loaded";
    }
    {
        StubbornServer server(OutputUserLeaveRoom::Id);
        Enter(0);
        room().GetRoomSceneManager()->TryGoToZaredoZaded();
        // The leave is never answered, so the way back must open by waiting alone.
        Step(21);
        EXPECT_EQ(world.sceneName(), "ZaredoZaded") << "no answer to the leave";
    }
    // The servers above lived in their own blocks and are gone, so a living one has to be
    // installed before the next room is entered.
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    Enter(0);
    Deliver(IncomingConnectionLost());
    Step(0.1f);
    EXPECT_EQ(world.sceneName(), "ZaredoZaded") << "lost connection";
}

TEST_F(RoomSceneTest, WhoTurnsBackWhileItLoadsNeverSeesTheRoom) {
    StubbornServer slow(OutputUserLeaveRoom::Id);
    // The server also serves as the owner of the handler, which is why it derives from Trackable.
    // The handler leaves just before the room would become ready, and the swallowed leave keeps
    // the player between the two scenes, where the loader has to stay closed over the room.
    RoomSceneManager::OnCurrenRoomReadyBefore +=
        {&slow, [] { room().GetRoomSceneManager()->TryGoToZaredoZaded(); }};
    Enter(0);
    EXPECT_FALSE(room().isReady);
    EXPECT_TRUE(UI_LoaderScreen::Instance()->isOpen());
}

TEST_F(RoomSceneTest, WhoLeavesAsTheMusicBeginsDoesNotTakeItAlong) {
    // The asset system belongs to the world, so it is an owner that lasts through the scene
    // changes of this test.
    Trackable* const owner = &world.System<Assets>();
    const auto leave = [](bool&) { room().GetRoomSceneManager()->TryGoToZaredoZaded(); };
    // OnMusic belongs to the room, which doesn't exist before Enter. The outer handler therefore
    // subscribes the inner one as soon as there is a room, ahead of the music.
    RoomSceneManager::OnCurrenRoomReadyBefore += {owner, [=] { room().OnMusic += {owner, leave}; }};
    Enter(0);
    EXPECT_EQ(world.sceneName(), "ZaredoZaded");
    EXPECT_FALSE(AudioManager::Instance().IsAudioSourcePlaying(AUDIO_SOURCE_TYPE::MUSIC2));
}

TEST_F(RoomSceneTest, ComesAndGoes) {
    AnalyticsCapture analytics;
    std::vector<std::string> heard;
    Trackable* const owner = &world.System<Assets>();
    RoomSceneManager::OnCurrenRoomReadyBefore +=
        {owner, [&] { heard.push_back(room().isReady ? "late" : "before"); }};
    RoomSceneManager::OnCurrenRoomReady +=
        {owner, [&] { heard.push_back(room().isReady ? "ready" : "early"); }};
    RoomSceneManager::OnGoToZaredoZaded += {owner, [&] { heard.push_back("hub"); }};

    Enter(0);
    // This goes straight from room to room without the hub, so "hub" may be heard just once, at
    // the end.
    room().GetRoomSceneManager()->TryGoToSpecificRoom({.roomType = 2, .typeScene = 1});
    Step(3);
    EXPECT_EQ(room().roomData().idRoom, 2);
    room().GetRoomSceneManager()->TryGoToZaredoZaded();
    Step(0.1f);
    EXPECT_EQ(world.sceneName(), "ZaredoZaded");
    EXPECT_EQ(CurrentRoom::Instance(), nullptr);
    EXPECT_THAT(heard, ElementsAre("before", "ready", "before", "ready", "hub"));
    // An advert that is ready meanwhile is reported too.
    std::erase_if(analytics.events(),
                  [](auto& event) { return !event.starts_with("custom_level"); });
    // The first end carries levelName=2, the room he is heading for, although he is leaving 0. On
    // the way to the hub the level stays 2, so the last start and end agree.
    EXPECT_THAT(analytics.events(), ElementsAre("custom_level_start typeScene=1 levelName=0",
                                                "custom_level_end typeScene=1 levelName=2",
                                                "custom_level_start typeScene=1 levelName=2",
                                                "custom_level_end typeScene=1 levelName=2"));
}

TEST_F(RoomSceneTest, ShowsWhoComesAndGoes) {
    Enter(0);
    EnteredUser guest;
    guest.avatarData.userInformation.userId = "guest";
    // The guest needs a cell inside the room.
    guest.avatarData.gridx = 10;
    guest.avatarData.gridy = 6;
    guest.avatarData.gridz = 2;
    Deliver(IncomingUserEnterRoom(guest));
    ASSERT_TRUE(room().avatarsManager()->GetAvatar("guest"));
    EXPECT_FALSE(room().avatarsManager()->GetAvatar("guest")->isMyAvatar());
    Deliver(IncomingUserLeaveRoom({"guest"}));
    // The avatar is looked up again after a few frames, so its removal needn't be finished when
    // the message is delivered.
    Step(0.1f);
    EXPECT_FALSE(room().avatarsManager()->GetAvatar("guest"));
    EXPECT_TRUE(room().avatarsManager()->myAvatarController());
}
