/*
 * Reads the messages about a room's drops, the event rankings and the traders' rewards, and
 * describes the records that these messages and their requests carry. Plain messages go straight
 * through Read<>. A collected drop and a trade have handlers of their own, which take the prize
 * from the whole message with ReadPrize(). The Apply() methods carry a reply's effect over to the
 * player's rankings and bag. The table at the end ties the commands to their readers and, where
 * there is one, to the reply for a refused request.
 */
#include "protocol/dropSystem/Drops.h"

#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "protocol/Reading.h"
#include "protocol/user/Prizes.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<RoomDrops> {
    static constexpr RecordInfo Info{"IncomingDropSystemStatus"};
    static void Keys(auto& key, auto& r) { key.Leniently("dropSystemStatus", r.listDropItemData); }
};
DEFINE_RECORD(RoomDrops);

template<>
struct Describe<RoomDrop> {
    static constexpr RecordInfo Info{"RoomDrop"};
    static void Keys(auto& key, auto& r) { key.Required("dropItem", r.dropItem); }
};
DEFINE_RECORD(RoomDrop);

template<>
struct Describe<SeasonalEvent> {
    static constexpr RecordInfo Info{"OutputDropSystemGetRankings"};
    static void Keys(auto& key, auto& r) { key("seasonalEventId", r.seasonalEventId); }
};
DEFINE_RECORD(SeasonalEvent);

template<>
struct Describe<DropRanking> {
    static constexpr RecordInfo Info{"IncomingDropSystemGetRankings"};
    static void Keys(auto& key, auto& r) { key.Leniently("rankingData", r.listRankingData); }
};
DEFINE_RECORD(DropRanking);

template<>
struct Describe<NpcStation> {
    static constexpr RecordInfo Info{"NpcStation"};
    static void Keys(auto& key, auto& r) {
        key("seasonalEventId", r.seasonalEventId);
        key("stationId", r.stationId);
    }
};
DEFINE_RECORD(NpcStation);

// Needs only the ranking's name and amount, so it works even if dropItem could not be read.
void CollectedDrop::Apply() const {
    GameData::userInformation().userRankings.UpdateRanking(rankingName, rankingAmount);
}

// After a failed trade the list is empty, because OnDropSystemNpcReward() fills it only for state
// 0. Nothing is then taken from the bag.
void NpcReward::Apply() const {
    ItemBag::RemoveItemsFromBag(itemsToRemove);
}

static void OnDropItemCollect(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingDropItemColect, Rule::Drop>(in)) return;
    Deliver(IncomingDropItemColect(
        {.idUser = in.GetText("userId"),
         .dropItem = FromTrama<DropSystemDropInstanceData>(in.GetObject("dropItem")),
         .rankingName = in.GetText("rankingName"),
         .rankingAmount = in.GetInt("rankingAmount"),
         .prizeStruct = ReadPrize(in)}));
}

// Passes on the server's state, and names the trader even if the trade has failed.
static void OnDropSystemNpcReward(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    const int state = in.GetInt("state");
    // The first initializer fills the NpcStation base. Prize and price start empty and stay so
    // unless the state is 0.
    NpcReward reward{ReadRecord<NpcStation>(in), {}, {}};
    if (state == 0) {
        reward.prizeStruct = ReadPrize(in);
        reward.itemsToRemove = ListFromTrama<StructItemData>(in.GetArray("itemsToRemove"));
    }
    // Failed() serves for a success too, because it takes the state as an argument: state 0 goes
    // out with prize and price, state 3 with the station alone.
    Deliver(IncomingDropSystemNpcReward::Failed(state, std::move(reward)));
}

// The cast holds because the table gives this function only to dropSystemNpcReward, whose request
// is an OutputDropSystemNpcReward. The station is copied from the request, so that a receiver can
// tell which trader the failure concerns.
static Refusal RefuseNpcReward(const Qelm_AbstractTrama& request) {
    const NpcStation& station = static_cast<const OutputDropSystemNpcReward&>(request);
    return std::make_unique<IncomingDropSystemNpcReward>(
        IncomingDropSystemNpcReward::Failed(Qelm_TramaResult::OPERATION_ERROR, {station, {}, {}}));
}

// The lambda keeps the using enum local to this table, where Room can then stand without its
// scope.
static const bool registeredDrops = [] {
    using enum Command::SentTo;
    return Commands::Add({
        {.name = "dropSystemStatus",
         .read = Read<IncomingDropSystemStatus, Rule::Drop>,
         .awaited = true,
         .to = Room},
        {.name = "dropItemAdd", .read = Read<IncomingDropItemAdd, Rule::None>},
        {.name = "dropItemRemove", .read = Read<IncomingDropItemRemove, Rule::None>},
        {.name = "dropItemCollect",
         .read = OnDropItemCollect,
         .to = Room,
         .refuse = Refuse<IncomingAddExperience>,
         .refused = Command::Refused::WithoutConnection},
        {.name = "dropSystemGetRankings",
         .read = Read<IncomingDropSystemGetRankings, Rule::None>,
         .awaited = true,
         .refuse = Refuse<IncomingDropSystemGetRankings>,
         .refused = Command::Refused::Unanswered},
        {.name = "dropSystemNpcReward",
         .read = OnDropSystemNpcReward,
         .to = Room,
         .refuse = RefuseNpcReward,
         .refused = Command::Refused::Unanswered,
         .costs = true},
    });
}();
