/*
 * Runs a whole world server in this process, on a clock that the benchmark moves itself, and
 * measures how much computing a minute of play costs. Guests sign in, gather in the homes of the
 * first 20 and then act in turn. Their requests go straight into the server, while its answers
 * come back through Guest::Send, which encodes them only to count their bytes. Fixed seeds and a
 * fixed start time give each run the same requests.
 */
#include "bench/Bench.h"
#include "server/WorldServer.h"
#include "services/gameserver/Codec.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <algorithm>
#include <filesystem>
#include <random>

using services::DataObject;
using services::Envelope;

namespace {

// A player, served as over a network: all that he is sent is encoded, and its bytes are counted.
class Guest : public WorldLine {
public:
    Guest(WorldServer& world, int index) : _world(world) {
        const std::string name = "Guest " + std::to_string(index);
        world.Login(*this, name, name, "Home",
                    DataObject{}
                        .PutText("typeOperation", "typeOperationRegister")
                        .PutText("userName", name));
    }

    void Ask(const std::string& command, const DataObject& in) {
        // The number of the current room goes along with the request, or nothing while the player
        // is in no room.
        _world.Receive(*this, command, in,
                       player->room ? std::optional(player->room->number) : std::nullopt);
    }

    // Walks, talks or, if he has placed furniture, moves it.
    void Act(std::mt19937& random) {
        const auto cell = [&] {
            // The first number lies between 5 and 16, the second between 3 and 14, since each
            // remainder is 0 to 11.
            return std::to_string(5 + random() % 12) + "," + std::to_string(3 + random() % 12) +
                   ",2,0";
        };
        // A host moves furniture in one case of four, talks in one and walks in two. A guest
        // without furniture walks in three of four.
        const int what = int(random() % 4);
        if (what == 0 && !furniture.empty()) {
            Ask("MoveObject",
                DataObject{}.PutText("idInstance", furniture).PutText("position", cell()));
        } else if (what == 1) {
            Ask("UserOpenChat", DataObject{}.PutText("chatMessage", "Hello there"));
        } else {
            Ask("WalkAvatars", DataObject{}.PutText("finalPosition", cell()));
        }
    }

    std::string furniture; // the id of the object that he has placed as a host
    std::size_t heard = 0; // bytes that he has been sent

private:
    void Send(const std::string& command, const DataObject& out, std::optional<int>) override {
        const auto message =
            DataObject{}.Put("c", {services::ShortText{command}}).PutObject("p", out);
        heard += services::EncodeFrame(
                     Envelope::Wrap(Envelope::Extension, Envelope::ExtensionCall, message), 1024)
                     .size();
    }
    void RefuseLogin(int) override {}
    void Close(Reason) override {}

    WorldServer& _world;
};

// The player must own a room that is marked as his home, since the search result is used without a
// test.
std::string HomeOf(const WorldServer& world, const WorldPlayer& player) {
    const auto home = std::ranges::find_if(world.rooms(), [&](const auto& each) {
        return each.second->userId == player.userId && each.second->isRoomEnterHome;
    });
    return home->first;
}

} // namespace

// 200 players in 20 homes, each of whom walks, talks or furnishes every second.
BENCH(world) {
    constexpr int Players = 200, Rooms = 20, Seconds = 60, StepsPerSecond = 50;
    const auto file = std::filesystem::temp_directory_path() / "bench-world.sqlite";
    // A file left over from an interrupted run would bring its old players into this one.
    std::filesystem::remove(file);
    std::int64_t now = 1'798'027'200'000;
    {
        // The inner block ends the server before its file is removed below. The guests are
        // declared after the server that they refer to, so they are destroyed first.
        WorldServer world({.file = file, .seed = 1}, now);
        std::vector<std::unique_ptr<Guest>> guests;
        for (int i = 0; i < Players; ++i) {
            guests.push_back(std::make_unique<Guest>(world, i));
        }
        for (int i = 0; i < Players; ++i) {
            Guest& guest = *guests[std::size_t(i)];
            // Players 0 to 19 are the hosts and i % 20 picks one: players 3, 23, 43 and so on meet
            // in the home of player 3, ten to a room.
            const WorldPlayer& host = *guests[std::size_t(i % Rooms)]->player;
            guest.Ask("JoinRoomRequest",
                      DataObject{}.PutText("roomIdInstance", HomeOf(world, host)));
            // Only the host himself goes on from here, to place the first object that he owns.
            if (guest.player != &host) continue;
            guest.furniture = host.items.front().idInstance;
            guest.Ask("AddObject",
                      DataObject{}
                          .PutText("idInstance", guest.furniture)
                          .PutObject("object", DataObject{}.PutText("position", "9,5,2,0")));
        }

        std::mt19937 random(1);
        double total = 0, longest = 0;
        for (int step = 0; step < Seconds * StepsPerSecond; ++step) {
            const double seconds = bench::SecondsOf([&] {
                // Spreads the players over the second: step 7 serves players 7, 57, 107 and 157,
                // and step 57 the same four again. Each step has four requests, and each player
                // acts 60 times in all.
                for (int i = step % StepsPerSecond; i < Players; i += StepsPerSecond)
                    guests[std::size_t(i)]->Act(random);
                // Each step moves the clock on by 20 ms, however long the computing took.
                world.Step(now += 1000 / StepsPerSecond);
            });
            total += seconds;
            longest = std::max(longest, seconds);
        }
        std::size_t heard = 0;
        for (const auto& guest : guests) {
            heard += guest->heard;
            // Leaves while the guest still exists, since the server sends to him through this
            // object.
            world.Leave(*guest);
        }
        // Computing time for each second of play: 3 seconds of work for the 60 played give 0.05 of
        // a core.
        bench::Report("core_share", total / Seconds);
        bench::Report("longest_step_ms", 1e3 * longest);
        bench::Report("kilobytes_per_second", double(heard) / 1000 / Seconds);
    }
    std::filesystem::remove(file);
}
