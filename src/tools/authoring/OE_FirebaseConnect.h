#pragma once

#include "engine/core/Routine.h"
#include "services/cloud/Cloud.h"

// Signs the tools in to the cloud with the account from the settings. GameData then gets a made-up
// player, as the tools don't download one.
class OE_FirebaseConnect : public engine::Trackable {
public:
    engine::Routine Connect();
    bool ready() const { return _ready; } // stays false when it fails: the log says why

    void RegisterUser(); // creates the new account that the settings name

    // Writes the entry in the cloud's database that game servers look for when this user signs in.
    void GenerateHashForUserConnected();

private:
    void OnLogin(const services::Result<services::User>& result);

    bool _ready = false, _hasEnded = false;
};
