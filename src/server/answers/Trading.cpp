// Two players in a room exchange objects of their bags. What they offer stays theirs until both
// have agreed; then it changes hands at once.
#include "data/catalogs/ObjectCatalogItem.h"
#include "server/Noise.h"
#include "server/Pace.h"
#include "server/TypedText.h"
#include "server/WorldServer.h"

#include <algorithm>
#include <array>

using services::DataArray;
using services::DataObject;

namespace {

constexpr std::size_t MostObjects = 9;

struct Side {
    WorldPlayer* player = nullptr;
    std::vector<WorldItem> offered; // as the other player sees them
    int steps = 0;                  // 1: he adds nothing more; 2: he agrees
    std::int64_t removedAt = 0;
};

struct Trade {
    int id = 0;
    std::array<Side, 2> sides;

    Side& Of(const WorldPlayer& player) { return sides[sides[0].player == &player ? 0 : 1]; }
    Side& Opposite(const WorldPlayer& player) { return sides[sides[0].player == &player ? 1 : 0]; }
};

struct Trades {
    std::map<const WorldPlayer*, std::shared_ptr<Trade>> running; // each trade under both players
    int last = 0;
};

// Limits a player's invitations, as each fills the receiver's screen. The keys are receivers' ids.
struct Invitations {
    std::map<std::string, Pace> sent;
    std::map<std::string, std::int64_t> unwantedUntil;
};
constexpr std::int64_t LeftAlone = 30'000; // milliseconds

std::shared_ptr<Trade> Find(WorldServer& world, const WorldPlayer& player) {
    const auto& running = world.Of<Trades>().running;
    const auto found = running.find(&player);
    return found == running.end() ? nullptr : found->second;
}

// The trade that the request names; throws when it isn't running.
std::shared_ptr<Trade> Find(const WorldRequest& r) {
    auto trade = Find(r.world, r.player);
    if (!trade || trade->id != r.in.GetInt("tradeIdInstance")) {
        throw std::invalid_argument("no such trade");
    }
    return trade;
}

void End(WorldServer& world, const Trade& trade) {
    for (const Side& side : std::array(trade.sides)) {
        world.Of<Trades>().running.erase(side.player);
    }
}

DataObject Tell(const Trade& trade, const WorldPlayer& player) {
    return DataObject{}
        .PutInt("state", 0)
        .PutInt("tradeIdInstance", trade.id)
        .PutText("userId", player.userId);
}

void TellBoth(const WorldRequest& r, const Trade& trade, const std::string& command,
              const DataObject& out) {
    for (const Side& side : trade.sides) {
        r.world.Send(*side.player, command, out, r.room);
    }
}

// Ends the trade. For a while, the other player can't invite the one who has called it off.
void CallOff(WorldServer& world, Trade& trade, const WorldPlayer& player) {
    auto& invitations = trade.Opposite(player).player->Of<Invitations>();
    invitations.unwantedUntil[player.userId] = world.now() + LeftAlone;
    End(world, trade);
}

void Cancel(const WorldRequest& r, Trade& trade) {
    TellBoth(r, trade, "tradingsCancelOperation", Tell(trade, r.player));
    CallOff(r.world, trade, r.player);
}

// --- Commands ---

void Begin(const WorldRequest& r) {
    constexpr int Unwilling = 1, Busy = 2;
    const auto refuse = [&](int why) {
        r.Answer(DataObject{}.PutInt("state", 2).PutInt("errorCode", why));
    };
    WorldPlayer* other = r.world.FindPlayer(r.in.GetText("userIdToTrade"));
    if (!other || other == &r.player || other->room != r.room || r.room->IsGameRoom()) {
        return refuse(Unwilling);
    }
    const auto mine = Find(r.world, r.player), theirs = Find(r.world, *other);
    if (mine && mine == theirs) return; // both asked at once: the trade has begun
    if (mine || theirs) return refuse(Busy);
    auto& invitations = r.player.Of<Invitations>();
    if (other->disableTrades || invitations.unwantedUntil[other->userId] > r.world.now() ||
        !invitations.sent[other->userId].Allows(2, LeftAlone, r.world.now())) {
        return refuse(Unwilling);
    }

    auto& trades = r.world.Of<Trades>();
    const auto trade = std::make_shared<Trade>();
    trade->id = ++trades.last;
    trade->sides[0].player = &r.player;
    trade->sides[1].player = other;
    trades.running[&r.player] = trades.running[other] = trade;
    // Each gets himself as "userId", and the other player as "userIdToTrade".
    r.Answer(Tell(*trade, r.player).PutText("userIdToTrade", other->userId));
    r.world.Send(*other, "tradingsNewTradeReceive",
                 Tell(*trade, *other).PutText("userIdToTrade", r.player.userId), r.room);
}

void Offer(const WorldRequest& r) {
    const auto trade = Find(r);
    Side& mine = trade->Of(r.player);
    const WorldItem* item = r.player.FindObject(r.in.GetText("idInstance"));
    if (!item || mine.steps > 0 || mine.offered.size() >= MostObjects ||
        std::ranges::count(mine.offered, item->idInstance, &WorldItem::idInstance) ||
        !r.world.catalogs.objects.GetItem(item->idItem)->isExchangeable) {
        return;
    }
    mine.offered.push_back(*item);
    const DataObject out = Tell(*trade, r.player).PutObject("object", ToTrama(*item));
    r.Answer(out);
    r.world.Send(*trade->Opposite(r.player).player, "tradingsAddItemOtherUser", out, r.room);
}

// Takes back an offered object, unless the other player has agreed: he relies on what he saw.
void TakeBack(const WorldRequest& r) {
    const auto trade = Find(r);
    Side& mine = trade->Of(r.player);
    const std::string& instance = r.in.GetText("idInstance");
    if (mine.steps > 0 || trade->Opposite(r.player).steps > 1 ||
        std::erase_if(mine.offered,
                      [&](const WorldItem& item) { return item.idInstance == instance; }) == 0) {
        return;
    }
    mine.removedAt = r.world.now();
    TellBoth(r, *trade, r.command, Tell(*trade, r.player).PutText("idInstance", instance));
}

void Complete(const WorldRequest& r, Trade& trade) {
    std::array<std::vector<WorldItem>, 2> given;
    for (std::size_t i = 0; i < 2; ++i) {
        if (trade.sides[i].player->IsBagFull()) return Cancel(r, trade);
        for (const WorldItem& offered : trade.sides[i].offered) {
            const WorldItem* item = trade.sides[i].player->FindObject(offered.idInstance);
            // The object may have been placed in a room meanwhile, or painted there.
            if (!item || ToTrama(*item) != ToTrama(offered)) return Cancel(r, trade);
            given[i].push_back(*item);
        }
    }
    for (std::size_t i = 0; i < 2; ++i) {
        WorldPlayer &from = *trade.sides[i].player, &to = *trade.sides[1 - i].player;
        for (WorldItem& item : given[i]) {
            from.Remove(*from.FindObject(item.idInstance));
            item.timeStamp = r.world.now();
            to.items.push_back(item);
        }
        r.world.Save(from);
    }
    for (std::size_t i = 0; i < 2; ++i) {
        const WorldPlayer& player = *trade.sides[i].player;
        r.world.Send(player, "tradingsOperationComplete",
                     Tell(trade, player)
                         .PutArray("tradeBagItemsAdd", ListToTrama(given[1 - i]))
                         .PutArray("tradeBagItemsRemove", ListToTrama(given[i])),
                     r.room);
    }
    End(r.world, trade);
}

void Confirm(const WorldRequest& r) {
    constexpr std::int64_t TimeToSee = 2000; // milliseconds, enough for a slow connection
    const auto trade = Find(r);
    Side& mine = trade->Of(r.player);
    const Side& other = trade->Opposite(r.player);
    const int step = r.in.GetInt("tradeStepConfirmationIndex");
    if (step != mine.steps || step > 1) return;
    // The other player has just taken an object back: the sender can't have seen that yet.
    if (step == 1 && r.world.now() - other.removedAt < TimeToSee) return r.Refuse();
    ++mine.steps;
    const DataObject out = Tell(*trade, r.player).PutInt("tradeStepConfirmationIndex", step);
    r.Answer(out);
    r.world.Send(*other.player, "tradingsConfirmStepOtherUser", out, r.room);
    if (mine.steps == 2 && other.steps == 2) Complete(r, *trade);
}

// Clients also send this when the panel of a trade that has ended is closed.
void CancelTrade(const WorldRequest& r) {
    const auto trade = Find(r.world, r.player);
    if (trade && trade->id == r.in.GetInt("tradeIdInstance")) Cancel(r, *trade);
}

void Talk(const WorldRequest& r) {
    const auto trade = Find(r);
    if (!Noise::IsBearable(r)) return;
    const std::string line = TypedText::Decent(r.in.GetText("chatMessage"), 70);
    TellBoth(r, *trade, r.command, Tell(*trade, r.player).PutText("chatMessage", line));
}

void ChangeFlag(const WorldRequest& r) {
    r.player.disableTrades = r.in.GetBool("disableTrades");
    const UserStatisticInformation flag{r.player.userId, UserStatistic::DISABLE_TRADES,
                                        r.player.disableTrades, 0};
    r.All(DataObject{}
              .PutArray("userStatistics", ListToTrama(std::vector{flag}))
              .PutText("userId", r.player.userId)
              .PutBool("disableTrades", r.player.disableTrades));
}

// Needs no message: "UserLeaveRoom" tells the other player.
void Leave(WorldServer& world, WorldPlayer& player, WorldRoom&) {
    if (const auto trade = Find(world, player)) CallOff(world, *trade, player);
}

} // namespace

static constexpr int Flags = WorldCommand::InRoom | WorldCommand::Silent | WorldCommand::Light;
static const bool registered =
    WorldCommands::Add({
        {"tradingsAskNewTrade", Begin, WorldCommand::InRoom | WorldCommand::Light},
        {"tradingsAddItem", Offer, Flags},
        {"tradingsDeleteItem", TakeBack, Flags},
        {"tradingsConfirmStep", Confirm, Flags},
        {"tradingsCancelOperation", CancelTrade, Flags},
        {"tradingsInternalChat", Talk, Flags},
        {"tradingsChangeUserFlagForTrading", ChangeFlag,
         WorldCommand::InRoom | WorldCommand::Silent},
    }) &&
    WorldCommands::Add(WorldHooks{.left = Leave});
