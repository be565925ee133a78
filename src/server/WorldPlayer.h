#pragma once

#include "data/ItemType.h"
#include "data/Record.h"
#include "data/StructItemData.h"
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

// Something that a player owns and has not placed in a room, in the form in which it is sent.
// Objects are found by their idInstance, all else by kind and id. Only components have an `amount`
// above 1.
struct WorldItem {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
    std::string idInstance; // only objects have one
    int amount = 1;
    std::vector<MaterialStructInstance> materialInstance; // only objects have this and `extraProps`
    std::vector<ObjectExtraPropsInstance> extraProps;
    bool addExperience = false; // its first use earns experience
    std::int64_t timeStamp = 0; // when the player got it
};
RECORD(WorldItem);

// What the world stores of a player.
struct PlayerRecord {
    std::string userId, userName;
    std::string account; // hash of his credentials: never sent, never logged
    std::string providerType, email;
    int userRaceType = 0, userRaceIndex = 0;
    services::DataArray skin; // in the form that clients get; empty until he has dressed once
    int coins = 0, silverCoins = 0, level = 1, experience = 0, energy = 0, heartsAvailable = 0;
    bool disableTrades = false;
    bool moderator = false; // set by hand, in the file
    OnboardingStatus onboarding;
    std::int64_t registered = 0; // from WorldServer::now()
    std::int64_t lastSeen = 0;   // from WorldServer::date()
    std::vector<WorldItem> items;
};
RECORD(PlayerRecord);

class WorldPlayer : public PlayerRecord, public Keeper {
public:
    // Reads a stored player. Items whose rows have left the catalog stay in the file, and nobody
    // sees them. Throws when `in` isn't a player.
    static std::unique_ptr<WorldPlayer> FromFile(const services::DataObject& in,
                                                 const WorldCatalogs& catalogs);
    services::DataObject ToFile() const;

    bool isOnline() const { return line != nullptr; }
    WorldLine* line = nullptr; // his connection
    WorldRoom* room = nullptr; // where he is

    int& Number(UserStatistic id);
    int& Purse(int currencyType) { return currencyType == CurrencyGold ? coins : silverCoins; }

    WorldItem* Find(ItemType type, int idItem); // null: he has none
    WorldItem* FindObject(std::string_view idInstance);
    bool Owns(ItemType type, int idItem) { return Find(type, idItem) != nullptr; }
    void Remove(const WorldItem& item);

    // For what is paid with items: whether he has that amount, and taking it.
    bool Has(const StructItemData& price);
    void Take(const StructItemData& price);

    // The bag has a limit because each change stores all of it. Nobody reaches it by playing.
    bool IsBagFull() const { return items.size() >= 10'000; }

    // Describes the player to a client. Only his own client gets his coins, energy and the like.
    // `withSkin`: set it only for clients that have the catalogs, which they need to read a skin.
    enum class For { Himself, Others };
    services::DataObject Tell(For whom, bool withSkin) const;

private:
    std::vector<WorldItem> _outOfReach;
};
