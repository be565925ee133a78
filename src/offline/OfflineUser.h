#pragma once

#include "data/players/UserInformation.h"

// The player when there is no game server.
struct OfflineUser {
    static UserInformation Make(); // his record at sign-in; needs the catalog of body parts

    // The id and name of the signed-in player; before the login, those that `Make` will give him.
    static std::string Id();
    static std::string Name();
};
