#pragma once

#include "data/RewardType.h"
#include "data/StructItemData.h"
#include "data/players/UserStatisticInformation.h"
#include "server/WorldPlayer.h"

#include <vector>

class WorldServer;

// What a command gives a player and takes from him. He has it at once; the answer tells it:
//
//     WorldChanges changes(r.world, r.player);
//     changes.Add(UserStatistic::COINS, -row->price);
//     changes.Give(ItemType::OBJECT, row->idItem);
//     r.Answer(changes.Tell());
class WorldChanges {
public:
    WorldChanges(WorldServer& world, WorldPlayer& player) : _world(world), _player(player) {}

    // Only what has changed is told, with the new total: the client applies much of it later.
    void Add(UserStatistic id, int amount);

    // With the look that it comes with; a garment brings the colours that it wears. Of all but
    // objects and components a player has one at most.
    void Give(ItemType type, int idItem, int amount = 1);
    void Give(const std::vector<StructItemData>& items);

    // "userStatistics", "objects" and "structItemData", also where they are empty.
    services::DataObject Tell(services::DataObject out = {}) const;

    // One of the prizes of an answer that is shown as such ("prizeBundleData").
    services::DataObject TellPrize(RewardType type, int pack = 0) const;

    services::DataArray statistics() const;
    const std::vector<WorldItem>& given() const { return _given; }

private:
    WorldServer& _world;
    WorldPlayer& _player;
    std::vector<UserStatisticInformation> _statistics;
    std::vector<WorldItem> _given; // as it stands in the bag now
    std::vector<StructItemData> _gains;
};
