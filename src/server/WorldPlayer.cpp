#include "server/WorldPlayer.h"

#include "data/RecordKeys.h"
#include "data/players/UserInformation.h"

#include <algorithm>
#include <stdexcept>

// A list that is kept as it came.
namespace services {

static void ReadValue(const DataObject& in, std::string_view key, DataArray& array) {
    array = in.GetArray(key);
}
static void WriteValue(DataObject& out, std::string_view key, const DataArray& array) {
    out.PutArray(key, array);
}

} // namespace services

template<>
struct Describe<WorldItem> {
    static constexpr RecordInfo Info{"WorldItem"};
    static void Keys(auto& key, auto& r) {
        key("itemType", r.itemType);
        key("idItem", r.idItem);
        key("idInstance", r.idInstance);
        key("amount", r.amount);
        key("materialInstance", r.materialInstance);
        key("extraProps", r.extraProps);
        key("addExperience", r.addExperience);
        key("timeStamp", r.timeStamp);
    }
};
DEFINE_RECORD(WorldItem);

template<>
struct Describe<PlayerRecord> {
    static constexpr RecordInfo Info{.name = "PlayerRecord", .idKey = "userId"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("userName", r.userName);
        key("account", r.account);
        key("providerType", r.providerType);
        key("email", r.email);
        key("userRaceType", r.userRaceType);
        key("userRaceIndex", r.userRaceIndex);
        key("skin", r.skin);
        key("coins", r.coins);
        key("silverCoins", r.silverCoins);
        key("level", r.level);
        key("experience", r.experience);
        key("energy", r.energy);
        key("heartsAvailable", r.heartsAvailable);
        key("disableTrades", r.disableTrades);
        key("moderator", r.moderator);
        key("onboarding", r.onboarding);
        key("registered", r.registered);
        key("lastSeen", r.lastSeen);
        key("items", r.items);
    }
};
DEFINE_RECORD(PlayerRecord);

int& WorldPlayer::Number(UserStatistic id) {
    switch (id) {
    case UserStatistic::COINS:
        return coins;
    case UserStatistic::SILVER_COINS:
        return silverCoins;
    case UserStatistic::LEVEL:
        return level;
    case UserStatistic::EXPERIENCE:
        return experience;
    case UserStatistic::ENERGY:
        return energy;
    case UserStatistic::HEARTS:
        return heartsAvailable;
    default:
        throw std::logic_error("no such number");
    }
}

WorldItem* WorldPlayer::Find(ItemType type, int idItem) {
    const auto found = std::ranges::find_if(items, [&](const WorldItem& item) {
        return item.itemType == type && item.idItem == idItem;
    });
    return found == items.end() ? nullptr : &*found;
}

WorldItem* WorldPlayer::FindObject(std::string_view idInstance) {
    const auto found = std::ranges::find_if(items, [&](const WorldItem& item) {
        return item.itemType == ItemType::OBJECT && item.idInstance == idInstance;
    });
    return found == items.end() ? nullptr : &*found;
}

void WorldPlayer::Remove(const WorldItem& item) {
    items.erase(items.begin() + (&item - items.data()));
}

services::DataObject WorldPlayer::Tell(For whom, bool withSkin) const {
    UserInformation user{.userId = userId,
                         .userName = userName,
                         .userRaceType = userRaceType,
                         .userRaceIndex = userRaceIndex,
                         .level = level,
                         .disableTrades = disableTrades,
                         .moderator = moderator,
                         .timeStamp = registered,
                         .timeLastLogin = lastSeen};
    if (whom == For::Himself) {
        user.coins = coins;
        user.silverCoins = silverCoins;
        user.experience = experience;
        user.energy = energy;
        user.heartsAvailable = heartsAvailable;
        user.onboardingStatus = onboarding;
    }
    services::DataObject out = ToTrama(user);
    return out.PutArray("skin", withSkin ? skin : services::DataArray());
}
