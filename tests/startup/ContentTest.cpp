#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

#include <filesystem>

// A misspelt class, field or picture is found here, and not by players.
TEST(Content, EverySceneLoads) {
    for (const auto& entry : std::filesystem::directory_iterator(engine::ContentPath("scenes"))) {
        if (entry.is_directory()) continue; // developers' scenes, with classes of their own
        SCOPED_TRACE(entry.path().filename());
        LogCapture log;
        engine::World world;
        EXPECT_NO_THROW(engine::BuildSceneFromFile(world, entry.path().stem()));
        EXPECT_FALSE(log.Has("there is no")) << log.lines.front();
    }
}
