#pragma once

#include "data/catalogs/DropSystemEventCatalogItem.h"

#include <vector>

// The seasonal events that come with the program, and the chests: what drops where, how often,
// what it gives, and what the event's trader takes.
struct LocalCatalogDropSystem {
    static std::vector<DropSystemEventCatalogItem> GetCatalogDropSystem(); // index: SeasonalEventId
};
