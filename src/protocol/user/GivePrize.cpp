/*
 * Books a prize into the player's bags and record, and separately makes the screen show the
 * resulting numbers.
 */
#include "protocol/user/GivePrize.h"

#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "data/players/UserInformation.h"
#include "protocol/Deliver.h"
#include "protocol/user/UserStatistics.h"

void GivePrize(const PrizeBundleData& prize) {
    Deliver(IncomingAddItemsToBag(prize.listBagItems));
    for (const UserStatisticInformation& number : prize.listUserStatisticInformation) {
        // A prize can list numbers of other users; these must not end up in the player's own
        // record.
        if (IsPlayer(number.userId)) GameData::userInformation().Apply(number);
    }
}

// Takes the list by value because it overwrites entries and then moves the list into the message.
// The caller's copy stays as it was.
void ShowNumbers(std::vector<UserStatisticInformation> numbers) {
    if (numbers.empty()) return;
    for (UserStatisticInformation& number : numbers) {
        // Shows the current amount: the player may have spent some since, or got more.
        const int* current = GameData::userInformation().Number(number.userStatisticId);
        // If the prize says 150 but the player has spent 20 since, his record holds 130 and 130 is
        // shown. Entries of other users, and numbers that the record doesn't have, keep the value
        // they came with.
        if (current && IsPlayer(number.userId)) number.userStatisticValue = *current;
    }
    Deliver(IncomingChangeAvatarStatistic({std::move(numbers)}));
}
