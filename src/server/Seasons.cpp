/*
 * Finds the season that a UTC time falls in by trying the rows of a fixed table that repeats
 * yearly. Find does the search. SeasonAt and SeasonTimeAt each call it afresh and pass on the
 * row's events or its dates, so the two agree for the same time.
 */
#include "server/Seasons.h"

#include <algorithm>
#include <chrono>

namespace {

using enum SeasonalEventId;

struct Season {
    // Both days belong to the season.
    int firstDay, lastDay; // month * 100 + day; New Year may lie between them
    SeasonalEventId drops, trader;
    int firstComponent; // this one and the next two belong to the season
};
constexpr Season Seasons[] = {
    {1015, 1102, HALLOWEEN, HALLOWEEN_CANDY, 11},
    {1210, 106, CHRISTMAS, CHRISTMAS_SANTA, 14},
    {207, 221, SAN_VALENTIN, SAN_VALENTIN_NPC, 17},
    {325, 425, EASTER, EASTER_NPC, 20},
};

using namespace std::chrono;

// 1015 becomes month 10, day 15.
constexpr sys_days DayOf(year in, int monthAndDay) {
    return in / month(unsigned(monthAndDay) / 100) / day(unsigned(monthAndDay) % 100);
}

struct SeasonNow {
    const Season& season;
    SeasonTime time;
};

std::optional<SeasonNow> Find(std::int64_t now) {
    const sys_days today = floor<days>(sys_time<milliseconds>(milliseconds(now)));
    const year thisYear = year_month_day(today).year();
    for (const Season& season : Seasons) {
        // On 5 January 2025, CHRISTMAS matches with the start year 2024: 10 December 2024 to 6
        // January 2025. On 20 December 2025 that run is over, and the start year 2025 matches.
        const years over(season.firstDay > season.lastDay ? 1 : 0); // 1 if it spans New Year
        for (const year began : {thisYear - over, thisYear}) {
            const sys_days first = DayOf(began, season.firstDay);
            const sys_days last = DayOf(began + over, season.lastDay);
            if (first > today || today > last) continue;
            const auto time = [](sys_days day) {
                return std::int64_t(milliseconds(day.time_since_epoch()).count());
            };
            // The end is the midnight after the last day, so it is itself outside the season.
            return SeasonNow{season, {time(first), time(last + days(1))}};
        }
    }
    return std::nullopt;
}

} // namespace

std::vector<SeasonalEventId> SeasonAt(std::int64_t now) {
    const auto found = Find(now);
    if (!found) return {};
    return {found->season.drops, found->season.trader};
}

std::optional<SeasonTime> SeasonTimeAt(std::int64_t now) {
    const auto found = Find(now);
    return found ? std::optional(found->time) : std::nullopt;
}

// Only the drops event is looked for, not the trader. HALLOWEEN covers components 11 to 13; an
// empty season has none.
bool IsComponentOfSeason(int idComponent, const std::vector<SeasonalEventId>& season) {
    return std::ranges::any_of(Seasons, [&](const Season& each) {
        return std::ranges::count(season, each.drops) && idComponent >= each.firstComponent &&
               idComponent < each.firstComponent + 3;
    });
}
