#pragma once

#include "data/avatars/BodySkinData.h"
#include "data/rooms/RoomInformation.h"
#include "server/WorldCatalogs.h"
#include "server/rooms/RoomLayout.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// A room that every world begins with, a neighbour's home or a public one, as its file in
// content/rooms describes it (docs/content.md).
struct FurnishedRoom {
    struct Neighbour {
        std::string userId, userName;
        int level = 1;
        Skin skin;
    };

    RoomInformation room;
    std::optional<Neighbour> owner; // public rooms have none
    RoomLayout layout;

    // What can't be done, such as placing a piece that doesn't fit, is left out and reported in
    // `faults`. Returns nothing for a file that describes no room.
    static std::optional<FurnishedRoom> Read(const std::filesystem::path& file,
                                             const WorldCatalogs& catalogs,
                                             std::vector<std::string>& faults);
};
