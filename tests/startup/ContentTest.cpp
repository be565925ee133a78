#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace fs = std::filesystem;

// A misspelt class, field or picture shows here, not at the player's.
TEST(Content, EverySceneAndPanelLoads) {
    for (const char* folder : {"scenes", "panels"}) {
        for (const auto& entry : fs::recursive_directory_iterator(engine::ContentPath(folder))) {
            if (entry.path().extension() != ".xml") continue;
            const std::string file =
                fs::relative(entry.path(), engine::ContentPath()).generic_string();
            SCOPED_TRACE(file);
            LogCapture log;
            engine::World world;
            try {
                if (folder == std::string_view("scenes")) {
                    engine::BuildSceneFromFile(world, entry.path().stem());
                } else {
                    engine::Instantiate(world, file);
                }
            } catch (const std::exception& error) {
                ADD_FAILURE() << error.what();
            }
            for (const std::string& line : log.lines) {
                EXPECT_EQ(line.find("there is no"), line.npos) << line;
            }
        }
    }
}
