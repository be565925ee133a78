#include "protocol/user/GivePrize.h"

#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "protocol/Deliver.h"
#include "protocol/user/UserStatistics.h"

// What prizes raise and the player spends.
static constexpr std::pair<UserStatistic, int UserInformation::*> Spent[] = {
    {UserStatistic::COINS, &UserInformation::coins},
    {UserStatistic::SILVER_COINS, &UserInformation::silverCoins},
    {UserStatistic::ENERGY, &UserInformation::energy},
};

void GivePrize(const PrizeBundleData& prize) {
    Deliver(IncomingAddItemsToBag(prize.listBagItems));
    UserInformation& player = GameData::userInformation();
    for (const UserStatisticInformation& number : prize.listUserStatisticInformation) {
        if (number.userId == player.userId) player.Apply(number);
    }
}

void ShowNumbers(std::vector<UserStatisticInformation> numbers) {
    if (numbers.empty()) return;
    const UserInformation& player = GameData::userInformation();
    for (UserStatisticInformation& number : numbers) {
        // He may have bought something since.
        for (const auto& [id, value] : Spent) {
            if (id == number.userStatisticId && number.userId == player.userId)
                number.userStatisticValue = player.*value;
        }
    }
    Deliver(IncomingChangeAvatarStatistic({std::move(numbers)}));
}
