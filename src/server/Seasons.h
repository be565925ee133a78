#pragma once

#include "data/ItemType.h"

#include <cstdint>
#include <optional>
#include <vector>

// Which seasonal events a moment belongs to: a season's drops and its trader, or nothing. There are
// never two seasons at once, for their traders share one spot.
std::vector<SeasonalEventId> SeasonAt(std::int64_t now);

// When that season began and will be over.
struct SeasonTime {
    std::int64_t begin, end;
};
std::optional<SeasonTime> SeasonTimeAt(std::int64_t now);

// The materials that are collected in an event's season alone.
bool IsComponentOfSeason(int idComponent, const std::vector<SeasonalEventId>& season);
