/*
 * Supplies the player's identity and first record when no server does. Id and Name prefer what
 * GameData holds and otherwise fall back on the constants that Make uses, so that messages from
 * before and after the login name the same player.
 */
#include "offline/OfflineUser.h"

#include "data/GameData.h"

static constexpr const char *OfflineId = "1", *OfflineName = "Robin";

UserInformation OfflineUser::Make() {
    UserInformation user;
    user.userId = OfflineId;
    user.userName = OfflineName;
    user.providerType = ProviderType::EMAIL;
    user.userRaceIndex = 1;
    user.skin = GetDefaultSkin();
    user.coins = 4555;
    user.silverCoins = 666;
    user.level = 1;
    user.experience = 100;
    user.energy = 200;
    user.heartsAvailable = 3;
    user.disableTrades = true; // there is nobody to trade with
    user.ready = true;
    return user;
}

std::string OfflineUser::Id() {
    const std::string& id = GameData::userInformation().userId;
    // An empty id means that no record has been filled in yet.
    return id.empty() ? OfflineId : id;
}

std::string OfflineUser::Name() {
    const std::string& name = GameData::userInformation().userName;
    return name.empty() ? OfflineName : name;
}
