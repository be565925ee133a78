#include "engine/core/World.h"
#include "server/Visitor.h"
#include "server/rooms/RoomContents.h"

#include <cstdlib>
#include <map>

// WORLD=world.sqlite: what tests/play/friends has left. Ana has given Boris an object, and placed
// another.
TEST(PlayedWorld, HasEverythingOnce) {
    const char* file = std::getenv("WORLD");
    if (!file) GTEST_SKIP();
    const engine::World engine; // its clock
    WorldServer world({.file = file}, Noon);
    const WorldPlayer *ana = world.FindPlayerByName("Ana"),
                      *boris = world.FindPlayerByName("Boris");
    ASSERT_TRUE(ana && boris);
    std::map<std::string, int> instances;
    const auto count = [&](const WorldPlayer& player) {
        int objects = 0;
        for (const OwnedItem& item : player.items) {
            if (item.itemType != ItemType::OBJECT) continue;
            ++objects;
            ++instances[item.idInstance];
        }
        return objects;
    };
    constexpr int AtFirst = 8;
    EXPECT_EQ(count(*ana), AtFirst - 2);
    EXPECT_EQ(count(*boris), AtFirst + 1);
    int placed = 0;
    for (const auto& [id, room] : world.rooms()) {
        if (room->userId != ana->userId) continue;
        const RoomLayout& layout = RoomContents::Of(world, *room);
        placed += layout.CountRemovable();
        for (const auto& [instance, object] : layout.objects()) {
            ++instances[instance];
        }
    }
    EXPECT_EQ(placed, 1);
    for (const auto& [instance, times] : instances) {
        EXPECT_EQ(times, 1) << instance;
    }
}
