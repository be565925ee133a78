/*
 * Reads the news about users in the room and registers its commands. Leaving, sitting down and the
 * matrix are flat records that the general reader handles; an entering user is nested under
 * "users" and needs OnEnterRoom.
 */
#include "protocol/room/RoomUsers.h"

#include "protocol/Reading.h"

template<>
struct Describe<LeftUser> {
    static constexpr RecordInfo Info{"LeftUser"};
    // The field `idUser` travels as "userId", here and in TakenSeat.
    static void Keys(auto& key, auto& r) { key("userId", r.idUser); }
};
DEFINE_RECORD(LeftUser);

template<>
struct Describe<TakenSeat> {
    static constexpr RecordInfo Info{"TakenSeat"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("idInstance", r.idInstance);
        key("orientation", r.orientation);
    }
};
DEFINE_RECORD(TakenSeat);

template<>
struct Describe<MatrixState> {
    static constexpr RecordInfo Info{"MatrixState"};
    static void Keys(auto& key, auto& r) { key("matrix", r.matrixState); }
};
DEFINE_RECORD(MatrixState);

// "users" holds a single user.
static void OnEnterRoom(const services::GameServerEvent& event) {
    // A user whose avatar can't be read is not announced at all, so subscribers can use
    // `avatarData` without a check.
    if (auto avatar = AvatarData::FromTrama(event.params->GetObject("users"))) {
        Deliver(IncomingUserEnterRoom({std::move(*avatar)}));
    }
}

static const bool registeredRoomUsers = Commands::Add({
    {.name = "UserEnterRoom", .read = OnEnterRoom},
    {.name = "UserLeaveRoom",
     .read = Read<IncomingUserLeaveRoom, Rule::None>,
     .to = Command::SentTo::Room},
    {.name = "UserSeatAction",
     .read = Read<IncomingUserSeat, Rule::None>,
     .to = Command::SentTo::Room,
     .analytics = "custom_user_seat"},
    {.name = "MatrixState", .read = Read<IncomingMatrixState, Rule::None>, .traced = false},
});
