/*
 * Measures what the message bus needs to hand one message to ten subscribers. The readers only
 * count, so nearly all of the time is the bus's own.
 */
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "bench/Bench.h"
#include "engine/core/World.h"

#include <cstdlib>

namespace {

struct News : Qelm_AbstractIncomingTrama {
    std::string_view TramaID() const override { return "News"; }
};

struct Reader : engine::Component, IReceiveTrama {
    int read = 0;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama&) override { ++read; }
};

} // namespace

// 100,000 deliveries to 10 subscribers each.
BENCH(bus) {
    constexpr int Deliveries = 100'000;
    engine::World world;
    auto& bus = Qelm_Multiuser::Instance();
    auto& host = world.AddObject("readers");
    Reader* last = nullptr;
    for (int i = 0; i < 10; ++i) {
        last = &host.AddComponent<Reader>();
        bus.Suscribe(last, "News");
    }
    const double seconds = bench::SecondsOf([&] {
        for (int i = 0; i < Deliveries; ++i) {
            bus.DeliverTramaToSuscribers(News());
        }
    });
    // A bus that skipped deliveries would look fast, so the reader that subscribed last must have
    // counted each one.
    if (last->read != Deliveries) std::abort();
    // This is the time of one delivery to all ten readers, not of one call.
    bench::Report("delivery_to_10_ns", seconds / Deliveries * 1e9);
}
