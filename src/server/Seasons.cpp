#include "server/Seasons.h"

#include <algorithm>
#include <chrono>

namespace {

using enum SeasonalEventId;

struct Season {
    int firstDay, lastDay; // month * 100 + day; a year may end in between
    SeasonalEventId drops, trader;
    int firstComponent; // of three
};
constexpr Season Seasons[] = {
    {1015, 1102, HALLOWEEN, HALLOWEEN_CANDY, 11},
    {1210, 106, CHRISTMAS, CHRISTMAS_SANTA, 14},
    {207, 221, SAN_VALENTIN, SAN_VALENTIN_NPC, 17},
    {325, 425, EASTER, EASTER_NPC, 20},
};

} // namespace

std::vector<SeasonalEventId> SeasonAt(std::int64_t now) {
    using namespace std::chrono;
    const year_month_day date(floor<days>(sys_time<milliseconds>(milliseconds(now))));
    const int today = int(unsigned(date.month()) * 100 + unsigned(date.day()));
    for (const Season& season : Seasons) {
        const bool isOverNewYear = season.firstDay > season.lastDay;
        const bool hasBegun = today >= season.firstDay, lasts = today <= season.lastDay;
        if (isOverNewYear ? hasBegun || lasts : hasBegun && lasts) {
            return {season.drops, season.trader};
        }
    }
    return {};
}

bool IsComponentOfSeason(int idComponent, const std::vector<SeasonalEventId>& season) {
    return std::ranges::any_of(Seasons, [&](const Season& each) {
        return std::ranges::count(season, each.drops) && idComponent >= each.firstComponent &&
               idComponent < each.firstComponent + 3;
    });
}
