#include "business/StoredGame.h"

#include "services/cloud/Cloud.h"

#include <utility>

using services::StorageState;

static StoredGame::OpenWorld& World() {
    static StoredGame::OpenWorld openWorld;
    return openWorld;
}

void StoredGame::SetWorld(OpenWorld openWorld) {
    World() = std::move(openWorld);
}

ErrorID StoredGame::Open() {
    StorageState state = services::Cloud::Get().OpenStorage();
    if (state == StorageState::Kept && World()) state = World()();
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
