/*
 * Describes the heart records for the wire and registers their two commands, both sent to the
 * room. Giving a heart and asking for one's own status differ in how a refused reply is treated:
 * the first drops it, the second maps it to a result.
 */
#include "protocol/room/RoomHearts.h"

#include "protocol/Reading.h"

template<>
struct Describe<HeartToGive> {
    static constexpr RecordInfo Info{"OutputRoomHeartModify"};
    static void Keys(auto& key, auto& r) {
        key("flagIncreaseRoomHearts", r.flagIncreaseRoomHearts);
    }
};
DEFINE_RECORD(HeartToGive);

template<>
struct Describe<RoomHearts> {
    static constexpr RecordInfo Info{"IncomingRoomHeartModify"};
    static void Keys(auto& key, auto& r) {
        key("roomHearts", r.roomHearts);
        key("flagIncreaseRoomHearts", r.flagIncreaseRoomHearts);
        key("userId", r.userId);
    }
};
DEFINE_RECORD(RoomHearts);

template<>
struct Describe<HeartStatus> {
    static constexpr RecordInfo Info{"IncomingRoomHeartMyStatus"};
    static void Keys(auto& key, auto& r) {
        // The key has no "s" after "Heart", although the field does.
        key("roomHeartStatus", r.roomHeartsStatus);
        key("userId", r.userId);
    }
};
DEFINE_RECORD(HeartStatus);

// Both commands can also be refused without a server reply; Refuse then makes the reply of the
// matching type, so the caller gets the type it expects.
static const bool registeredRoomHearts = Commands::Add({
    {.name = "RoomHeartModify",
     .read = ReadAfterStatistics<IncomingRoomHeartModify, Rule::Drop>,
     .to = Command::SentTo::Room,
     .refuse = Refuse<IncomingRoomHeartModify>},
    {.name = "RoomHeartMyStatus",
     .read = Read<IncomingRoomHeartMyStatus, Rule::Map>,
     .awaited = true,
     .to = Command::SentTo::Room,
     .refuse = Refuse<IncomingRoomHeartMyStatus>},
});
