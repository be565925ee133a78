/*
 * Drives the game's message bus against a fake server and checks what subscribers, analytics and
 * the log get to see. A test usually sends or pushes something and then steps the world, because
 * answers are delivered during a step and not inside the call. Requests stay open until a matching
 * answer arrives, and several tests check that a further answer then finds nobody. ReConnect is
 * the call that separates one connection from the next, so the helpers use it to begin or to end
 * an attempt cleanly.
 */
#include "protocol/Fixture.h"

#include "protocol/chooseArea/Rooms.h"
#include "protocol/connection/GenerateUserHash.h"
#include "protocol/connection/Login.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/room/RoomHearts.h"
#include "services/cloud/LocalCloud.h"

using testing::ElementsAre;
using testing::IsEmpty;
using Kind = services::GameServerEvent::Kind;

class Transport : public ProtocolTest {
protected:
    // Starts from ReConnect and resets the answer, so nothing from an earlier attempt can be
    // mistaken for the result of this one. A return value of NONE means that the callback didn't
    // run within the single step.
    Qelm_ConnectionState ConnectTo(bool accepts) {
        bus.ReConnect();
        server->accepts = accepts;
        answer = Qelm_ConnectionState::NONE;
        bus.Connect({"server", 9933}, {&ear, [this](Qelm_ConnectionState state) {
                                           ++answers;
                                           answer = state;
                                       }});
        world.Step(0.02f);
        return answer;
    }

    // ConnectTo doesn't reset this count. Two attempts must therefore give exactly 2, and a
    // callback that ran twice for one attempt would show up as 3.
    int answers = 0;
    Qelm_ConnectionState answer = Qelm_ConnectionState::NONE;
};

TEST_F(Transport, TellsOnceHowConnectingEndedAndThatTheConnectionIsLost) {
    using enum Qelm_ConnectionState;
    // The outcome goes to the callback only: the bus itself still reports NONE after a refused
    // attempt.
    EXPECT_EQ(ConnectTo(false), CONNECTION_LOST);
    EXPECT_EQ(bus.GetConnectionState(), NONE);
    EXPECT_EQ(ConnectTo(true), CONNECTED);
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(bus.GetConnectionState(), NONE); // until the downloads have ended
    EXPECT_THAT(analytics.events(),
                ElementsAre("custom_connect_smartfox", "custom_connect_smartfox_failed",
                            "custom_connect_smartfox", "custom_connect_smartfox_succeed"));

    Listen({"ConnectionLost"});
    // Connecting alone leaves the state at NONE, so the test sets it by hand before it drops the
    // connection. The second step would bring out a loss that is told twice.
    bus.SetConnectionState(CONNECTED);
    server->LoseConnection();
    world.Step(0.02f);
    world.Step(0.02f);
    EXPECT_THAT(Heard(), ElementsAre("ConnectionLost:0"));
    EXPECT_EQ(bus.GetConnectionState(), CONNECTION_LOST);
    bus.Send(OutputCanAddRoom()); // goes nowhere

    EXPECT_TRUE(bus.ReConnect());
    EXPECT_EQ(bus.GetConnectionState(), NONE);
    // The second call runs only if the first returned true, so this checks that disconnecting
    // twice succeeds both times.
    EXPECT_TRUE(bus.Disconnect() && bus.Disconnect());
    bus.Connect({"server", 9933}, {}); // this works without ReConnect, too
}

