/*
 * Builds the catalog of events that drop things in the forest and the park: chests, and for each
 * season a pair of collectables and a trader. Small builders nest into each other: Chest and
 * Collectable make drops through Drop, Season and Trader choose the drops of an event, and Event
 * adds the rooms and numbers the drops. Components are given by their ids in
 * LocalCatalog::GetCatalogComponents, 11 to 22, so the two tables have to change together.
 */
#include "offline/tables/LocalCatalogDropSystem.h"

#include "data/rooms/RoomInformation.h"

#include <array>

namespace {

using Drops = std::vector<DropSystemDropItemData>;
using Trades = std::vector<std::vector<StructItemData>>;

// How an event drops things in one area, the forest or the park.
struct Area {
    int lastIndex; // the highest index of a place where drops may lie
    int minUsersInRoom;
    int simultaneousAmountDrops;
};
// The interval and its random share hold for both areas of an event. Events that don't set them
// get 35000 and 0.2; only the chests have values of their own.
struct Areas {
    Area forest;
    Area park;
    int intervalMilliseconds = 35000;
    float randomPercentageInterval = 0.2f;
};
// Reads as forest, then park: in the forest the highest index is 43, with at least 5 users and 5
// drops at a time.
constexpr Areas ChestAreas{{43, 5, 5}, {29, 3, 3}, 90000, 0.1f};
constexpr Areas HalloweenAreas{{42, 2, 3}, {20, 2, 5}};
constexpr Areas SeasonalAreas{{39, 2, 5}, {18, 2, 3}};

// Takes `areas` besides `area` because the interval is kept there, once for both rooms.
DropSystemValidRoom ValidRoom(int roomType, const Area& area, const Areas& areas) {
    return {.roomType = roomType,
            .typeScene = TypeScene::Outside,
            .lastIndex = area.lastIndex,
            .minUsersInRoom = area.minUsersInRoom,
            .simultaneousAmountDrops = area.simultaneousAmountDrops,
            .intervalMilliseconds = areas.intervalMilliseconds,
            .randomPercentageInterval = areas.randomPercentageInterval,
            .activeInCatalog = true};
}

// Leaves the drop's own id and that of its event unset; Event fills them in. `percentage` is the
// drop's share within its event, and the shares of each event below add up to 100.
DropSystemDropItemData Drop(const char* prefab, int percentage, const char* prefix,
                            std::vector<PrizeStructData> prizes) {
    return {.namePrefab = prefab,
            .percentage = percentage,
            .prefix = prefix,
            .formulaRewardType = 1,
            .listPrizeStructData = std::move(prizes)};
}

// Gives one of three amounts of coins.
DropSystemDropItemData Chest(const char* prefab, int percentage, int currencyType,
                             std::array<int, 3> coins) {
    // Goes with `coins` by position and adds up to 100. The gold chest with {5, 10, 15} gives 5
    // coins in 70 percent of cases, 10 in 20 and 15 in 10.
    static constexpr int Percentages[] = {70, 20, 10};
    std::vector<PrizeStructData> prizes;
    for (int i = 0; i < 3; ++i) {
        prizes.push_back(
            {.idItem = i,
             .taskRewardType = currencyType == CurrencyGold ? RewardType::GOLD : RewardType::SILVER,
             .currencyType = currencyType,
             .amountCoins = coins[i],
             .percentage = Percentages[i]});
    }
    auto drop = Drop(prefab, percentage, "dropChest_", std::move(prizes));
    // Only chests set this; collectables keep the default.
    drop.energy = 5;
    return drop;
}

// Gives one piece of a component.
DropSystemDropItemData Collectable(const char* prefab, int percentage, const char* prefix,
                                   int component) {
    // The only prize has 100 percent, so the component is certain once the thing has dropped.
    return Drop(prefab, percentage, prefix,
                {{.taskRewardType = RewardType::COMPONENTS,
                  .structItemData = {{ItemType::COMPONENT, component, 1}},
                  .percentage = 100}});
}

DropSystemEventCatalogItem Event(SeasonalEventId id, const char* name, const Areas& areas,
                                 Drops drops, Trades trades = {}) {
    DropSystemEventCatalogItem event;
    event.idItem = static_cast<int>(id);
    event.nameItem = event.namePrefab = name;
    event.validRooms = {ValidRoom(RoomInformation::Forest, areas.forest, areas),
                        ValidRoom(RoomInformation::Park, areas.park, areas)};
    event.dropItems = std::move(drops);
    // Goes through event.dropItems because `drops` has been moved from. The ids start at 0 in
    // every event, so a drop is identified only together with idEventItem.
    for (std::size_t i = 0; i < event.dropItems.size(); ++i) {
        event.dropItems[i].idEventItem = event.idItem;
        event.dropItems[i].idItem = static_cast<int>(i);
    }
    event.npcTradingItems = std::move(trades);
    return event;
}

// A season's two collectables, for crafting.
DropSystemEventCatalogItem Season(SeasonalEventId id, const char* name, const Areas& areas,
                                  std::pair<const char*, int> first,
                                  std::pair<const char*, int> second) {
    // Each of the two makes up half of the drops.
    return Event(id, name, areas,
                 {Collectable(first.first, 50, "dropSeasonal_", first.second),
                  Collectable(second.first, 50, "dropSeasonal_", second.second)});
}

// A season's trader, and the component that he takes, ten or twenty at a time.
DropSystemEventCatalogItem Trader(SeasonalEventId id, const char* name, const char* prefab,
                                  int component) {
    // Each inner list is one trade, here with a single entry. For Halloween's candy these are 10
    // or 20 pieces of component 13, the same component that the event drops. Traders use
    // SeasonalAreas even when their season has areas of its own, as Halloween does.
    return Event(id, name, SeasonalAreas,
                 {Collectable(prefab, 100, "dropSecondSeasonal_", component)},
                 {{{ItemType::COMPONENT, component, 10}}, {{ItemType::COMPONENT, component, 20}}});
}

} // namespace

