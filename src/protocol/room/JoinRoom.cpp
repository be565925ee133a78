/*
 * Sends the request to enter a room and turns the answer into the single record that the scene is
 * built from. OnJoinRoom checks the result, notes the new room, and only then lets ReadRoom
 * collect the parts. An exception on the way ends in a log line, so subscribers get a complete
 * room or nothing.
 */
#include "protocol/room/JoinRoom.h"

#include "protocol/Reading.h"

using services::DataObject;

template<>
struct Describe<RoomToJoin> {
    static constexpr RecordInfo Info{"OutputJoinRoomRequest"};
    static void Keys(auto& key, auto& r) {
        key("roomIdInstance", r.roomIdInstance);
        key("roomType", r.roomType);
        key("typeScene", r.typeScene);
    }
};
DEFINE_RECORD(RoomToJoin);

static std::vector<AvatarData> ReadAvatars(const services::DataArray& array) {
    std::vector<AvatarData> avatars;
    for (std::size_t i = 0; i < array.size(); ++i) {
        // An entry that gives no avatar is skipped, so the list can be shorter than the array:
        // three users with one unreadable give two avatars.
        if (auto avatar = AvatarData::FromTrama(&array.GetObject(i))) {
            avatars.push_back(std::move(*avatar));
        }
    }
    return avatars;
}

static JoinedRoom ReadRoom(const DataObject& in) {
    const DataObject* geometry = in.GetObject("roomData");
    // The geometry is the one part checked by hand here: without it there is nothing to build, and
    // the throw ends in OnJoinRoom's catch. "gameRoomData" may be absent, which leaves
    // `gameRoomParameters` null.
    if (!geometry) throw services::DataTypeError("roomData is missing");
    const DataObject* game = in.GetObject("gameRoomData");
    return {.roomData = ReadRecord<RoomData>(*geometry),
            .listObjects = ListFromTrama<RoomObjectData>(in.GetArray("objects")),
            .listAvatars = ReadAvatars(in.GetArray("users")),
            .listSeatUnit = ListFromTrama<SeatUnit>(in.GetArray("sittables")),
            .userId = in.GetText("userId"),
            .roomHearts = in.GetInt("roomHearts"),
            .gameRoomParameters = game ? GameRoomParameters::GetFactoryFromTrama(*game) : nullptr};
}

static void OnJoinRoom(const services::GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingJoinRoom, Rule::Map>(in)) return;
    // Set before the rest is read: the server has moved the player, even if his new room can't be
    // shown. Some servers name the room in an event of its own (SmartfoxManager::OnJoinRoom).
    if (event.room) SmartfoxManager::SetRoom(*event.room);
    try {
        Deliver(IncomingJoinRoom(ReadRoom(in)));
    } catch (const std::exception&) {
        Qelm_DebugConsole::ErrorLog("OutputJoinRoomRequest:FromTrama");
    }
}

static const bool registeredJoinRoom = Commands::Add({
    {.name = "JoinRoomRequest", .read = OnJoinRoom, .awaited = true},
});
