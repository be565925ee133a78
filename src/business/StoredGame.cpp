#include "business/StoredGame.h"

#include "services/cloud/Cloud.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace fs = std::filesystem;
using services::StorageState;

static std::vector<fs::path> gone; // files that were missing when the program began

static StoredGame::OpenWorld& World() {
    static StoredGame::OpenWorld openWorld;
    return openWorld;
}

void StoredGame::LookForLosses(const fs::path& folder) {
    gone.clear();
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(folder, error)) {
        fs::path file = entry.path();
        if (file.extension() != ".copy") continue;
        if (!fs::exists(file.replace_extension(), error)) gone.push_back(std::move(file));
    }
}

// Whether a missing file has been restored from its copy; true only once. Only opening restores it:
// the world's file stays missing while the player is on a game server, and isn't reported.
static bool HasOneComeBack() {
    return std::ranges::any_of(std::exchange(gone, {}), [](const fs::path& file) {
        std::error_code error;
        return fs::exists(file, error);
    });
}

void StoredGame::SetWorld(OpenWorld openWorld) {
    World() = std::move(openWorld);
}

ErrorID StoredGame::Open() {
    StorageState state = services::Cloud::Get().OpenStorage();
    if (state == StorageState::Kept && World()) state = World()();
    const bool canGoOn = state != StorageState::Full && state != StorageState::Locked;
    if (canGoOn && HasOneComeBack()) state = std::max(state, StorageState::Mended);
    switch (state) {
    case StorageState::Kept:
        return ErrorID::NONE;
    case StorageState::Full:
        return ErrorID::STORAGE_FULL;
    case StorageState::Locked:
        return ErrorID::STORAGE_LOCKED;
    case StorageState::Mended:
        return ErrorID::GAME_MENDED;
    case StorageState::Lost:
        return ErrorID::GAME_LOST;
    }
    return ErrorID::NONE;
}
