#pragma once

#include "data/players/OnboardingStatus.h"

#include <memory>

class RoomLayout;
class WorldServer;
class WorldPlayer;

// A world that the client under test finds in itself, as a player does who has no network.
class OwnWorld {
public:
    OwnWorld();
    ~OwnWorld();

    // Of its only player, before he signs in again.
    void SetTutorial(const OnboardingStatus& status);
    void SetPurse(int energy, int coins); // before he signs in again
    void Disconnect();

    WorldPlayer& player() const;
    const RoomLayout& home() const; // while he is there

    float secondsUntilAnswer = 0; // as if it were far away

private:
    std::shared_ptr<WorldServer> _server;
};
