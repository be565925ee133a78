#include "protocol/user/GivePrize.h"

#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "protocol/Deliver.h"
#include "protocol/user/UserStatistics.h"

void GivePrize(const PrizeBundleData& prize) {
    Deliver(IncomingAddItemsToBag(prize.listBagItems));
    UserInformation& player = GameData::userInformation();
    for (const UserStatisticInformation& number : prize.listUserStatisticInformation) {
        if (number.userId == player.userId) player.Apply(number);
    }
}

void ShowNumbers(std::vector<UserStatisticInformation> numbers) {
    if (numbers.empty()) return;
    UserInformation& player = GameData::userInformation();
    for (UserStatisticInformation& number : numbers) {
        // He may have bought something since.
        const int* now = player.FindNumber(number.userStatisticId);
        if (now && number.userId == player.userId) number.userStatisticValue = *now;
    }
    Deliver(IncomingChangeAvatarStatistic({std::move(numbers)}));
}
