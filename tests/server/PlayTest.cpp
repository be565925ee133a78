#include "data/avatars/BodySkinData.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "server/Experience.h"
#include "server/Visitor.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"
#include "support/OwnFolder.h"

#include <gmock/gmock.h>

using services::DataObject;

namespace {

constexpr std::int64_t Second = 1000, Hour = 3600 * Second;

class PlayTest : public testing::Test {
protected:
    void Wait(std::int64_t milliseconds) {
        for (const std::int64_t end = now + milliseconds; now < end;) {
            world.Step(now = std::min(now + 100, end));
        }
    }

    std::int64_t now = Noon;
    const OwnFolder folder;
    WorldServer world{{.file = folder / "world.sqlite", .seed = 7, .playMoney = true}, Noon};
};

} // namespace

TEST_F(PlayTest, NobodyGetsWhatHeCannotPay) {
    Visitor ana(world, "Ana");
    const ObjectCatalogItem* dear = world.catalogs.objects.Find([&](const ObjectCatalogItem& row) {
        return row.activeInCatalog && row.currencyType == CurrencyGold && row.price > 200;
    });
    const ObjectCatalogItem* cheap = world.catalogs.objects.Find([&](const ObjectCatalogItem& row) {
        return row.activeInCatalog && row.currencyType == CurrencyGold && row.price <= 150;
    });
    ASSERT_TRUE(dear && cheap);
    const auto buy = [&](const ObjectCatalogItem* row) {
        return ana.Ask("BuyItemFromCatalog",
                       DataObject{}.PutInt("idItem", row->idItem).PutInt("itemType", 0));
    };
    EXPECT_EQ(buy(dear).GetInt("state"), 2);
    EXPECT_EQ(ana.me().coins, 200);
    const DataObject bought = buy(cheap);
    EXPECT_EQ(bought.GetObject("object")->GetInt("idItem"), cheap->idItem);
    EXPECT_EQ(ana.me().coins, 200 - cheap->price);

    // A payment that is reported twice is credited once, and brings everything that the offer
    // holds.
    const BankBundleCatalogItem* offer = world.catalogs.bank.Find(
        [](const BankBundleCatalogItem& row) { return !row.listStructItemData.empty(); });
    const DataObject purchase =
        DataObject{}.PutText("purchaseId", "p1").PutText("iapItemId", offer->iapItemId);
    const int before = ana.me().coins;
    const std::size_t items = ana.me().items.size();
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(ana.Ask("creditPurchase", purchase).GetInt("state"), 0);
        EXPECT_EQ(ana.me().coins, before + offer->amount);
    }
    EXPECT_GT(ana.me().items.size(), items);
}

// Checks what each way to get something costs. The player has a full purse and full energy.
TEST_F(PlayTest, NothingIsFree) {
    Visitor ana(world, "Ana");
    ana.Join("Forest");
    Wait(9 * Second); // until a bubble has come up
    Skin dressed;
    for (const int part : {0, 100, 200, 301}) { // the last is new
        dressed.emplace_back(*world.catalogs.bodyParts.GetItem(part));
    }
    struct Case {
        const char* command;
        DataObject in;
        std::array<int, 3> price; // gold, silver, energy
    };
    const auto item = [](ItemType type, int idItem) {
        return DataObject{}.PutInt("itemType", int(type)).PutInt("idItem", idItem);
    };
    const Case cases[] = {
        {"TreeComponentCollection", DataObject{}.PutInt("treeId", 105), {0, 0, 2}},
        {"BubbleComponentCollection",
         ana.Ask("GetBubbleStatus").GetArray("listBubbles").GetObject(0),
         {0, 0, 2}},
        {"BirdFlyOut", DataObject{}.PutInt("birdId", 1), {0, 0, 2}},
        {"MiniGameComplete", DataObject{}.PutInt("gameId", 0), {0, 0, 20}},
        {"CraftItem", item(ItemType::OBJECT, 1164), {0, 0, 20}},
        {"BuyItemFromCatalog", item(ItemType::OBJECT, 1034), {0, 40, 0}},
        {"BuyItemFromCatalog", item(ItemType::COLOR, 8), {50, 0, 0}},
        {"UserChangeSkin", DataObject{}.PutArray("skin", SkinToTrama(dressed)), {150, 0, 0}},
    };
    for (const Case& each : cases) {
        WorldPlayer& me = ana.me();
        me.coins = me.silverCoins = 1000;
        me.energy = 100;
        ana.Ask(each.command, each.in);
        const std::array paid{1000 - me.coins, 1000 - me.silverCoins, 100 - me.energy};
        EXPECT_EQ(paid, each.price) << each.command << ": gold, silver, energy";
    }
}

