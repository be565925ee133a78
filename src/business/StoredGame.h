#pragma once

#include "business/EventPhaseResult.h"
#include "services/StorageState.h"

#include <filesystem>
#include <functional>

// What this device keeps of the player: his account and, where it is inside the game, his world.
class StoredGame {
public:
    // Before anything in the folder is opened: a file may be gone, and goes on as its copy.
    static void LookForLosses(const std::filesystem::path& folder);

    // What opens the world, and tells how it stands with its file. None: it is elsewhere.
    using OpenWorld = std::function<services::StorageState()>;
    static void SetWorld(OpenWorld openWorld);

    // What he has to be told before he signs in; NONE: nothing. Damage is told once, what can't be
    // read or written is tried again.
    static ErrorID Open();
};
