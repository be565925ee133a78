/*
 * Handles the search for rooms, the question whether another room is allowed, and the making of a
 * room. Searches need the most care, as several may be open together: the kind of list travels in
 * the request, comes back in the answer, and is put into a refusal as well.
 */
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

// The refusal names the kind of list, since several may be requested at once.
static Refusal RefuseList(const Qelm_AbstractTrama& request) {
    // The cast holds because this function is registered only for ChooseAreaGetRooms, whose
    // request has this type.
    const auto& search = static_cast<const OutputChooseAreaGetMyRooms&>(request);
    return std::make_unique<IncomingChooseAreaGetRooms>(
        IncomingChooseAreaGetRooms::Failed(Qelm_TramaResult::OPERATION_ERROR, {search.typeSearch}));
}

// `matches` names the key that an answer must repeat. If MINE and then PUBLIC are requested and
// the PUBLIC list arrives first, it is paired with the second request, not the oldest. The key
// must therefore stay the same here and in both Describes above.
static const bool registeredRooms = Commands::Add({
    {.name = "ChooseAreaGetRooms",
     .read = Read<IncomingChooseAreaGetRooms, Rule::None>,
     .awaited = true,
     .matches = "roomsSearchType",
     .refuse = RefuseList,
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