TEST_F(PlayTest, WhatIsUsedUpLeavesTheBag) {
    Visitor ana(world, "Ana");
    do {
        ana.me().energy = 100;
    } while (ana.Ask("CraftItem", R"({"itemType": 0, "idItem": 1164})").GetInt("state") == 0);
    for (const WorldItem& item : ana.me().items) {
        EXPECT_GT(item.amount, 0) << item.idItem;
    }
}

// The gift of level 11 is a hat, which the store sells, too.
TEST_F(PlayTest, ALevelGivesThePriceOfWhatIsThereAlready) {
    constexpr int Hat = 700;
    for (const bool hasHat : {false, true}) {
        Visitor ana(world, hasHat ? "Ana" : "Bela");
        ana.Join(ana.Home());
        if (hasHat) WorldChanges(world, ana.me()).Give(ItemType::BODY_PARTS, Hat);
        ana.me().level = 10;
        ana.me().experience = 1000;
        Experience::Earned(ana.me(), ItemType::NONE, 0);
        ana.Ask("AddExperience", R"({"itemType": 1000})");
        EXPECT_EQ(ana.me().level, 11);
        EXPECT_TRUE(ana.me().Owns(ItemType::BODY_PARTS, Hat));
        EXPECT_EQ(ana.me().coins, hasHat ? 400 : 200);
    }
}

// He may leave home before his client asks for what a new object has earned.
TEST_F(PlayTest, ExperienceThatNobodyAskedForComesWithTheNext) {
    constexpr int Lamp = 1053;
    Visitor ana(world, "Ana");
    ana.Join(ana.Home());
    Experience::Earned(ana.me(), ItemType::OBJECT, Lamp);
    ana.Join(ana.Home());
    Experience::Earned(ana.me(), ItemType::OBJECT, Lamp);
    ana.Ask("AddExperience", R"({"itemType": 0})");
    EXPECT_EQ(ana.me().experience, 2 * world.catalogs.Worth(ItemType::OBJECT, Lamp));
}

// Her client may be gone before it asks for what a new colour has earned.
TEST_F(PlayTest, AColorThatNobodyAskedForEarnsAgain) {
    constexpr int Yellow = 45;
    {
        Visitor ana(world, "Ana");
        const DataObject home = ana.Join(ana.Home());
        ana.Ask("ChangeColorObject", DataObject(home.GetArray("objects").GetObject(0))
                                         .PutInt("layerId", 0)
                                         .PutInt("colorId1", Yellow));
        EXPECT_FALSE(ana.me().Find(ItemType::COLOR, Yellow)->addExperience);
    }
    EXPECT_TRUE(Visitor(world, "Ana").me().Find(ItemType::COLOR, Yellow)->addExperience);
}

// Each task can be exchanged once an hour. What she hasn't heard in the hub she hears in a room.
TEST_F(PlayTest, OnlyTasksThatCanBeExchangedAreSaidToBe) {
    Visitor ana(world, "Ana");
    const auto exchange = [&](int task) {
        const DataObject tasks = ana.Ask("GetBagTasks");
        return ana.Ask("TaskRellorable", tasks.GetArray("tasks").GetObject(task))
            .GetObject("task")
            ->GetText("idInstance");
    };
    exchange(0);
    Wait(Hour);
    const std::string justExchanged = exchange(1);
    ana.Join(ana.Home());
    Wait(2 * Second);
    EXPECT_FALSE(ana.Heard("TaskResetRellorable").empty());
    for (const Visitor::Message& message : ana.heard) {
        EXPECT_NE(message.out.GetText("idInstance"), justExchanged);
    }
}

// A player with more items than his record can hold would end the world for everybody.
TEST_F(PlayTest, BagsHaveAnEnd) {
    Visitor ana(world, "Ana");
    auto& items = ana.me().items;
    while (!ana.me().IsBagFull()) {
        items.push_back(WorldItem(items.front()));
    }
    const auto most = items.size();
    const BankBundleCatalogItem* offer = world.catalogs.bank.Find(
        [](const BankBundleCatalogItem& row) { return !row.listStructItemData.empty(); });
    const DataObject purchase =
        DataObject{}.PutText("purchaseId", "p1").PutText("iapItemId", offer->iapItemId);
    EXPECT_EQ(ana.Ask("creditPurchase", purchase).GetInt("state"), 2);
    EXPECT_EQ(ana.Ask("BuyItemFromCatalog", R"({"idItem": 1034, "itemType": 0})").GetInt("state"),
              2);
    EXPECT_EQ(items.size(), most);
    EXPECT_EQ(ana.me().silverCoins, 300);
}

