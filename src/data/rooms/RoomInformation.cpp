/*
 * Ties the entries of a room list and the occupied seats to the keys of their records, and makes
 * names for display: a room type's from the localised texts, an outside area's from its numbered
 * name.
 */
#include "data/rooms/RoomInformation.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/RecordKeys.h"
#include "engine/core/Text.h"

template<>
struct Describe<RoomInformation> {
    static constexpr RecordInfo Info{
        .name = "RoomInformation", .idKey = "roomType", .mayBeAbsent = true};
    static void Keys(auto& key, auto& r) {
        key("roomType", r.roomType);
        key("userId", r.userId);
        key("userName", r.userName);
        key("roomIdInstance", r.roomIdInstance);
        key("roomName", r.roomName);
        key("isRoomEnterHome", r.isRoomEnterHome);
        key("typeScene", r.typeScene);
        key("roomAmountUsers", r.roomAmountUsers);
        key("roomRank", r.roomRank);
        key("roomHearts", r.roomHearts);
    }
};
DEFINE_RECORD(RoomInformation);

template<>
struct Describe<SeatUnit> {
    static constexpr RecordInfo Info{.name = "SeatUnit", .idKey = "userId"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("idInstance", r.idInstance);
    }
};
DEFINE_RECORD(SeatUnit);

std::string RoomInformation::GetRoomTypeName(int roomType) {
    if (roomType == Room) return Qelm_Language::GetTextByKey("label.roomType.room");
    if (roomType == Loft) return Qelm_Language::GetTextByKey("label.roomType.loft");
    return {};
}

std::string TypeScene::GetRoomName(std::string_view roomName, int typeScene) {
    const auto parts = engine::Split(roomName, '_');
    // Only a name of exactly two parts can have a number: "Old_Forest_3" has three parts, so it is
    // shown as it stands.
    const auto number = parts.size() == 2 ? engine::ParseInt(parts[1]) : std::nullopt;
    // Both conditions are needed: a room that isn't outside keeps its name even if it is called
    // "Forest_3".
    if (typeScene != Outside || !number) return std::string(roomName);
    std::string name(parts[0]);
    // Number 0 is the area's plain name, so no suffix is added to it.
    return *number == 0 ? name : name + " - " + std::to_string(*number);
}
