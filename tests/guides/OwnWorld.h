#pragma once

#include "data/players/OnboardingStatus.h"

#include <memory>

class RoomLayout;
class WorldServer;
class WorldPlayer;

// A world inside the client under test, as for a player without a network.
class OwnWorld {
public:
    OwnWorld();
    ~OwnWorld();

    // Changes its only player, who must sign in again to see it.
    void SetTutorial(const OnboardingStatus& status);
    void SetPurse(int energy, int coins); // he sees it when he signs in again
    void Disconnect();

    WorldPlayer& player() const;
    const RoomLayout& home() const; // only while the player is there

    float secondsUntilAnswer = 0; // makes the world seem far away

private:
    std::shared_ptr<WorldServer> _server;
};