std::vector<DropSystemEventCatalogItem> LocalCatalogDropSystem::GetCatalogDropSystem() {
    using enum SeasonalEventId;
    // Christmas names its components as 15 and then 14: snow is the first, and the candy that can
    // be used for crafting the second.
    std::vector<DropSystemEventCatalogItem> events{
        Event(CHESTS, "ChestInForest", ChestAreas,
              {Chest("goldChestPrefab", 20, CurrencyGold, {5, 10, 15}),
               Chest("silverChestPrefab", 80, CurrencySilver, {10, 20, 25})}),
        Season(HALLOWEEN, "Halloween", HalloweenAreas, {"pumpkinDropSystemPrefab", 11},
               {"boneDropSystemPrefab", 12}),
        Trader(HALLOWEEN_CANDY, "HalloweenCandy", "candyDropSystemPrefab", 13),
        Season(CHRISTMAS, "Christmas", SeasonalAreas, {"snowDropSystemPrefab", 15},
               {"candyChristmnasDropSystemPrefab", 14}),
        Trader(CHRISTMAS_SANTA, "ChristmasSanta", "cookieDropSystemPrefab", 16),
        Season(SAN_VALENTIN, "SanValentin", SeasonalAreas, {"heartDropSystemPrefab", 17},
               {"petalDropSystemPrefab", 18}),
        Trader(SAN_VALENTIN_NPC, "SanValentinNpc", "goldHeartDropSystemPrefab", 19),
        Season(EASTER, "Easter", SeasonalAreas, {"chocoBunnyDropSystemPrefab", 20},
               {"chocoEggDropSystemPrefab", 21}),
        Trader(EASTER_NPC, "EasterNpc", "carrotDropSystemPrefab", 22),
    };
    // Relies on CHESTS being the first in the list; an event put before it would be switched on
    // instead. The seasonal events keep the default of their class.
    events.front().activeInCatalog = true; // chests drop all year
    return events;
}
