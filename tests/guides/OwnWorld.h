#pragma once

#include "data/players/OnboardingStatus.h"

#include <memory>

class WorldServer;
class WorldPlayer;

// A world that the client under test finds in itself, as a player does who has no network.
class OwnWorld {
public:
    OwnWorld();
    ~OwnWorld();

    // Of its only player, before he signs in again.
    void SetTutorial(const OnboardingStatus& status);
    void Disconnect();

    float secondsUntilAnswer = 0; // as if it were far away

private:
    WorldPlayer& player() const;

    std::shared_ptr<WorldServer> _server;
};
