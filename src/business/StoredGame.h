#pragma once

#include "business/EventPhaseResult.h"
#include "services/StorageState.h"

#include <filesystem>
#include <functional>

// The player's data on this device: his account, and his world if this program runs it.
class StoredGame {
public:
    // Notes which files are missing. Call it before opening any of them, since that restores them
    // from their copies.
    static void LookForLosses(const std::filesystem::path& folder);

    // Opens the world, and returns the state of its file. Not set: this program runs no world.
    using OpenWorld = std::function<services::StorageState()>;
    static void SetWorld(OpenWorld openWorld);

    // What the player must be told before he signs in; NONE: nothing. Damage is reported once; a
    // file that can't be read or written is tried again.
    static ErrorID Open();
};
