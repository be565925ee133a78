#pragma once

#include "data/ItemType.h"

#include <cstdint>
#include <optional>
#include <vector>

// The seasonal events that run at the time `now`: a season's drops and its trader, or none. Seasons
// never overlap, because their traders share one spot.
std::vector<SeasonalEventId> SeasonAt(std::int64_t now);

// When a season begins and when it is over, in milliseconds since 1970.
struct SeasonTime {
    std::int64_t begin, end;
};
std::optional<SeasonTime> SeasonTimeAt(std::int64_t now);

// Whether the component can be collected only in this season.
bool IsComponentOfSeason(int idComponent, const std::vector<SeasonalEventId>& season);
