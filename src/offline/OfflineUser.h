#pragma once

#include "data/players/UserInformation.h"

// Who plays without a server.
struct OfflineUser {
    static UserInformation Make(); // as the login finds him; needs the catalog of body parts

    // The signed-in player's, also before the login, while the game is still being downloaded.
    static std::string Id();
    static std::string Name();
};
