#include "business/StoredGame.h"

#include "services/cloud/Cloud.h"

#include <algorithm>
#include <utility>

namespace fs = std::filesystem;
using services::StorageState;

static bool isFileGone = false; // and nobody has been told

static StoredGame::OpenWorld& World() {
    static StoredGame::OpenWorld openWorld;
    return openWorld;
}

void StoredGame::LookForLosses(const fs::path& folder) {
    std::error_code error;
    isFileGone = std::ranges::any_of(fs::directory_iterator(folder, error), [&](const auto& entry) {
        fs::path file = entry.path();
        return file.extension() == ".copy" && !fs::exists(file.replace_extension(), error);
    });
}

void StoredGame::SetWorld(OpenWorld openWorld) {
    World() = std::move(openWorld);
}

ErrorID StoredGame::Open() {
    StorageState state = services::Cloud::Get().OpenStorage();
    if (state == StorageState::Kept && World()) state = World()();
    const bool canGoOn = state != StorageState::Full && state != StorageState::Locked;
    if (canGoOn && std::exchange(isFileGone, false)) state = std::max(state, StorageState::Mended);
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
