/*
 * Lists the stored keys of a player, the tutorial state and the changes to statistics, and
 * implements the lookups and updates on them. Values that need special reading, the provider and
 * the tutorial state, have their own ReadValue overloads, which fall back to a usable value
 * instead of failing. Later changes arrive as UserStatisticInformation: Apply finds the field
 * through Number and overwrites it with the new total. Rankings and used codes are kept in small
 * classes of their own, outside the player's keys.
 */
#include "data/players/UserInformation.h"

#include "data/RecordKeys.h"
#include "data/players/UserStatisticInformation.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cctype>

std::string ProviderTypeToString(ProviderType providerType) {
    std::string name = engine::EnumName(providerType);
    // The parameter is unsigned because std::tolower is undefined for negative values other than
    // EOF, which a plain char can hold.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    return name;
}

template<>
struct Describe<OnboardingStatus> {
    static constexpr RecordInfo Info{"OnboardingStatus"};
    static void Keys(auto& key, auto& r) {
        key("onboardingId", r.onboardingID);
        key("contextTutorialId", r.contextTutorialID);
        key("tutorialVersion", r.tutorialVersion);
        key("tutorialStatus", r.tutorialStatus);
    }
};
DEFINE_RECORD(OnboardingStatus);

template<>
struct Describe<UserStatisticInformation> {
    static constexpr RecordInfo Info{"UserStatisticInformation"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("userStatisticId", r.userStatisticId);
        key("userStatisticValue", r.userStatisticValue);
        key("userStatisticVariation", r.userStatisticVariation);
    }
};
DEFINE_RECORD(UserStatisticInformation);

// A provider is sent as its name, in upper or lower case, or as its number. An empty text means a
// guest; an unknown one gives 0.
static void ReadValue(const services::DataObject& in, std::string_view key,
                      ProviderType& provider) {
    std::string name = in.GetText(key);
    // A number is tried first: "2" gives GOOGLE, while "9" lies beyond GUEST (5) and gives 0, a
    // value that no enumerator has.
    if (const auto number = engine::ParseInt(name)) {
        const bool isKnown = *number >= 0 && *number <= int(ProviderType::GUEST);
        provider = isKnown ? static_cast<ProviderType>(*number) : ProviderType{};
        return;
    }
    // The enumerators are in upper case, so "google" and "Google" both become GOOGLE before the
    // lookup.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::toupper(c); });
    provider = name.empty() ? ProviderType::GUEST
                            : engine::EnumValue<ProviderType>(name).value_or(ProviderType{});
}

static void WriteValue(services::DataObject& out, std::string_view key,
                       const ProviderType& provider) {
    // Writes the name in lower case; ReadValue raises it again, so a known provider survives being
    // written and read back.
    out.PutText(key, ProviderTypeToString(provider));
}

// An unreadable tutorial state is replaced by the default, since it must not keep the player out.
static void ReadValue(const services::DataObject& in, std::string_view key,
                      OnboardingStatus& status) {
    // A missing object and one that can't be read end the same way, with a default
    // OnboardingStatus.
    const services::DataObject* object = in.GetObject(key);
    status = object ? FromTrama<OnboardingStatus>(object).value_or(OnboardingStatus())
                    : OnboardingStatus();
}

template<>
struct Describe<UserInformation> {
    static constexpr RecordInfo Info{.name = "UserInformation", .idKey = "userId"};
    // Fields without a key here, such as email, hash and hasPendingPrizes, are not part of this
    // record and have to be set elsewhere.
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("userName", r.userName);
        key("providerType", r.providerType);
        key("userRaceType", r.userRaceType);
        key("userRaceIndex", r.userRaceIndex);
        key("skin", r.skin);
        key("coins", r.coins);
        key("silverCoins", r.silverCoins);
        key("level", r.level);
        key("experience", r.experience);
        key("energy", r.energy);
        key("moderator", r.moderator);
        key("member", r.member);
        key("heartsAvailable", r.heartsAvailable);
        key("disableTrades", r.disableTrades);
        key("onboardingStatus", r.onboardingStatus);
        key("timeStamp", r.timeStamp);
        key("timeLastLogin", r.timeLastLogin);
    }
    // Marks the record as filled, which tells it from a default-made player.
    static void Finish(UserInformation& r) { r.ready = true; }
};
DEFINE_RECORD(UserInformation);

int UserStatisticInformation::GetVariationById(UserStatistic id,
                                               const std::vector<UserStatisticInformation>& list) {
    const auto found = std::ranges::find(list, id, &UserStatisticInformation::userStatisticId);
    return found == list.end() ? 0 : found->userStatisticVariation;
}

// --- Rankings and codes ---

int UserRankings::GetAmountByRanking(std::string_view rankingName) const {
    // The map's transparent comparison allows a search by string_view without building a string.
    const auto found = _rankings.find(rankingName);
    return found == _rankings.end() ? 0 : found->second;
}

void UserRankings::UpdateRanking(const std::string& rankingName, int amount) {
    // A new name starts at 0, so its first amount counts in full as added: 7 raises the event with
    // 7 and 7, and a later 5 raises it with 5 and -2. The amount is stored before the event, so a
    // listener that asks GetAmountByRanking gets the new one. An unchanged amount also raises it,
    // with 0.
    const int before = std::exchange(_rankings[rankingName], amount);
    OnCollectItem.Invoke(rankingName, amount, amount - before);
}

bool UserSecretCode::HasUsedThisCode(std::string_view code) const {
    // Codes must match exactly, including upper and lower case.
    return std::ranges::count(_codes, code) > 0;
}

bool UserSecretCode::HasUsedParkCode(const std::vector<std::string>& parkCodes) const {
    return std::ranges::any_of(parkCodes,
                               [&](const std::string& code) { return HasUsedThisCode(code); });
}

// --- Players ---

int UserInformation::GetCoinsByCurrency(int currencyType) const {
    if (currencyType == CurrencyGold) return coins;
    if (currencyType == CurrencySilver) return silverCoins;
    Qelm_DebugConsole::ErrorLog("UserInformation:GetCoinsByCurrency", "Invalid currencyType",
                                "currencyType:" + std::to_string(currencyType));
    return 0;
}

// Gives a pointer to the player's own field, so writing through it changes the player, and it must
// not outlive the object. DISABLE_TRADES is a flag and ends in the default case.
int* UserInformation::Number(UserStatistic id) {
    switch (id) {
    case UserStatistic::COINS:
        return &coins;
    case UserStatistic::SILVER_COINS:
        return &silverCoins;
    case UserStatistic::LEVEL:
        return &level;
    case UserStatistic::EXPERIENCE:
        return &experience;
    case UserStatistic::ENERGY:
        return &energy;
    case UserStatistic::HEARTS:
        return &heartsAvailable;
    default:
        return nullptr;
    }
}

// The statistic's userId is not compared, so the caller has to pick the right player. The value is
// a total and not a difference, so applying the same statistic twice has no further effect.
void UserInformation::Apply(const UserStatisticInformation& statistic) {
    const UserStatistic id = statistic.userStatisticId;
    if (id == UserStatistic::DISABLE_TRADES) disableTrades = statistic.userStatisticValue != 0;
    if (int* number = Number(id)) *number = statistic.userStatisticValue;
}

int UserInformation::GetSexTypeFromRace(int raceType) {
    // Races 0, 2 and 4 are male; every other number, negative ones included, counts as female.
    return raceType == 0 || raceType == 2 || raceType == 4 ? SexMale : SexFemale;
}
