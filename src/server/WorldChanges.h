#pragma once

#include "data/RewardType.h"
#include "data/StructItemData.h"
#include "data/players/UserStatisticInformation.h"
#include "server/WorldPlayer.h"

#include <vector>

class WorldServer;

// Gives a player something or takes it from him, at once. `Tell` then describes it for the answer:
//
//     WorldChanges changes(r.world, r.player);
//     changes.Add(UserStatistic::COINS, -row->price);
//     changes.Give(ItemType::OBJECT, row->idItem);
//     r.Answer(changes.Tell());
class WorldChanges {
public:
    WorldChanges(WorldServer& world, WorldPlayer& player) : _world(world), _player(player) {}

    // `Tell` reports only the numbers that were changed here, with their new totals.
    void Add(UserStatistic id, int amount);
    void AddCoins(int currencyType, int amount); // gold or silver

    // Gives an item in its default look; a garment comes with its colours. Only objects and
    // components can be owned more than once.
    void Give(ItemType type, int idItem, int amount = 1);
    void Give(const std::vector<StructItemData>& items);

    // Adds "userStatistics", "objects" and "structItemData" to `out`, even if they are empty.
    services::DataObject Tell(services::DataObject out = {}) const;

    // One entry of "prizeBundleData": the prizes that the client shows to the player.
    services::DataObject TellPrize(RewardType type, int pack = 0) const;

    services::DataArray statistics() const;
    const std::vector<WorldItem>& given() const { return _given; }

private:
    WorldServer& _world;
    WorldPlayer& _player;
    std::vector<UserStatisticInformation> _statistics;
    std::vector<WorldItem> _given; // as they are in the bag now
    std::vector<StructItemData> _gains;
};