TEST_F(Transport, GivesAnswersToWhoeverWaitsForThem) {
    Connect();
    Listen({"friendlistGetFriendListState", "ChooseAreaGetRooms"});
    // The same request is open twice. One answer serves both and is heard two times; the next
    // answer finds no open request and isn't heard.
    bus.Send(OutputFriendListGetFriendsState());
    bus.Send(OutputFriendListGetFriendsState());
    EXPECT_EQ(Answer("friendlistGetFriendListState", "{}").size(), 2u);
    EXPECT_THAT(Answer("friendlistGetFriendListState", "{}"), IsEmpty());

    // These two requests share a command but differ in search type. The answer with type 2 closes
    // just one of them, so its repetition is ignored while the answer with type 0 still finds the
    // other.
    bus.Send(OutputChooseAreaGetMyRooms({RoomsSearchType::MINE}));
    bus.Send(OutputChooseAreaGetMyRooms({RoomsSearchType::PUBLIC}));
    EXPECT_EQ(Answer("ChooseAreaGetRooms", R"({"roomsSearchType": 2})").size(), 1u);
    EXPECT_THAT(Answer("ChooseAreaGetRooms", R"({"roomsSearchType": 2})"), IsEmpty());
    EXPECT_EQ(Answer("ChooseAreaGetRooms", R"({"roomsSearchType": 0})").size(), 1u);

    // This request is left open on purpose. After ReConnect the answer comes over a new connection
    // and must not reach it.
    bus.Send(OutputFriendListGetFriendsState());
    Connect(); // still the same client
    bus.ReConnect();
    Connect();
    EXPECT_THAT(Answer("friendlistGetFriendListState", "{}"), IsEmpty());
}

// A subscriber may disconnect while it receives a message.
TEST_F(Transport, LetsSubscribersDisconnect) {
    Connect();
    Listen({"friendlistGetFriendListState"});
    // Reconnects from inside the delivery of a message, while the bus may still have others to
    // hand out.
    const Qelm_Multiuser::TramaCallback leave{
        &ear, [this](const Qelm_AbstractIncomingTrama&) { bus.ReConnect(); }};
    bus.Suscribe("friendlistGetFriendListState", leave);
    const auto former = server;
    // Two open requests would normally make the first answer heard twice, as in the test above.
    // Since the first delivery already reconnects, the rest of that answer and the whole second
    // answer must be dropped, which leaves 1.
    bus.Send(OutputFriendListGetFriendsState());
    bus.Send(OutputFriendListGetFriendsState());
    former->Respond("friendlistGetFriendListState", {});
    former->Respond("friendlistGetFriendListState", {});
    world.Step(0.02f);
    EXPECT_EQ(Heard().size(), 1u);
}

TEST_F(Transport, LogsIn) {
    // Runs one complete login on its own connection and returns a copy of the reply, which can be
    // read after the callback has ended.
    const auto login = [this](const services::GameServerEvent& event) {
        Connect();
        std::optional<IncomingLoginSmartfox> reply;
        const Qelm_Multiuser::TramaCallback keep{
            &ear, [&](const Qelm_AbstractIncomingTrama& trama) {
                reply.emplace(*trama.As<IncomingLoginSmartfox>());
            }};
        bus.Suscribe(OutputLoginSmartfox::Id, keep);
        bus.Send(OutputLoginSmartfox({"secret", "hash", "Home"}));
        server->Push(event);
        server->Push(event); // nobody waits any longer
        world.Step(0.02f);
        // The callback writes to a local variable of this lambda, so it has to be unsubscribed
        // before the lambda returns.
        bus.Unsuscribe(OutputLoginSmartfox::Id, keep);
        bus.ReConnect();
        return reply;
    };
    const auto response = [](std::string_view json) {
        return services::GameServerEvent{
            .kind = Kind::ExtensionResponse, .command = "LoginSmartfox", .params = Object(json)};
    };

    const auto reply = login(response(R"({"userInformation": {"userId": "me"}})"));
    EXPECT_EQ(reply->userInformation->userId, "me");
    EXPECT_THAT(analytics.events(), ElementsAre("custom_connect_login_smartfox",
                                                "custom_connect_login_smartfox_succeed", "user me",
                                                "custom_user_login userId=me"));

    EXPECT_EQ(login(response(R"({"state": 1, "errorCode": "InvalidVersion"})"))->errorCode,
              "InvalidVersion");
    // An answer without any of the expected fields still reaches the subscriber, as state 2 with
    // an empty error code.
    const auto unreadable = login(response("{}"));
    EXPECT_EQ(unreadable->state(), 2);
    EXPECT_EQ(unreadable->errorCode, "");
    // Code 2 gives the general "LoginError", whereas code 5 is told apart as "ServerIsFull" and
    // has an analytics event of its own.
    EXPECT_EQ(login({.kind = Kind::LoginError, .errorCode = 2})->errorCode, "LoginError");
    EXPECT_EQ(login({.kind = Kind::LoginError, .errorCode = 5})->errorCode, "ServerIsFull");
    // Four logins have run since the last look at the events, yet only those of the last one are
    // expected.
    EXPECT_THAT(analytics.events(),
                ElementsAre("custom_connect_login_smartfox", "custom_connect_server_is_full",
                            "custom_connect_login_smartfox_failed errorCode=ServerIsFull"));
    // "secret" was passed in with every login above and must not be written to the log.
    EXPECT_FALSE(log.Has("secret"));
}

