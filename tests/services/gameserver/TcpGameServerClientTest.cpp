/*
 * Plays a real client against a LoopbackGameServer over a local connection. Player gathers every
 * event in the order heard, and the tests compare that list with what the server sent. Events
 * arrive only while ProcessEvents runs, so a test must go through WaitFor or Settle before it
 * looks. WaitFor is for what must happen, Settle for what must not.
 */
#include "services/gameserver/TcpGameServerClient.h"

#include "services/gameserver/DataValue.h"
#include "services/Digest.h"
#include "services/gameserver/Envelope.h"
#include "services/gameserver/LoopbackGameServer.h"

#include <atomic>
#include <gtest/gtest.h>
#include <thread>

using services::DataObject;
using services::GameServerEvent;
using services::LoopbackGameServer;
using Kind = GameServerEvent::Kind;
using namespace std::chrono_literals;

namespace {
// A client that keeps what it hears, and waits for it.
struct Player : engine::Trackable {
    // Listens to every kind, so that unexpected events are counted too. Only this first client
    // gets the listeners; one that takes its place later has none.
    Player() {
        for (std::size_t kind = 0; kind < GameServerEvent::Kinds; ++kind) {
            client->AddListener(static_cast<Kind>(kind), {this, &Player::Hear});
        }
    }

    void Hear(const GameServerEvent& event) {
        heard.push_back(event);
        // Runs after the event is stored, so an event whose handler throws is still counted.
        if (onEvent) onEvent(event);
    }

    // Returns as soon as enough events of the kind have come, counting those heard earlier, and
    // gives up after ten seconds.
    bool WaitFor(Kind kind, std::size_t count = 1) {
        const auto until = std::chrono::steady_clock::now() + 10s;
        while (Count(kind) < count && std::chrono::steady_clock::now() < until) {
            // A listener may replace the client during ProcessEvents. This second owner keeps the
            // old one alive until the call has returned.
            const auto held = client;
            held->ProcessEvents();
            std::this_thread::sleep_for(1ms);
        }
        return Count(kind) >= count;
    }

    std::size_t Count(Kind kind) const {
        return std::count_if(heard.begin(), heard.end(),
                             [&](const GameServerEvent& event) { return event.kind == kind; });
    }

    // At least one event of the kind must have been heard, so call it after a WaitFor that
    // succeeded. The reference holds only until the next event is added.
    const GameServerEvent& Last(Kind kind) const {
        return *std::find_if(heard.rbegin(), heard.rend(),
                             [&](const GameServerEvent& event) { return event.kind == kind; });
    }

    bool Connect(int port) {
        client->Connect("127.0.0.1", port);
        return WaitFor(Kind::Connection) && Last(Kind::Connection).success;
    }

    // Gives events that should not come the time to show up, at least 30 ms, before a test counts
    // them.
    void Settle() {
        for (int i = 0; i < 30; ++i) {
            client->ProcessEvents();
            std::this_thread::sleep_for(1ms);
        }
    }

    std::shared_ptr<services::TcpGameServerClient> client =
        std::make_shared<services::TcpGameServerClient>(300ms);
    std::vector<GameServerEvent> heard;
    std::function<void(const GameServerEvent&)> onEvent;
};
} // namespace

