#pragma once

#include "data/catalogs/ZarvelTrackCatalogItem.h"

#include <vector>

// The progression track that comes with the program: a step for each of the player's levels.
struct LocalCatalogZarvelTrack {
    static std::vector<ZarvelTrackCatalogItem> GetCatalogZarvelTrack();

    // For authors, before the track is published: whether every level has its step. Rewards that
    // the built-in catalogs lack are logged; the server may know them.
    static bool CheckCatalogZarvelTrack();
};