TEST_F(Transport, RegistersWithWhatThePlayerChose) {
    Connect();
    bus.Send(OutputRegisterUser({.userName = "Ana",
                                 .providerType = "guest",
                                 .hash = "h",
                                 .zone = "Home",
                                 .userIdFirebase = "secret",
                                 .userRaceType = 1,
                                 .userRaceIndex = 2}));
    const auto& sent = server->requests.back();
    // The Firebase id travels as the password of the request. That is why it must be missing from
    // the parameters, which is checked below.
    EXPECT_EQ(sent.userName + "/" + sent.password + "/" + sent.zone, "Ana/secret/Home");
    EXPECT_EQ(sent.parameters.GetText("typeOperation"), "typeOperationRegister");
    EXPECT_EQ(sent.parameters.GetText("providerType"), "guest");
    EXPECT_EQ(sent.parameters.GetInt("userRaceIndex"), 2);
    EXPECT_FALSE(sent.parameters.Has("userIdFirebase"));

    Listen({"RegisterUser"});
    // The same kind of event that answered a login before is now reported as RegisterUser, because
    // a registration was sent last.
    server->Push({.kind = Kind::LoginError});
    world.Step(0.02f);
    EXPECT_THAT(Heard(), ElementsAre("RegisterUser:2"));
}

TEST_F(Transport, MarksALoginInTheCloud) {
    auto owned = std::make_unique<services::LocalCloud>();
    // Moving the unique_ptr doesn't move the object, so this reference stays valid until another
    // cloud is installed at the end of the test.
    services::LocalCloud& cloud = *owned;
    services::Cloud::Install(std::move(owned));
    Listen({"FirebaseGenerateHash"});
    // Nothing may be heard right after Send, since the result comes with a later step. This also
    // requires that Heard gives only what is new, as the lambda is used three times.
    const auto write = [this] {
        bus.Send(OutputGenerateUserHashFirebase("secret"));
        EXPECT_THAT(Heard(), IsEmpty());
        world.Step(0.02f);
        world.Step(0.02f);
        return Heard();
    };
    EXPECT_THAT(write(), ElementsAre("FirebaseGenerateHash:0"));
    // Each of these settings affects one update only. A cancelled write is reported as 1 and a
    // failed one as 2.
    cloud.CancelNext("Update");
    EXPECT_THAT(write(), ElementsAre("FirebaseGenerateHash:1"));
    cloud.FailNext("Update", {.serviceCode = 14, .message = ""});
    EXPECT_THAT(write(), ElementsAre("FirebaseGenerateHash:2"));
    EXPECT_TRUE(log.Has("OutputGenerateUserHashFirebase Error: UserNotFound"));
    // Leaves a fresh cloud behind for the tests that follow.
    services::Cloud::Install(std::make_unique<services::LocalCloud>());
}
