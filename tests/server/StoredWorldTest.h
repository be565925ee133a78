#pragma once

#include "engine/core/World.h"
#include "server/Visitor.h"
#include "support/OwnFolder.h"

#include <memory>

// A world in a file, which can be left and opened again.
class StoredWorldTest : public testing::Test {
protected:
    StoredWorldTest() { Restart(); }
    void Restart() {
        world.reset();
        now = Noon;
        world = std::make_unique<WorldServer>(
            WorldServer::Settings{.file = folder / "world.sqlite", .seed = 1}, now);
    }
    void Wait(int milliseconds) { world->Step(now += milliseconds); }

    engine::World engine; // Qelm_TimeUtils::Now reads its clock
    const OwnFolder folder;
    std::unique_ptr<WorldServer> world;
    std::int64_t now = Noon;
};
