#pragma once

#include "engine/core/Routine.h"
#include "services/cloud/Cloud.h"

// Signs the tools in to the cloud with the account that the settings name, and puts a made-up player
// where the game's start would have put the downloaded one.
class OE_FirebaseConnect : public engine::Trackable {
public:
    engine::Routine Connect();
    bool ready() const { return _ready; } // stays false when it fails: the log says why

    void RegisterUser(); // a new account: the settings name it, too

    // The mark that a game server looks for when this player signs in.
    void GenerateHashForUserConnected();

private:
    void OnLogin(const services::Result<services::User>& result);

    bool _ready = false, _hasEnded = false;
};