TEST_F(PlayTest, TheForestGivesAndTakes) {
    Visitor ana(world, "Ana"), bela(world, "Bela");
    ASSERT_EQ(ana.Join("Forest").GetInt("state"), 0);
    ASSERT_EQ(bela.Join("Forest").GetInt("state"), 0);
    const DataObject tree = DataObject{}.PutInt("treeId", 105);
    EXPECT_TRUE(ana.Ask("TreeComponentCollection", tree).GetBool("treeResult"));
    EXPECT_EQ(bela.Heard("TreeComponentCollection").GetText("userId"), ana.me().userId);
    EXPECT_FALSE(bela.Ask("TreeComponentCollection", tree).GetBool("treeResult"));
    EXPECT_EQ(bela.me().energy, 100);

    Wait(9 * Second);
    const DataObject bubbles = ana.Ask("GetBubbleStatus");
    ASSERT_GE(bubbles.GetArray("listBubbles").size(), 1u);
    const DataObject bubble = bubbles.GetArray("listBubbles").GetObject(0);
    EXPECT_EQ(ana.Ask("BubbleComponentCollection", bubble).GetInt("state"), 0);
    EXPECT_EQ(bela.Ask("BubbleComponentCollection", bubble).GetInt("state"), 2);

    const DataObject bird = DataObject{}.PutInt("birdId", 2);
    const DataObject flight = *ana.Ask("BirdFlyOut", bird).GetObject("birdStatus");
    const int energy = ana.me().energy;
    ana.Ask("BirdFlyOut", bird);
    EXPECT_EQ(ana.me().energy, energy); // the bird is out already
    const DataObject nest = DataObject(bird).PutInt("idInstance", flight.GetInt("idInstance"));
    EXPECT_EQ(ana.Ask("BirdCollectReward", nest).GetInt("state"), 2);
    Wait(60 * Second);
    EXPECT_EQ(ana.Ask("BirdCollectReward", nest).GetArray("objects").size(), 2u);
    EXPECT_EQ(ana.Ask("BirdCollectReward", nest).GetInt("state"), 2);

    // Chests come one after the other. Only one player gets each.
    const auto chest = [&] {
        Wait(300 * Second);
        const auto lying = ana.Ask("dropSystemStatus").GetArray("dropSystemStatus");
        return DataObject{}.PutObject("dropItem", lying.GetObject(0));
    };
    const DataObject first = chest();
    EXPECT_EQ(ana.Ask("GetBubbleStatus").GetArray("listBubbles").size(), 8u) << "one at each place";
    EXPECT_EQ(ana.Ask("dropItemCollect", first).GetInt("rankingAmount"), 1);
    EXPECT_EQ(bela.Ask("dropItemCollect", first).GetInt("state"), 2);
    EXPECT_EQ(ana.Ask("dropItemCollect", chest()).GetInt("rankingAmount"), 2);

    now += Hour;
    world.Step(now);
    EXPECT_EQ(ana.me().energy, 100);
    EXPECT_EQ(ana.Heard("SetTimeReset").GetLong("timeReset"), Hour - now % Hour) << "until more";
}

// A player who always finds a green tile is first after seven rounds.
TEST_F(PlayTest, OnePlayerWinsTheGameOfTilesAlone) {
    Visitor ana(world, "Ana");
    const DataObject joined = ana.Join("miniGameTile");
    ASSERT_EQ(joined.GetObject("gameRoomData")->GetInt("roomId"), 500);
    std::map<std::string, Tile> cells;
    for (const auto& [id, object] : RoomContents::Of(world, *ana.me().room).objects()) {
        cells[id] = object.position;
    }
    ana.heard.clear();
    while (now < Noon + 300 * Second && ana.Heard("gameRoomPrize").empty()) {
        Wait(100);
        const DataObject safe = ana.Heard("gameRoomTFSafeTiles");
        if (safe.empty()) continue;
        const Tile& cell = cells.at(safe.GetArray("tiles").GetObject(0).GetText("idInstance"));
        WorldAvatar::MoveTo(world, ana.me(), Tile(cell.gridx, cell.gridy, 2));
    }
    EXPECT_EQ(ana.Heard("gameRoomPrize").GetInt("position"), 1);
    EXPECT_EQ(ana.me().silverCoins, 400);
    EXPECT_EQ(ana.Ask("gameRoomGetRankings", R"({"gameRoomId": 500})")
                  .GetObject("myRankingData")
                  ->GetInt("rating"),
              8);
}

TEST_F(PlayTest, NobodyKeepsTheGameOfTilesFromBeginning) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    ana.Join("miniGameTile");
    for (int i = 0; i < 30; ++i) {
        boris.Join("miniGameTile"); // he leaves the game before he joins again
        Wait(Second);
    }
    EXPECT_FALSE(ana.Heard("gameRoomTFSafeTiles").empty());
}

TEST_F(PlayTest, NobodyWatchesTheGameOfTilesOfOthers) {
    Visitor ana(world, "Ana"), boris(world, "Boris");
    ana.Join("miniGameTile");
    const std::string game = ana.me().room->roomIdInstance;
    for (const std::string& guessed : {game, game + "_1"}) {
        EXPECT_EQ(boris.Join(guessed).GetInt("state"), 2);
    }
}

