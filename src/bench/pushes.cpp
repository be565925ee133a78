/*
 * Measures the one step in which a frame handles 200 messages that the server has pushed. Each
 * round sends 100 walks and 100 edits in turn, gives them time to arrive and times a single step
 * of the connection's world.
 */
#include "bench/Bench.h"
#include "bench/Connection.h"
#include "protocol/avatar/Walking.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <vector>

// What a crowded room costs a frame: 100 ticks that move 20 users each, and 100 edits.
BENCH(pushes) {
    constexpr int Frames = 100;
    constexpr int PushesOfAKind = 100;

    bench::Connection connection;
    std::string steps;
    for (int user = 0; user < 20; ++user) {
        // One entry for each user, closed by a semicolon, all packed into a single text.
        steps += "user" + std::to_string(user) + ",3,4,0,2;";
    }
    const auto tick = services::DataObject{}.PutText("walkTiles", steps);
    const auto edit = ToTrama(ObjectPlace{"object", {3, 4, 0}});

    std::size_t walked = 0;
    const Qelm_Multiuser::TramaCallback walk{
        &connection, [&](const Qelm_AbstractIncomingTrama& trama) {
            walked += trama.As<IncomingWalkAvatars>()->listTileWalk.size();
        }};
    connection.bus.Suscribe(IncomingWalkAvatars::Id, walk);

    std::vector<double> times;
    for (int frame = 1; frame <= Frames; ++frame) {
        for (int i = 0; i < PushesOfAKind; ++i) {
            connection.server.Respond(IncomingWalkAvatars::Id.data(), tick);
            connection.server.Respond(IncomingMoveObject::Id.data(), edit);
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(10)); // until all have arrived
        const double seconds = bench::SecondsOf([&] { connection.world.Step(0); });
        // The count runs on through the rounds, so after round 3 it must be 300. A round counts
        // only if its one timed step handled all the edits.
        if (connection.moved == frame * PushesOfAKind) times.push_back(seconds);
        // Latecomers are handled here, untimed, so they don't burden the next round's figure.
        while (connection.moved < frame * PushesOfAKind) {
            connection.world.Step(0);
        }
    }
    // If no round was complete there is no median to give.
    if (times.empty()) std::abort();
    std::ranges::sort(times);
    bench::Report("frame_with_200_pushes_ms", times[times.size() / 2] * 1e3);
    bench::Report("worst_frame_with_200_pushes_ms", times.back() * 1e3);
}
