#pragma once

#include "engine/core/World.h"
#include "server/Visitor.h"

#include <filesystem>
#include <memory>

// A world in a file, which can be left and opened again.
class StoredWorldTest : public testing::Test {
protected:
    StoredWorldTest() {
        std::string name = (std::filesystem::temp_directory_path() / "world.XXXXXX").string();
        folder = mkdtemp(name.data());
        Restart();
    }
    ~StoredWorldTest() override {
        world.reset();
        std::filesystem::remove_all(folder);
    }
    void Restart() {
        world.reset();
        now = Noon;
        world = std::make_unique<WorldServer>(
            WorldServer::Settings{.file = folder / "world.sqlite", .seed = 1}, now);
    }
    void Wait(int milliseconds) { world->Step(now += milliseconds); }

    engine::World engine; // its clock
    std::filesystem::path folder;
    std::unique_ptr<WorldServer> world;
    std::int64_t now = Noon;
};