// However the tiles fall, luck must not be enough.
TEST_F(PlayTest, NobodyWinsTheGameOfTilesByStandingStill) {
    Visitor ana(world, "Ana"), bela(world, "Bela");
    for (int game = 0; game < 5; ++game) {
        ana.heard.clear();
        bela.heard.clear();
        ana.Join("miniGameTile");
        bela.Join("miniGameTile");
        for (int i = 0; i < 600 && bela.Heard("gameRoomPrize").empty(); ++i) {
            Wait(100);
        }
        EXPECT_GT(ana.Heard("gameRoomPrize").GetInt("position"), 1);
        EXPECT_GT(bela.Heard("gameRoomPrize").GetInt("position"), 1);
    }
}

// The prize is announced two seconds after the fall. The player may be gone by then.
TEST_F(PlayTest, WhatTheGameOfTilesGivesIsHisWhoLeavesItAtOnce) {
    Visitor ana(world, "Ana"), bela(world, "Bela");
    std::optional<Visitor> carl(std::in_place, world, "Carl");
    for (Visitor* visitor : {&ana, &bela, &*carl}) {
        visitor->Join("miniGameTile");
    }
    while (now < Noon + 60 * Second && ana.Heard("gameRoomTFLoosers").empty()) {
        Wait(100);
    }
    bela.Join(bela.Home());
    carl.reset();
    Wait(1900);
    EXPECT_TRUE(ana.Heard("gameRoomPrize").empty());
    Wait(100);
    EXPECT_EQ(ana.Heard("gameRoomPrize").GetInt("position"), 3);
    EXPECT_TRUE(bela.Heard("gameRoomPrize").empty());
    EXPECT_EQ(bela.Heard("UserStatisticsInfo")
                  .GetArray("userStatistics")
                  .GetObject(0)
                  .GetInt("userStatisticValue"),
              340);
    for (const char* name : {"Ana", "Bela", "Carl"}) {
        EXPECT_EQ(world.FindPlayerByName(name)->silverCoins, 340) << name;
    }

    // All three have the same rating now. Each finds himself before the others.
    for (Visitor* visitor : {&ana, &bela}) {
        const DataObject answer = visitor->Ask("gameRoomGetRankings", R"({"gameRoomId": 500})");
        const int rating = answer.GetObject("myRankingData")->GetInt("rating");
        const auto rows = answer.GetArray("rankingData");
        std::size_t first = 0;
        while (rows.GetObject(first).GetInt("rating") > rating)
            ++first;
        EXPECT_EQ(rows.GetObject(first).GetText("userName"), visitor->name);
    }
}

TEST_F(PlayTest, ChristmasHasItsThreeMaterials) {
    const auto rows = Visitor(world, "Ana").Ask("GetCatalogComponent").GetArray("components");
    std::vector<int> active;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        if (rows.GetObject(i).GetBool("activeInCatalog")) {
            active.push_back(rows.GetObject(i).GetInt("idItem"));
        }
    }
    EXPECT_THAT(active, testing::ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 14, 15, 16));
}

// The season's last offer lasts as long as the season.
TEST_F(PlayTest, OffersComeBackWithTheirSeason) {
    struct Case {
        std::int64_t day; // days after 23 December
        std::size_t offers;
    };
    for (const auto& [day, offers] : {Case{0, 1}, {-10, 2}, {14, 1}, {15, 0}, {200, 0}, {365, 1}}) {
        WorldServer then({.seed = 7, .playMoney = true}, Noon + day * 24 * Hour);
        Visitor ana(then, "Ana");
        const auto bank = ana.Ask("GetCatalogBankBundle").GetArray("bankBundle");
        std::size_t running = 0;
        for (std::size_t i = 0; i < bank.size(); ++i) {
            running += bank.GetObject(i).GetBool("activeInCatalog") &&
                       bank.GetObject(i).GetLong("timeStampLeft") > 0;
        }
        EXPECT_EQ(running, offers) << day;
    }
}

// The season ends after 6 January, but those who are outside still see Santa.
TEST_F(PlayTest, TradersStayForADay) {
    constexpr int Cookie = 16;
    for (const auto& [day, state] : {std::pair{14, 0}, {15, 0}, {16, 2}}) {
        WorldServer then({.seed = 7}, Noon + day * 24 * Hour);
        Visitor ana(then, "Ana");
        ana.Join("Forest");
        WorldChanges(then, ana.me()).Give(ItemType::COMPONENT, Cookie, 10);
        const auto answer = ana.Ask("dropSystemNpcReward", R"({"seasonalEventId": 4})");
        EXPECT_EQ(answer.GetInt("state"), state) << day;
    }
}
