// Players give hearts to rooms that they like, up to three a day.
#include "server/Experience.h"
#include "server/GivenHearts.h"
#include "server/WorldServer.h"

using services::DataArray;
using services::DataObject;

namespace {

// BeginDay fills up to this number and doesn't add to it, so unused hearts don't pile up.
constexpr int EachDay = 3;

// Carries the new total together with the change that led to it.
DataArray Tell(const WorldPlayer& player, int variation) {
    return ListToTrama(std::vector<UserStatisticInformation>{
        {player.userId, UserStatistic::HEARTS, player.heartsAvailable, variation}});
}

void GiveHeart(const WorldRequest& r) {
    auto& given = r.player.Of<GivenHearts>();
    // Each room can get only one heart from a player while GivenHearts lists it. A request that
    // fails here is dropped without an answer.
    if (!r.in.GetBool("flagIncreaseRoomHearts") || r.player.heartsAvailable < 1 ||
        !(r.room->IsPrivateRoom() || r.room->IsPublicRoom()) ||
        given.Contains(r.room->roomIdInstance)) {
        return;
    }
    // Counted down before Tell reads it: a player with 3 hearts is told of 2 and a change of -1.
    --r.player.heartsAvailable;
    GivenHearts::Give(r.world, r.player, *r.room, Tell(r.player, -1));
    // A heart for one's own room is spent like any other, but earns nothing.
    if (r.room->userId == r.player.userId) return;
    Experience::Earned(r.player, ItemType::NONE, 0);
    WorldPlayer* owner = r.world.FindPlayer(r.room->userId);
    // Only an owner who is away gets silver put by for later.
    if (!owner || owner->isOnline()) return;
    Experience::GotHeart(*owner);
    r.world.Save(*owner);
}

void TellStatus(const WorldRequest& r) {
    const bool hasGiven = r.player.Of<GivenHearts>().Contains(r.room->roomIdInstance);
    r.Answer(DataObject{}
                 .PutText("userId", r.player.userId)
                 .PutInt("roomHeartStatus", hasGiven ? 2 : 1));
}

// Fills up everybody's hearts. Players who are away find them when they come back.
void BeginDay(WorldServer& world) {
    for (const auto& [id, player] : world.players()) {
        // With 1 heart left, 2 are missing: the player is told of 3 and a change of 2. Whoever has
        // 3 or more is passed over.
        const int missing = EachDay - player->heartsAvailable;
        if (missing <= 0) continue;
        player->heartsAvailable = EachDay;
        world.Save(*player);
        world.Send(*player, "UserStatisticsInfo",
                   DataObject{}.PutArray("userStatistics", Tell(*player, missing)));
    }
}

} // namespace

static const bool registered =
    WorldCommands::Add({
        {"RoomHeartModify", GiveHeart, WorldCommand::InRoom | WorldCommand::Silent},
        {"RoomHeartMyStatus", TellStatus, WorldCommand::InRoom | WorldCommand::Light},
    }) &&
    WorldCommands::Add(WorldHooks{.day = BeginDay});
