#pragma once

#include "server/WorldServer.h"
#include "services/StorageState.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>

// The world inside the game. Its player reads no log: whoever starts the game tells him how it
// stands with the file. A copy, made whenever the file is known to be whole, takes the place of one
// that is damaged or gone.
class KeptWorld {
public:
    // Throws WorldStore::Fault for a file that another program has open, or that only a newer game
    // can read.
    KeptWorld(WorldServer::Settings settings, std::int64_t now);
    ~KeptWorld();

    // Before anybody signs in, and again when he has been told what is the matter. Whatever has
    // happened since is told first, once; then the file is tried again.
    services::StorageState Open(std::int64_t now);

    const std::shared_ptr<WorldServer>& world() const { return _world; }

private:
    services::StorageState Read(std::int64_t now);
    void Mend();
    void BeginAnew();

    std::filesystem::path _file, _copy;
    std::shared_ptr<WorldServer> _world;
    services::StorageState _mended = services::StorageState::Kept; // and nobody has been told
    std::optional<services::StorageState> _news;
};
