#pragma once

#include "data/PrizeBundleData.h"
#include "data/outside/DropsAndRankings.h"
#include "protocol/Message.h"

#include <optional>
#include <string>
#include <vector>

// The drops of seasonal events, the rankings of those who collect them, and the events' traders.

struct RoomDrops {
    std::vector<DropSystemDropInstanceData> listDropItemData;
};
using OutputDropSystemStatus = Request<"dropSystemStatus">;
using IncomingDropSystemStatus = Reply<"dropSystemStatus", RoomDrops>;

struct RoomDrop {
    DropSystemDropInstanceData dropItem;
};
using IncomingDropItemAdd = Reply<"dropItemAdd", RoomDrop>;
using IncomingDropItemRemove = Reply<"dropItemRemove", RoomDrop>;

// Everyone in the room hears who has collected a drop. If there is no connection, the only reply is
// a failed IncomingAddExperience.
struct CollectedDrop {
    std::string idUser;
    std::optional<DropSystemDropInstanceData> dropItem; // none: unreadable
    std::string rankingName;
    int rankingAmount = 0;
    PrizeBundleData prizeStruct;

    void Apply() const;
};
using OutputDropSystemCollect = Request<"dropItemCollect", RoomDrop>;
using IncomingDropItemColect = Reply<"dropItemCollect", CollectedDrop>;

struct SeasonalEvent {
    SeasonalEventId seasonalEventId = SeasonalEventId::NONE;
};
struct DropRanking {
    std::vector<DropSystemRankingData> listRankingData;
};
using OutputDropSystemGetRankings = Request<"dropSystemGetRankings", SeasonalEvent>;
using IncomingDropSystemGetRankings = Reply<"dropSystemGetRankings", DropRanking>;

struct NpcStation {
    SeasonalEventId seasonalEventId = SeasonalEventId::NONE;
    int stationId = 0;
};
struct NpcReward : NpcStation {
    PrizeBundleData prizeStruct;
    std::vector<StructItemData> itemsToRemove; // the price that the player pays

    void Apply() const;
};
using OutputDropSystemNpcReward = Request<"dropSystemNpcReward", NpcStation>;
using IncomingDropSystemNpcReward = Reply<"dropSystemNpcReward", NpcReward>;
