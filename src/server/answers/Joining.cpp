// Coming into a room and leaving it.
#include "server/WorldServer.h"
#include "server/rooms/Places.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"
#include "services/gameserver/DataValue.h"

using services::DataArray;
using services::DataObject;

namespace {

// --- Coming ---

DataObject TellAvatar(WorldPlayer& player) {
    // Serves both the list for the newcomer and the news for the others, so both describe an
    // avatar with the same fields.
    const auto& avatar = player.Of<WorldAvatar>();
    return player.Tell(WorldPlayer::For::Others, true)
        .PutText("position", avatar.cell.getTramaWithTile())
        .PutInt("orientation", avatar.orientation)
        .PutFloat("positionx", avatar.outside.x)
        .PutFloat("positiony", avatar.outside.y)
        .PutFloat("positionz", avatar.outside.z);
}

DataObject TellRoom(WorldServer& world, WorldRoom& room) {
    DataArray users, seats;
    for (WorldPlayer* player : room.people) {
        users.AddObject(TellAvatar(*player));
        const std::string& seat = player->Of<WorldAvatar>().seat;
        // Only those who sit have a seat; an empty one would tell the client of a seat that
        // doesn't exist.
        if (!seat.empty()) seats.AddObject(ToTrama(SeatUnit{player->userId, seat}));
    }
    return DataObject{}
        .PutInt("state", 0)
        .PutObject("roomData", DataObject{}.PutInt("roomId", room.roomType))
        .PutArray("objects", RoomContents::Tell(RoomContents::Of(world, room)))
        .PutText("userId", room.userId)
        .PutArray("users", users)
        .PutArray("sittables", seats)
        .PutInt("roomHearts", room.roomHearts);
}

// The player gets his answer first: it lists everybody in the room, himself included.
void Join(const WorldRequest& r) {
    const std::string& id = r.in.GetText("roomIdInstance");
    // Leaves the old room before looking for the new one, so a player who is refused below is in
    // neither.
    r.world.LeaveRoom(r.player);
    const Places::Place* place = Places::Find(id);
    WorldRoom* room =
        place ? place->find(r.world, r.player) : Places::FindRoom(r.world, r.player, id);
    if (!room || (room->IsGameRoom() && !place)) return r.Refuse(); // no game lets in spectators

    // The order matters: TellRoom lists room.people and reads each avatar's position, so the
    // player must have entered and arrived before the answer is put together.
    r.world.Enter(r.player, *room);
    WorldAvatar::Arrive(r.world, r.player, *room);
    DataObject more;
    if (place && place->tell) place->tell(r.world, r.player, *room, more);
    DataObject out = TellRoom(r.world, *room);
    // A place may add entries of its own to the usual answer.
    for (const auto& [key, value] : more.entries()) {
        out.Put(key, value);
    }
    r.world.Send(r.player, r.command, std::move(out), room);
    r.world.SendAll(*room, "UserEnterRoom", DataObject{}.PutObject("users", TellAvatar(r.player)),
                    &r.player);
    // The hooks run last, so whatever they send comes after the answer and the news of the
    // arrival.
    WorldCommands::RunHooks<&WorldHooks::joined>(r.world, r.player, *room);
}

// --- Going ---

DataObject TellLeft(const WorldPlayer& player) {
    return DataObject{}.PutText("userId", player.userId);
}

// The client leaves the room when it gets the answer. It also gets the player's coins, energy and
// hearts, as they may include prizes that it hasn't shown yet.
void LeaveRoom(const WorldRequest& r) {
    // Sent while the player still belongs to the room. The command has the same name as the news
    // that TellOthers sends.
    r.world.Send(r.player, r.command, TellLeft(r.player), r.room);
    r.world.LeaveRoom(r.player);
    std::vector<UserStatisticInformation> purse;
    using enum UserStatistic;
    for (const UserStatistic id : {COINS, SILVER_COINS, ENERGY, HEARTS}) {
        // The change is given as 0, since these are plain totals and nothing is earned by leaving.
        purse.push_back({r.player.userId, id, r.player.Number(id), 0});
    }
    r.world.Send(r.player, "UserStatisticsInfo",
                 DataObject{}.PutArray("userStatistics", ListToTrama(purse)));
}

void TellOthers(WorldServer& world, WorldPlayer& player, WorldRoom& room) {
    world.SendAll(room, "UserLeaveRoom", TellLeft(player));
    // The contents are closed only when the last player has gone. This relies on him having been
    // taken out of room.people already.
    if (room.people.empty()) RoomContents::Close(room);
}

// --- New rooms ---

// Gives a new room its floor, walls and stairs. They earn no experience.
void Build(WorldServer& world, WorldRoom& room) {
    RoomLayout& layout = RoomContents::Of(world, room);
    // Copies each object, so that owner, id and time are set for this room alone and the
    // catalogue's pattern stays as it is.
    for (RoomObjectData object : world.catalogs.Room(room.roomType).objects) {
        object.userId = room.userId;
        object.idInstance = world.NewId();
        object.timeStamp = world.now();
        layout.Restore(std::move(object));
    }
    // Nobody is inside yet, so no departure would close the contents. Join gets them through
    // RoomContents::Of when somebody comes.
    RoomContents::Close(room);
}

} // namespace

static const bool registered =
    WorldCommands::Add({
        {"JoinRoomRequest", Join, WorldCommand::Light},
        {"UserLeaveRoom", LeaveRoom,
         WorldCommand::InRoom | WorldCommand::Silent | WorldCommand::Light},
    }) &&
    WorldCommands::Add(WorldHooks{.roomMade = Build, .left = TellOthers});
