#pragma once

#include "data/avatars/BodySkinData.h"
#include "data/players/OnboardingStatus.h"
#include "engine/core/Callback.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

// Where an account signs in.
NAMED_ENUM(ProviderType, EMAIL = 1, GOOGLE, FACEBOOK, APPLE, GUEST);

// The name that the game server uses: "email", "google" ...
std::string ProviderTypeToString(ProviderType providerType);

enum class UserStatistic;
struct UserStatisticInformation;

// How many drops the player has collected for each seasonal ranking.
class UserRankings {
public:
    int GetAmountByRanking(std::string_view rankingName) const; // 0 when there is none
    void UpdateRanking(const std::string& rankingName, int amount);

    // Raised when a ranking changes: its name, the new amount, and what this change added.
    engine::Event<const std::string&, int, int> OnCollectItem;

private:
    std::map<std::string, int, std::less<>> _rankings;
};

// The promotional codes that the player has used.
class UserSecretCode {
public:
    void Initialize(std::vector<std::string> codes) { _codes = std::move(codes); }
    bool HasUsedThisCode(std::string_view code) const;

    // Whether one of the park's codes has been used; the settings list them.
    bool HasUsedParkCode(const std::vector<std::string>& parkCodes) const;

private:
    std::vector<std::string> _codes;
};

// A player as the server describes one: the signed-in player, or another in the room.
struct UserInformation {
    std::string userId;
    std::string userName;
    int userRaceType = 0;
    int userRaceIndex = 0;
    std::optional<Skin> skin; // none: no avatar yet

    int coins = 0; // gold
    int silverCoins = 0;
    int level = 0;
    int experience = 0;
    int energy = 0;
    int heartsAvailable = 0;
    bool disableTrades = false;
    bool moderator = false;
    bool member = false;
    bool hasPendingPrizes = false; // the server keeps prizes for the player

    OnboardingStatus onboardingStatus;
    std::int64_t timeStamp = 0;
    std::int64_t timeLastLogin = 0;
    UserRankings userRankings;
    UserSecretCode userSecretCodes;

    // Set from the sign-in. The game server's record contains only the provider.
    ProviderType providerType = ProviderType::GUEST;
    std::string userIdFirebase;
    std::string email;
    std::string hash;

    bool ready = false; // false: nobody has signed in

    int GetCoinsByCurrency(int currencyType) const;

    int* Number(UserStatistic id); // null: it isn't a number
    // Sets the number that `statistic` names to its new value. An unknown id changes nothing.
    void Apply(const UserStatisticInformation& statistic);

    static int GetSexTypeFromRace(int raceType); // 1 male, 2 female
};
RECORD(UserInformation);
