#pragma once

#include "server/WorldServer.h"
#include "services/StorageState.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>

// Opens the world inside the game, and repairs its file. Players read no logs, so `Open` returns
// what has happened to the file, for the game to tell them. A copy is made whenever the file is
// known to be whole; the copy replaces a file that is damaged or gone.
class KeptWorld {
public:
    // Throws WorldStore::Fault for a file that another program has open, or that only a newer game
    // can read.
    KeptWorld(WorldServer::Settings settings, std::int64_t now);
    ~KeptWorld();

    // Call it before anybody signs in, and again after telling the player of a fault: the first
    // call only reports the fault, the second one tries the file again.
    services::StorageState Open(std::int64_t now);

    const std::shared_ptr<WorldServer>& world() const { return _world; }

private:
    services::StorageState Read(std::int64_t now);
    void Mend();
    void BeginAnew();

    std::filesystem::path _file, _copy;
    std::shared_ptr<WorldServer> _world;
    services::StorageState _mended = services::StorageState::Kept; // what `Read` will report
    std::optional<services::StorageState> _news;
};
