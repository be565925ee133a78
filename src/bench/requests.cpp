#include "bench/Bench.h"
#include "bench/Connection.h"

// Edits that the server echoes, all the way: encoded, sent, decoded, read, given to a subscriber.
BENCH(requests) {
    constexpr int Requests = 50'000;
    constexpr int UnderWay = 100; // as many as a busy room has at once

    using Server = services::LoopbackGameServer;
    bench::Connection connection([](Server& server, const Server::Request& request) {
        server.Respond(request.command, request.parameters);
    });
    const OutputMoveObject request({"object", {3, 4, 0}});
    const double seconds = bench::SecondsOf([&] {
        int sent = 0;
        while (connection.moved < Requests) {
            for (; sent < Requests && sent < connection.moved + UnderWay; ++sent) {
                connection.bus.Send(request);
            }
            connection.world.Step(0);
        }
    });
    bench::Report("requests_per_second", Requests / seconds);
}
