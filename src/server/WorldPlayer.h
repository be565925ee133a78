#pragma once

#include "data/ItemType.h"
#include "data/Record.h"
#include "data/players/OnboardingStatus.h"
#include "data/players/UserStatisticInformation.h"
#include "data/rooms/ObjectLook.h"
#include "server/Keeper.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class WorldLine;
class WorldRoom;
struct WorldCatalogs;

// Something that a player owns and has not placed, as its record travels. Objects are found by
// their instance, all else by kind and id; only components are counted.
struct WorldItem {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
    std::string idInstance; // of an object
    int amount = 1;
    std::vector<MaterialStructInstance> materialInstance; // of an object, with its states
    std::vector<ObjectExtraPropsInstance> extraProps;
    bool addExperience = false; // its first use earns some
    std::int64_t timeStamp = 0; // when it was got
};
RECORD(WorldItem);

// What the world stores of a player.
struct PlayerRecord {
    std::string userId, userName;
    std::string account; // the hash of what he signs in with: never told, never logged
    std::string providerType, email;
    int userRaceType = 0, userRaceIndex = 0;
    services::DataArray skin; // as he sent it; empty until his first look
    int coins = 0, silverCoins = 0, level = 1, experience = 0, energy = 0, heartsAvailable = 0;
    bool disableTrades = false;
    bool moderator = false; // set by hand, in the file
    OnboardingStatus onboarding;
    std::int64_t registered = 0; // by the world's clock
    std::int64_t lastSeen = 0;   // by the machine's date
    std::vector<WorldItem> items;
};
RECORD(PlayerRecord);

class WorldPlayer : public PlayerRecord, public Keeper {
public:
    // As he is stored. What he owns of rows that have left the catalog is kept there, and nobody
    // else ever meets it. Throws when it isn't a player.
    static std::unique_ptr<WorldPlayer> FromFile(const services::DataObject& in,
                                                 const WorldCatalogs& catalogs);
    services::DataObject ToFile() const;

    bool isOnline() const { return line != nullptr; }
    WorldLine* line = nullptr; // his connection
    WorldRoom* room = nullptr; // where he is

    int& Number(UserStatistic id);

    WorldItem* Find(ItemType type, int idItem); // null: he has none
    WorldItem* FindObject(std::string_view idInstance);
    bool Owns(ItemType type, int idItem) { return Find(type, idItem) != nullptr; }
    void Remove(const WorldItem& item);

    // Nobody collects so much by playing, and whatever he does stores all of it.
    bool IsBagFull() const { return items.size() >= 10'000; }

    // How he is described: to himself with his purse, to others without. "skin" only where the
    // catalogs that it needs are there.
    enum class For { Himself, Others };
    services::DataObject Tell(For whom, bool withSkin) const;

private:
    std::vector<WorldItem> _outOfReach;
};
