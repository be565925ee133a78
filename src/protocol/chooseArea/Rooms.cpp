#include "protocol/chooseArea/Rooms.h"

#include "protocol/Reading.h"

template<>
struct Describe<RoomSearch> {
    static constexpr RecordInfo Info{"OutputChooseAreaGetMyRooms"};
    static void Keys(auto& key, auto& r) {
        key("roomsSearchType", r.typeSearch);
        key("userName", r.userName);
    }
};
DEFINE_RECORD(RoomSearch);

template<>
struct Describe<FoundRooms> {
    static constexpr RecordInfo Info{"IncomingChooseAreaGetRooms"};
    static void Keys(auto& key, auto& r) {
        key("roomsSearchType", r.searchType);
        key.Leniently("roomInformation", r.listRoomInformation);
    }
};
DEFINE_RECORD(FoundRooms);

template<>
struct Describe<NewRoom> {
    static constexpr RecordInfo Info{"OutputUserAddNewRoom"};
    static void Keys(auto& key, auto& r) {
        key("roomType", r.typeRoom);
        key("roomName", r.roomName);
        key("typeScene", r.typeScene);
        key("controlAmount", r.controlAmount);
    }
};
DEFINE_RECORD(NewRoom);

template<>
struct Describe<AddedRoom> {
    static constexpr RecordInfo Info{"IncomingUserAddNewRoom"};
    static void Keys(auto& key, auto& r) { key.Leniently("roomInformation", r.roomInformation); }
};
DEFINE_RECORD(AddedRoom);

static const bool registered = Commands::Add({
    {.name = "ChooseAreaGetRooms",
     .read = Read<IncomingChooseAreaGetRooms, Rule::None>,
     .awaited = true,
     .matches = "roomsSearchType",
     .refuse = Refuse<IncomingChooseAreaGetRooms>,
     .refused = Command::Refused::Unanswered},
    {.name = "CanAddNewRoom",
     .read = ReadState,
     .awaited = true,
     .refuse = RefuseState,
     .refused = Command::Refused::Unanswered},
    {.name = "AddNewRoom",
     .read = Read<IncomingUserAddNewRoom, Rule::Map>,
     .refuse = Refuse<IncomingUserAddNewRoom>,
     .refused = Command::Refused::Unanswered},
});
