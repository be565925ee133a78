#include "server/Visitor.h"

#include <gmock/gmock.h>

#include <filesystem>

using services::DataObject;

namespace {

constexpr std::int64_t Noon = 1'798'027'200'000; // 23 December 2026

class AccountTest : public testing::Test {
protected:
    AccountTest() {
        std::string name = (std::filesystem::temp_directory_path() / "world.XXXXXX").string();
        folder = mkdtemp(name.data());
        Restart();
    }
    ~AccountTest() override {
        world.reset();
        std::filesystem::remove_all(folder);
    }
    void Restart() {
        world.reset();
        world = std::make_unique<WorldServer>(
            WorldServer::Settings{.file = folder / "world.sqlite", .seed = 1}, Noon);
    }

    std::filesystem::path folder;
    std::unique_ptr<WorldServer> world;
};

} // namespace

TEST_F(AccountTest, APlayerComesBackAsHeLeft) {
    std::string userId;
    {
        Visitor ana(*world, "Ana");
        userId = ana.me().userId;
        const DataObject told = *ana.Heard("RegisterUser").GetObject("userInformation");
        EXPECT_EQ(told.GetText("userName"), "Ana");
        EXPECT_EQ(told.GetInt("coins"), 200);
        EXPECT_EQ(ana.Ask("GetBagObjects").GetArray("objects").size(), 8u);
        EXPECT_EQ(ana.Ask("LinkAccount", R"({"providerType": "google", "email": "a@b.c"})")
                      .GetArray("userStatistics")
                      .GetObject(0)
                      .GetInt("userStatisticVariation"),
                  100);
    }
    Restart();
    Visitor ana(*world, "Ana");
    EXPECT_EQ(ana.me().userId, userId);
    EXPECT_EQ(ana.me().coins, 300);
    EXPECT_EQ(ana.Ask("GetBagObjects").GetArray("objects").size(), 8u);
    const DataObject rooms = ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 0})");
    ASSERT_EQ(rooms.GetArray("roomInformation").size(), 1u);
    EXPECT_TRUE(rooms.GetArray("roomInformation").GetObject(0).GetBool("isRoomEnterHome"));
}

TEST_F(AccountTest, NicksThatReadAlikeAreOne) {
    const Visitor ana(*world, "Ana 1");
    for (const char* taken : {"ana1", "A-N-A 1", "..", "xy", "   "}) {
        const Visitor other(*world, taken);
        EXPECT_EQ(other.Heard("RegisterUser").GetText("errorCode"), "DuplicateNick") << taken;
    }
}

TEST_F(AccountTest, WhoSignsInAgainGoesOnThere) {
    Visitor phone(*world, "Ana");
    Visitor tablet(*world, "Ana");
    EXPECT_EQ(phone.closed, WorldLine::Reason::Kick);
    EXPECT_FALSE(tablet.Ask("getUserStatus").empty());
    EXPECT_TRUE(phone.Ask("getUserStatus").empty());
}