TEST(TcpGameServerClient, LogsInAsksAndHearsAnswersInOrder) {
    LoopbackGameServer server([](LoopbackGameServer& self, const LoopbackGameServer::Request& ask) {
        // The login comes as a request without a command. Its answer sends back what the server
        // has understood, so the test can check it from outside.
        if (ask.command.empty()) {
            self.Respond("login", DataObject{}
                                      .PutText("user", ask.userName)
                                      .PutText("zone", ask.zone)
                                      .PutText("digest", ask.passwordDigest)
                                      .PutText("hash", ask.parameters.GetText("hash")));
        } else {
            // The room the client named goes into the parameters, while the 7 is the room of the
            // answer itself. The two are checked apart below.
            self.Respond(ask.command, DataObject(ask.parameters).PutInt("room", ask.room), 7);
        }
    });
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    player.client->Login("ana", "secret", "Home", DataObject{}.PutText("hash", "h"));
    const services::GameServerRoom room{7, "garden"};
    // Sent without waiting for the login's answer, and too long for a two-byte size. The short
    // request after it must still be answered after it.
    player.client->SendExtension("move", DataObject{}.PutText("text", std::string(90'000, 'x')),
                                 &room);
    player.client->SendExtension("ask", {}, nullptr);
    ASSERT_TRUE(player.WaitFor(Kind::ExtensionResponse, 3));

    // The first event heard is the connection, so the answers begin at 1.
    const auto& login = *player.heard[1].params;
    EXPECT_EQ(login.GetText("user"), "ana");
    EXPECT_EQ(login.GetText("zone"), "Home");
    EXPECT_EQ(login.GetText("hash"), "h");
    EXPECT_EQ(login.GetText("digest"),
              services::Md5(LoopbackGameServer::SessionToken + std::string("secret")));
    // A published value for this input. The check above uses the same Md5 on the expected side and
    // would not notice if the function itself were wrong.
    EXPECT_EQ(services::Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(player.heard[2].command, "move");
    EXPECT_EQ(player.heard[2].params->GetText("text").size(), 90'000u);
    EXPECT_EQ(player.heard[2].params->GetInt("room"), 7);
    EXPECT_EQ(player.heard[2].room->id, 7);
    EXPECT_EQ(player.heard[3].command, "ask");
    // No room was given with this request, and the server sees that as -1.
    EXPECT_EQ(player.heard[3].params->GetInt("room"), -1);
}

TEST(TcpGameServerClient, HearsWhereTheServerHasPutThePlayer) {
    LoopbackGameServer server;
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    services::DataArray room;
    room.AddInt(12).AddText("garden").AddText("homes").AddBool(false);
    server.Send(services::Envelope::Wrap(services::Envelope::System, services::Envelope::JoinRoom,
                                         DataObject{}.PutArray("r", room)));
    ASSERT_TRUE(player.WaitFor(Kind::JoinRoom));
    EXPECT_EQ(player.Last(Kind::JoinRoom).room->id, 12);
    server.Send(services::Envelope::Wrap(
        services::Envelope::Extension, services::Envelope::ExtensionCall,
        DataObject{}.PutText("c", "JoinRoomRequest").PutInt("r", -1).PutObject("p", {})));
    ASSERT_TRUE(player.WaitFor(Kind::ExtensionResponse));
    // Here -1 stands for no room as well, so the event must not carry the room joined before.
    EXPECT_FALSE(player.Last(Kind::ExtensionResponse).room);
}

// The server limits what it receives, not what it sends.
TEST(TcpGameServerClient, TakesACatalogThatIsLargerThanARequestMayBe) {
    LoopbackGameServer server;
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    // Three times what a FrameReader takes by default, so the client has to allow its reader more.
    const std::size_t size = 3 * services::FrameReader::DefaultLimit;
    server.Respond("GetCatalogObjects", DataObject{}.PutText("text", std::string(size, 'x')));
    ASSERT_TRUE(player.WaitFor(Kind::ExtensionResponse));
    EXPECT_EQ(player.Last(Kind::ExtensionResponse).params->GetText("text").size(), size);
}

TEST(TcpGameServerClient, EveryConnectEndsInOneAnswer) {
    int deadPort = 0;
    {
        // Lives only long enough to get a port, which nobody listens on once the server is gone.
        LoopbackGameServer gone;
        deadPort = gone.port();
    }
    // Lets the client connect but never greets it, so the client has to end the attempt by itself.
    LoopbackGameServer silent({}, /*greets=*/false);
    for (const int port : {deadPort, silent.port()}) {
        Player player;
        EXPECT_FALSE(player.Connect(port));
        player.Settle();
        EXPECT_EQ(player.Count(Kind::Connection), 1u);
        // A connection that never stood cannot be lost; the failed attempt is the only news.
        EXPECT_EQ(player.Count(Kind::ConnectionLost), 0u);
        // Sending without a connection must do no harm, even right before the client is destroyed.
        player.client->SendExtension("ask", {}, nullptr);
    }
}

TEST(TcpGameServerClient, ALossIsToldOnceAndTheClientStands) {
    using Harm = void (*)(LoopbackGameServer&);
    const Harm harms[] = {
        [](LoopbackGameServer& server) { server.CloseConnection(); },
        [](LoopbackGameServer& server) {
            server.SendBytes({'g', 'a', 'r', 'b', 'a', 'g', 'e'});
        },
        [](LoopbackGameServer& server) {
            // The two bytes after the flags announce 0x0100, that is 256 bytes of body, and only
            // one of them comes.
            server.SendBytes({0x80, 0x01, 0x00, 0x12}); // the head of a message, then nothing
            server.CloseConnection();
        },
    };
    for (const Harm harm : harms) {
        LoopbackGameServer server;
        Player player;
        ASSERT_TRUE(player.Connect(server.port()));
        harm(server);
        ASSERT_TRUE(player.WaitFor(Kind::ConnectionLost));
        // Sending into the lost connection must not report the loss a second time.
        player.client->SendExtension("ask", {}, nullptr);
        player.Settle();
        EXPECT_EQ(player.Count(Kind::ConnectionLost), 1u);
        EXPECT_EQ(player.Count(Kind::Connection), 1u);
    }
}

TEST(TcpGameServerClient, ABadMessageCostsOnlyItself) {
    LoopbackGameServer server;
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    player.onEvent = [](const GameServerEvent& event) {
        if (event.command == "throws") throw std::runtime_error("a listener's fault");
    };
    // Four messages follow. The first has a text where the command's number belongs and costs the
    // one Error; the other three each count as a response, even the one whose listener throws.
    server.Send(DataObject{}.PutText("c", "not a number"));
    server.Send(services::Envelope::Wrap(services::Envelope::Extension,
                                         services::Envelope::ExtensionCall,
                                         DataObject{}.PutText("c", "no object").PutInt("p", 1)));
    server.Respond("throws", {});
    server.Respond("good", {});
    ASSERT_TRUE(player.WaitFor(Kind::ExtensionResponse, 3));
    EXPECT_EQ(player.Count(Kind::Error), 1u);
    // After the connection and the error comes "no object", whose parameters are a number; it is
    // heard without any.
    EXPECT_FALSE(player.heard[2].params);
    EXPECT_EQ(player.Last(Kind::ExtensionResponse).command, "good");
}

TEST(TcpGameServerClient, ARefusedLoginTellsItsCode) {
    LoopbackGameServer server([](LoopbackGameServer& self, const LoopbackGameServer::Request&) {
        self.Send(services::Envelope::Wrap(
            services::Envelope::System, services::Envelope::Login,
            DataObject{}.Put("ec", {std::int16_t{5}}).PutTextArray("ep", {"Home"})));
    });
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    player.client->Login("", "x", "Home", {});
    ASSERT_TRUE(player.WaitFor(Kind::LoginError));
    EXPECT_EQ(player.Last(Kind::LoginError).errorCode, 5);
}

TEST(TcpGameServerClient, AListenerMayReplaceTheClient) {
    LoopbackGameServer server;
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    // Replaces the client from inside its own ProcessEvents, while "second" may already be waiting
    // in it.
    player.onEvent = [&](const GameServerEvent& event) {
        if (event.command != "first") return;
        player.client->Disconnect();
        player.client = std::make_shared<services::TcpGameServerClient>();
    };
    server.Respond("first", {});
    server.Respond("second", {});
    ASSERT_TRUE(player.WaitFor(Kind::ExtensionResponse));
    player.Settle();
    // "second" must not be heard any more once the client has been disconnected, and the player's
    // own goodbye is no loss.
    EXPECT_EQ(player.Count(Kind::ExtensionResponse), 1u);
    EXPECT_EQ(player.Count(Kind::ConnectionLost), 0u);
}

// A server that sends faster than the game plays must fill neither the memory nor a frame.
TEST(TcpGameServerClient, AFloodArrivesWholeAndOverManyFrames) {
    LoopbackGameServer server;
    Player player;
    ASSERT_TRUE(player.Connect(server.port()));
    const DataObject content = DataObject{}.PutText("text", std::string(1000, 'x'));
    constexpr int Messages = 5000;
    for (int i = 0; i < Messages; ++i) {
        server.Respond("push", DataObject(content).PutInt("number", i));
    }
    ASSERT_TRUE(player.WaitFor(Kind::ExtensionResponse, Messages));
    // WaitFor has made sure of the count, so the index stays in range; the 1 skips the connection
    // event. ASSERT stops at the first gap instead of reporting thousands.
    for (int i = 0; i < Messages; ++i) {
        ASSERT_EQ(player.heard[i + 1].params->GetInt("number"), i);
    }
}
