#include "server/WorldClock.h"

#include "data/RecordKeys.h"
#include "server/WorldRules.h"

#include <algorithm>
#include <utility>

template<>
struct Describe<WorldClock> {
    static constexpr RecordInfo Info{"WorldClock"};
    static void Keys(auto& key, auto& r) {
        key("now", r.now);
        key("date", r.date);
        key("hours", r.hours);
        key("days", r.days);
    }
    static void Finish(WorldClock& r) {
        if (r.hours.empty() || r.days.empty()) r = WorldClock::At(r.now); // an older file has none
    }
};
DEFINE_RECORD(WorldClock);

WorldClock WorldClock::At(std::int64_t time) {
    return {time, time, {int(time / WorldRules::Hour)}, {int(time / WorldRules::Day)}};
}

static bool Comes(std::vector<int>& known, std::int64_t before, std::int64_t after) {
    if (std::ranges::count(known, after)) return false;
    // `known` may hold later hours or days if the clock was ahead: compare with the earliest.
    const std::int64_t had = std::min<std::int64_t>(before, std::ranges::min(known));
    if (after <= had) return false; // the clock has been set back
    known.insert(known.begin(), int(after));
    known.resize(std::min<std::size_t>(known.size(), 3));
    return true;
}

WorldClock::News WorldClock::Follow(std::int64_t machine) {
    const std::int64_t before = std::exchange(date, machine);
    // If more than a minute has passed at once, the clock may have been corrected: `now` then moves
    // on by only a minute, or up to the machine's date if that is later.
    constexpr std::int64_t Minute = 60'000;
    now = std::max(machine, now + std::clamp<std::int64_t>(machine - before, 0, Minute));
    using Rules = WorldRules;
    const bool hour = Comes(hours, before / Rules::Hour, machine / Rules::Hour);
    const bool day = Comes(days, before / Rules::Day, machine / Rules::Day);
    return {hour || day, day};
}
