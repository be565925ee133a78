/*
 * Tests the network side of the world over real sockets on the loopback address. The fixture runs
 * the door on a thread of its own, while the test's thread plays the clients: Friend for those who
 * keep to the protocol, bare sockets for those who don't. The tests check that limits on broken
 * input, commands, idle connections and registrations hit the one who causes the trouble, while
 * players already inside still get their answers.
 */
#include "server/OuterDoor.h"

#include "server/Friend.h"

#include "services/gameserver/Codec.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <asio.hpp>
#include <gtest/gtest.h>

#include <thread>

using asio::ip::tcp;
using services::Bytes;
using services::DataObject;
using services::Envelope;
using namespace std::chrono_literals;

namespace {

class OuterDoorTest : public testing::Test {
protected:
    OuterDoorTest() : player([this] { door.Run(); }) {}
    // The thread uses door and world, so it must end before they are destroyed; destroying a
    // thread that is still joinable would also terminate the program.
    ~OuterDoorTest() override {
        door.Stop();
        player.join();
    }

    tcp::socket Connect() {
        tcp::socket socket(network);
        socket.connect({asio::ip::address_v4::loopback(), std::uint16_t(door.port())});
        return socket;
    }
    // Whether the world closes the socket within three seconds.
    bool IsShut(tcp::socket& socket) {
        bool isShut = false;
        std::array<char, 4096> heard;
        socket.async_read_some(asio::buffer(heard),
                               [&](const asio::error_code& error, std::size_t) {
                                   isShut = error && error != asio::error::operation_aborted;
                               });
        network.restart();
        network.run_for(3s);
        // The pending read refers to local variables, so it is cancelled and its handler run
        // before returning. That cancellation reports operation_aborted, which is why the handler
        // doesn't take it for a closed socket.
        socket.cancel();
        network.restart();
        network.run();
        return isShut;
    }

    asio::io_context network;
    WorldServer world{{.seed = 1}, 1'798'027'200'000};
    OuterDoor door{world, "127.0.0.1", 0};
    std::thread player;
};

} // namespace

TEST_F(OuterDoorTest, WhoBreaksTheProtocolIsShutOutAlone) {
    Friend ana(door.port(), "Ana");
    Bytes unfolds = services::EncodeFrame(
        Envelope::Wrap(Envelope::System, Envelope::Login,
                       DataObject{}.PutText("pw", std::string(1'000'000, 'x'))),
        1024);
    // A million letters must shrink to less than 16,000 bytes, or the case wouldn't show that the
    // unfolded size counts.
    ASSERT_LT(unfolds.size(), 16'000u);
    const std::pair<Bytes, bool> cases[] = {
        {{'G', 'E', 'T', ' ', '/'}, true},
        {{0x88, 0x7F, 0xFF, 0xFF, 0xFF}, true}, // 2 GB are to follow
        {{0x80, 0x00, 0x02, 0x12, 0x00}, true},
        {{0x80, 0x00}, false}, // half a frame
        {unfolds, true},
    };
    for (const auto& [bytes, isShut] : cases) {
        tcp::socket socket = Connect();
        asio::write(socket, asio::buffer(bytes));
        EXPECT_EQ(IsShut(socket), isShut) << testing::PrintToString(bytes[0]);
        // Asked after each case, to show that the others stay connected.
        EXPECT_TRUE(ana.Ask("getUserStatus").Has("state"));
    }
}

TEST_F(OuterDoorTest, TwoAccountsOnAMachineMayAskNoMoreThanOne) {
    Friend ana(door.port(), "Ana"), boris(door.port(), "Boris");
    const auto began = std::chrono::steady_clock::now();
    // All 300 commands are sent before any reply is read. With an allowance for each account, both
    // would be done in half a second; a shared one takes more than three times as long.
    for (int i = 0; i < 150; ++i) {
        ana.Say("getUserStatus");
        boris.Say("getUserStatus");
    }
    for (int i = 0; i < 150; ++i) {
        ASSERT_TRUE(ana.Hear("getUserStatus").Has("state"));
        ASSERT_TRUE(boris.Hear("getUserStatus").Has("state"));
    }
    EXPECT_GT(std::chrono::steady_clock::now() - began, 1500ms) << "each alone took half a second";
}

TEST_F(OuterDoorTest, StrangersMakeRoom) {
    Friend ana(door.port(), "Ana");
    std::vector<tcp::socket> strangers;
    for (int i = 0; i < 300; ++i) {
        strangers.push_back(Connect());
    }
    Friend boris(door.port(), "Boris");
    EXPECT_TRUE(boris.Ask("getUserStatus").Has("state"));
    EXPECT_TRUE(ana.Ask("getUserStatus").Has("state"));
    // The oldest silent connection had to go, while the newest may stay.
    EXPECT_TRUE(IsShut(strangers.front()));
    EXPECT_FALSE(IsShut(strangers.back()));
}

TEST_F(OuterDoorTest, NobodyFillsTheWorldWithPlayers) {
    int registered = 0;
    for (int i = 0; i < 35; ++i) {
        // Each Friend is gone at the end of the statement, so the limit of 30 can't be one on open
        // connections.
        registered += Friend(door.port(), "Nobody " + std::to_string(i)).isIn;
    }
    EXPECT_EQ(registered, 30);
    EXPECT_TRUE(Friend(door.port(), "Nobody 3").isIn) << "whom it knows";
}
