#include "business/GameSettings.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <fstream>

// If a misspelt "ip" were ignored, a player would play alone and wait for his friend.
TEST(GameSettingsTest, AMisspeltSettingIsRefusedByName) {
    const OwnFolder folder;
    const LogCapture log;
    GameSettingsSO settings;
    const auto read = [&](const char* text) {
        std::ofstream(folder / "settings.json") << text;
        return settings.Read(folder / "settings.json");
    };
    EXPECT_TRUE(read(R"({"ip": "192.168.1.20", "playMoney": "NO"})"));
    EXPECT_FALSE(read(R"({"ip": "192.168.1.21", "adress": "192.168.1.22"})"));
    EXPECT_EQ(settings.ip, "192.168.1.20");
    EXPECT_TRUE(log.Has("\"adress\""));
}
