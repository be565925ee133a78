#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/players/UserStatisticInformation.h"
#include "protocol/Message.h"

#include <vector>

// The player's numbers have changed. Pushed by the server, or sent by the game itself when it has
// shown a reward.
struct StatisticChanges {
    std::vector<UserStatisticInformation> listUserStatisticInformation;
};
using IncomingChangeAvatarStatistic = Reply<"UserStatisticsInfo", StatisticChanges>;

// The same, but it doesn't change the player's record: the reply that brought the prize does.
using IncomingChangeAvatarStatisticNoAuto = Reply<"UserStatisticsInfoNoAuto", StatisticChanges>;

// Writes the changes into the player's record, whichever transport is installed.
class UserStatisticsManager : public Qelm_Singleton<UserStatisticsManager>, public IReceiveTrama {
public:
    void Initialize() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // Entries of other users change nothing.
    static void SetUserInformationStatistic(const std::vector<UserStatisticInformation>& list);
};
