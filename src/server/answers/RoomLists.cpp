#include "server/GivenHearts.h"
#include "server/Tutorial.h"
#include "server/TypedText.h"
#include "server/WorldServer.h"

#include <algorithm>
#include <tuple>

using services::DataObject;

namespace {

enum class Search { Own, Neighbours, Public, ByName, All };

// The room as lists show it, with the number of people in it.
RoomInformation Now(const WorldRoom& room) {
    RoomInformation information = room;
    information.roomAmountUsers = int(room.people.size());
    return information;
}

bool IsHome(const WorldRoom& room) {
    return room.IsPrivateRoom() && room.isRoomEnterHome;
}

// The tutorial's hand points at fixed places in the list: the disco must be first, the lab third.
int PlaceOfPublic(const RoomInformation& room) {
    return room.IsDiscoRoom() ? 0 : room.IsFantasyRoom() ? 1 : room.IsLabRoom() ? 2 : 3;
}

std::vector<RoomInformation> Collect(const WorldServer& world, auto matches, auto order) {
    constexpr std::size_t Most = 60;
    std::vector<const WorldRoom*> found;
    for (const auto& [id, room] : world.rooms()) {
        if (matches(*room)) found.push_back(room.get());
    }
    // Otherwise the oldest rooms come first: ids count up, and "10000" comes after "9999".
    std::ranges::stable_sort(found, {}, [&](const WorldRoom* room) {
        return std::tuple(order(*room), room->roomIdInstance.size());
    });
    if (found.size() > Most) found.resize(Most);
    std::vector<RoomInformation> rooms;
    for (const WorldRoom* room : found) {
        rooms.push_back(Now(*room));
    }
    return rooms;
}

std::vector<RoomInformation> RoomsOf(const WorldServer& world, const std::string& userId) {
    return Collect(
        world, [&](const WorldRoom& room) { return room.IsPrivateRoom() && room.userId == userId; },
        [](const WorldRoom& room) { return !room.isRoomEnterHome; });
}

// Finds rooms by a part of their owner's name. Players who have exactly this name come first.
std::vector<RoomInformation> RoomsOfPeopleCalled(const WorldServer& world, std::string_view name) {
    const std::string key = TypedText::KeyOf(name);
    if (key.empty()) return {};
    return Collect(
        world,
        [&](const WorldRoom& room) {
            return room.IsPrivateRoom() &&
                   TypedText::KeyOf(room.userName).find(key) != std::string::npos;
        },
        [](const WorldRoom& room) {
            return std::tuple(TypedText::KeyOf(room.userName).size(), !room.isRoomEnterHome);
        });
}

// When the tutorial asks a player to give a heart, its hand points at the first home in the list.
// So homes to which he has already given one come last, even if people are there.
auto HomesWithHisHeart(const WorldRequest& r) {
    const auto* given = Tutorial::WantsHeart(r.player) ? &r.player.Of<GivenHearts>() : nullptr;
    return [given](const WorldRoom& room) {
        return given && IsHome(room) && given->Contains(room.roomIdInstance);
    };
}

std::vector<RoomInformation> Find(const WorldRequest& r, Search search) {
    const WorldServer& world = r.world;
    const auto isPublic = [](const WorldRoom& room) { return room.IsPublicRoom(); };
    const auto isNeighbour = [&](const WorldRoom& room) {
        return IsHome(room) && room.userId != r.player.userId;
    };
    const auto comesLast = HomesWithHisHeart(r);
    switch (search) {
    case Search::Own:
        return RoomsOf(world, r.player.userId);
    case Search::Neighbours:
        return Collect(world, isNeighbour, [&](const WorldRoom& room) {
            return std::tuple(comesLast(room), -int(room.people.size()), -room.roomHearts);
        });
    case Search::Public:
        return Collect(world, isPublic, PlaceOfPublic);
    case Search::ByName:
        return RoomsOfPeopleCalled(world, r.in.GetText("userName"));
    case Search::All:
        return Collect(
            world,
            [&](const WorldRoom& room) {
                return isPublic(room) || isNeighbour(room) ||
                       (room.IsOutside() && !room.people.empty());
            },
            [&](const WorldRoom& room) {
                return std::tuple(comesLast(room), -int(room.people.size()));
            });
    }
    return {};
}

void ListRooms(const WorldRequest& r) {
    const int search = r.in.GetInt("roomsSearchType");
    r.Answer(DataObject{}
                 .PutInt("roomsSearchType", search)
                 .PutArray("roomInformation", ListToTrama(Find(r, Search(search)))));
}

// Each player can add one room, which costs nothing.
bool MayAddRoom(const WorldRequest& r) {
    return std::ranges::none_of(r.world.rooms(), [&](const auto& each) {
        return each.second->userId == r.player.userId && each.second->IsNewBigRoom();
    });
}

void TellWhetherRoomMayCome(const WorldRequest& r) {
    r.Answer(DataObject{}.PutInt("state", MayAddRoom(r) ? 0 : 1));
}

void AddRoom(const WorldRequest& r) {
    if (!MayAddRoom(r)) return r.Refuse();
    const WorldRoom& room =
        r.world.AddRoom({.roomType = RoomInformation::NewBigRoom,
                         .userId = r.player.userId,
                         .userName = r.player.userName,
                         .roomIdInstance = r.world.NewId(),
                         .roomName = TypedText::Decent(r.in.GetText("roomName"), 60),
                         .typeScene = TypeScene::PrivateRoom});
    r.Answer(DataObject{}.PutObject("roomInformation", ToTrama<RoomInformation>(room)));
}

} // namespace

static const bool registered = WorldCommands::Add({
    {"ChooseAreaGetRooms", ListRooms, WorldCommand::Light | WorldCommand::AtStart},
    {"CanAddNewRoom", TellWhetherRoomMayCome, WorldCommand::Light},
    {"AddNewRoom", AddRoom},
});
