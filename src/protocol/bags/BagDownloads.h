#pragma once

#include "data/bags/AbstractBagItem.h"
#include "data/outside/DropsAndRankings.h"
#include "protocol/Message.h"

#include <string>
#include <vector>

// The player's bags and other data about him, asked for once after the catalogs. The entries arrive
// in the order in which the bags keep them.
struct BagContent {
    BagItems listBagObjects;
};

// The day's tasks are asked for again whenever the hub opens.
struct TasksOfTheDay : BagContent {
    void Apply() const;
};

using OutputGetBagObjects = Request<"GetBagObjects">;
using OutputGetBagStickers = Request<"GetBagStickers">;
using OutputGetBagTextures = Request<"GetBagTextures">;
using OutputGetBagColors = Request<"GetBagColors">;
using OutputGetBagEmoji = Request<"GetBagEmoji">;
using OutputGetBagAnimations = Request<"GetBagAnimations">;
using OutputGetBagZarvelTrack = Request<"GetBagZarvelTrack">;
using OutputGetBagComponents = Request<"GetBagComponent">;
using OutputGetBagTasks = Request<"GetBagTasks">;
using OutputGetBagBankBundle = Request<"GetBagBankBundle">;
using OutputGetBagBodyParts = Request<"GetBagBodyParts">;
using OutputGetBagTutorialMissions = Request<"GetBagTutorialMissions">;

using IncomingGetBagObjects = Reply<"GetBagObjects", BagContent>;
using IncomingGetBagStickers = Reply<"GetBagStickers", BagContent>;
using IncomingGetBagTextures = Reply<"GetBagTextures", BagContent>;
using IncomingGetBagColors = Reply<"GetBagColors", BagContent>;
using IncomingGetBagEmoji = Reply<"GetBagEmoji", BagContent>;
using IncomingGetBagAnimations = Reply<"GetBagAnimations", BagContent>;
using IncomingGetBagZarvelTrack = Reply<"GetBagZarvelTrack", BagContent>;
using IncomingGetBagComponents = Reply<"GetBagComponent", BagContent>;
using IncomingGetBagTasks = Reply<"GetBagTasks", TasksOfTheDay>;
using IncomingGetBagBankBundle = Reply<"GetBagBankBundle", BagContent>;
using IncomingGetBagBodyParts = Reply<"GetBagBodyParts", BagContent>;
using IncomingGetBagTutorialMissions = Reply<"GetBagTutorialMissions", BagContent>;

struct RankingStats {
    std::vector<DropSystemUserStatsData> listUserStats;
};
using OutputGetRankingStats = Request<"GetRankingStats">;
using IncomingGetRankingStats = Reply<"GetRankingStats", RankingStats>;

struct UsedCodes {
    std::vector<std::string> listSecretCodes; // promotional codes that the player has redeemed
};
using OutputGetSecretCodeStatus = Request<"GetSecretCodesStatus">;
using IncomingGetSecretCodeStatus = Reply<"GetSecretCodesStatus", UsedCodes>;

struct PendingPrizes {
    bool hasPendingPrizes = false; // the server keeps prizes for the player
};
using OutputGetHasPendingPrizes = Request<"GetHasPendingPrizes">;
using IncomingHasGetPendingPrizes = Reply<"GetHasPendingPrizes", PendingPrizes>;
