#include "protocol/user/GivePrize.h"

#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "data/players/UserInformation.h"
#include "protocol/Deliver.h"
#include "protocol/user/UserStatistics.h"

static constexpr std::pair<UserStatistic, int UserInformation::*> Numbers[] = {
    {UserStatistic::COINS, &UserInformation::coins},
    {UserStatistic::SILVER_COINS, &UserInformation::silverCoins},
    {UserStatistic::LEVEL, &UserInformation::level},
    {UserStatistic::EXPERIENCE, &UserInformation::experience},
    {UserStatistic::ENERGY, &UserInformation::energy},
    {UserStatistic::HEARTS, &UserInformation::heartsAvailable},
};

void GivePrize(const PrizeBundleData& prize) {
    Deliver(IncomingAddItemsToBag(prize.listBagItems));
    for (const UserStatisticInformation& number : prize.listUserStatisticInformation) {
        if (IsPlayer(number.userId)) GameData::userInformation().Apply(number);
    }
}

void ShowNumbers(std::vector<UserStatisticInformation> numbers) {
    if (numbers.empty()) return;
    const UserInformation& player = GameData::userInformation();
    for (UserStatisticInformation& number : numbers) {
        // Shows the current amount: the player may have spent some since, or got more.
        for (const auto& [id, value] : Numbers) {
            if (id == number.userStatisticId && IsPlayer(number.userId))
                number.userStatisticValue = player.*value;
        }
    }
    Deliver(IncomingChangeAvatarStatistic({std::move(numbers)}));
}
