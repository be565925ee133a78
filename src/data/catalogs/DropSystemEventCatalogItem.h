#pragma once

#include "data/RewardType.h"
#include "data/StructItemData.h"
#include "data/catalogs/AbstractCatalogItem.h"

#include <string>

// Where and how often an event drops things. The rules come with the client; src/server applies
// them.
struct DropSystemValidRoom {
    int roomType = 0;
    int typeScene = 0;
    int firstIndex = 0;
    int lastIndex = 0;
    int minUsersInRoom = 0;
    int simultaneousAmountDrops = 0;
    bool replaceSimultaneousDrop = false;
    int intervalMilliseconds = 0;
    float randomPercentageInterval = 0;
    bool activeInCatalog = false;
};

// One possible prize of a drop.
struct PrizeStructData {
    int idItem = 0;
    RewardType taskRewardType = RewardType::GOLD;
    std::vector<StructItemData> structItemData;
    int currencyType = 0;
    int amountCoins = 0;
    int percentage = 0;
};

// One kind of drop of an event.
struct DropSystemDropItemData {
    int idEventItem = 0;
    int idItem = 0; // the drop's number within the event
    std::string namePrefab;
    int percentage = 0;
    std::string prefix; // "dropChest_", "dropSeasonal_" ...
    int energy = 0;     // the cost of collecting one
    int formulaRewardType = 0;
    std::vector<PrizeStructData> listPrizeStructData;
};

// A seasonal event with collectable drops; its id is the SeasonalEventId.
class DropSystemEventCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::DROP_SYSTEM;
    ItemType itemType() const override { return Kind; }

    int dropSystemTypeEvent = 0;

    // The price of each trade with the event's traders, by the trade's number.
    std::vector<std::vector<StructItemData>> npcTradingItems;

    // Only in built-in rows.
    std::vector<DropSystemValidRoom> validRooms;
    std::vector<DropSystemDropItemData> dropItems;
};
RECORD(DropSystemEventCatalogItem);
