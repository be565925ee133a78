// Where players stand, walk and sit.
#include "protocol/avatar/Walking.h"
#include "data/rooms/Pathfinding.h"
#include "protocol/room/RoomUsers.h"
#include "server/WorldServer.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"

#include <algorithm>
#include <cmath>

using services::DataObject;

namespace {

constexpr std::int64_t StepTime = 300;

// Ticks run only while somebody walks.
struct Walks {
    bool areTicking = false;
};

std::deque<WorldAvatar::Step> FindWay(RoomLayout& layout, const Tile& from, const Tile& to) {
    std::deque<WorldAvatar::Step> way;
    for (const Node* node : Pathfinding::FindPath(from.gridx, from.gridy, from.gridz, to.gridx,
                                                  to.gridy, to.gridz, layout.grid)) {
        way.push_back({{node->gridx(), node->gridy(), node->gridz()}, node->orientation});
    }
    return way;
}

bool CanStand(const RoomLayout& layout, const Tile& cell) {
    const Node* node = layout.grid.GetNode(cell.gridx, cell.gridy, cell.gridz);
    return node && node->Walkable(layout.grid);
}

// Whether a player other than `but` stands there. Those who only pass don't count.
bool StandsSomebody(const WorldRoom& room, const Tile& cell, const WorldPlayer& but) {
    return std::ranges::any_of(room.people, [&](WorldPlayer* player) {
        const auto& avatar = player->Of<WorldAvatar>();
        return player != &but && avatar.way.empty() && avatar.cell.EqualTo(cell);
    });
}

// Moves the player on by a cell; false when he has arrived.
bool Walk(WorldServer& world, WorldRoom& room, WorldPlayer& player) {
    auto& avatar = player.Of<WorldAvatar>();
    if (avatar.way.empty()) return false;
    RoomLayout& layout = RoomContents::Of(world, room);
    if (!CanStand(layout, avatar.way.front().cell)) {
        avatar.way = FindWay(layout, avatar.cell, Tile(avatar.way.back().cell));
        // No way is left: he stops here, or beside whomever he was passing.
        if (avatar.way.empty()) avatar.way = {{avatar.cell, avatar.orientation}};
    }
    WorldAvatar::Step step = avatar.way.front();
    avatar.way.pop_front();
    const bool sharesCells = room.IsGameRoom();
    if (avatar.way.empty() && !sharesCells && StandsSomebody(room, step.cell, player)) {
        // He stops a cell earlier, or beside it when somebody stands there too.
        if (!StandsSomebody(room, avatar.cell, player)) return false;
        const auto free = layout.FindFreeCell(avatar.cell);
        if (!free) return false;
        step.cell = *free;
    }
    WorldAvatar::MoveTo(world, player, step.cell);
    avatar.orientation = step.orientation;
    return true;
}

// The first tick without a player tells clients that he has arrived. So the last tick is empty.
void Tick(WorldServer& world, WorldRoom& room) {
    std::string steps;
    for (WorldPlayer* player : room.people) {
        if (!Walk(world, room, *player)) continue;
        const auto& avatar = player->Of<WorldAvatar>();
        if (!steps.empty()) steps += ';';
        steps += player->userId + "," + avatar.cell.getTrama() + "," +
                 std::to_string(avatar.orientation);
    }
    world.SendAll(room, "WalkAvatars", DataObject{}.PutText("walkTiles", steps));
    room.Of<Walks>().areTicking = !steps.empty();
    if (steps.empty()) return;
    world.After(StepTime, [&world, id = room.roomIdInstance, number = room.number] {
        WorldRoom* room = world.FindRoom(id);
        if (room && room->number == number) Tick(world, *room);
    });
}

void StartTicking(WorldServer& world, WorldRoom& room) {
    if (!room.Of<Walks>().areTicking) Tick(world, room);
}

// --- Commands ---

// Finds a path itself: the client's may be out of date.
void Go(const WorldRequest& r) {
    if (r.room->IsOutside()) return;
    Tile to;
    ReadValue(r.in, "finalPosition", to);
    auto& avatar = r.player.Of<WorldAvatar>();
    auto way = FindWay(RoomContents::Of(r.world, *r.room), avatar.cell, to);
    if (way.empty()) return;
    avatar.way = std::move(way);
    avatar.seat.clear();
    StartTicking(r.world, *r.room);
}

// Only the others are told: his own avatar is on its way already.
void GoOutside(const WorldRequest& r) {
    if (!r.room->IsOutside()) return;
    auto target = ReadRecord<WalkTarget>(r.in);
    if (!std::isfinite(target.positionx + target.positiony + target.positionz)) return;
    target.idUser = r.player.userId;
    r.player.Of<WorldAvatar>().outside = {target.positionx, target.positiony, target.positionz};
    r.Others(ToTrama(target));
}

void Sit(const WorldRequest& r) {
    if (r.room->IsOutside()) return;
    auto& avatar = r.player.Of<WorldAvatar>();
    const RoomLayout& layout = RoomContents::Of(r.world, *r.room);
    // Sitting down ends his walk here: the cell must have floor and be free.
    if (!avatar.way.empty() &&
        (!CanStand(layout, avatar.cell) || StandsSomebody(*r.room, avatar.cell, r.player))) {
        return;
    }
    const Matrix& grid = layout.grid;
    const auto seat =
        grid.GetSitableTileAround(avatar.cell.gridx, avatar.cell.gridy, avatar.cell.gridz);
    if (!seat) return;
    avatar.way.clear();
    avatar.seat = grid.GetNode(seat->gridx, seat->gridy, seat->gridz)->_idInstanceObject;
    avatar.orientation = Pathfinding::getOrientationFromNodes(
        seat->gridx, seat->gridy, avatar.cell.gridx, avatar.cell.gridy); // away from the seat
    r.All(ToTrama(TakenSeat{.idUser = r.player.userId, .idInstance = avatar.seat}));
}

void Leave(WorldServer&, WorldPlayer& player, WorldRoom& room) {
    auto& avatar = player.Of<WorldAvatar>();
    if (auto& layout = room.Of<RoomContents>().layout) {
        layout->grid.RemoveAvatarFromTile(avatar.cell.gridx, avatar.cell.gridy, avatar.cell.gridz,
                                          player.userId);
    }
    avatar = {};
}

} // namespace

static const bool registered =
    WorldCommands::Add({
        {"WalkAvatars", Go, WorldCommand::InRoom | WorldCommand::Silent | WorldCommand::Light},
        {"UserWalkOutside", GoOutside,
         WorldCommand::InRoom | WorldCommand::Silent | WorldCommand::Light},
        {"UserSeatAction", Sit, WorldCommand::InRoom | WorldCommand::Silent | WorldCommand::Light},
    }) &&
    WorldCommands::Add(WorldHooks{.left = Leave});

// --- WorldAvatar ---

// Where a newcomer stands outdoors: at the start or, if somebody is still there, at a free point
// near it. These points form a spiral, about a step apart; the first is to the right of the start,
// as players see it.
static engine::Vec3 FindRoomOutside(const WorldPlayer& player, const WorldRoom& room,
                                    const engine::Vec3& start) {
    constexpr float Elbows = 0.9f, Turn = 2.4f, ToTheRight = 0.785f;
    for (int i = 0;; ++i) {
        const float away = std::sqrt(float(i)), angle = ToTheRight + Turn * float(i - 1);
        const engine::Vec3 place = start + away * engine::Vec3(std::cos(angle), 0, std::sin(angle));
        const bool isTaken = std::ranges::any_of(room.people, [&](WorldPlayer* other) {
            return other != &player &&
                   glm::distance(other->Of<WorldAvatar>().outside, place) < Elbows;
        });
        if (!isTaken) return place;
    }
}

void WorldAvatar::Arrive(WorldServer& world, WorldPlayer& player, WorldRoom& room) {
    const RoomData& geometry = world.catalogs.Room(room.roomType);
    RoomLayout& layout = RoomContents::Of(world, room);
    const Tile& door = geometry.initialPosition;
    auto free = layout.FindFreeCell(door, 1); // with nobody beside him: heads are wider than a cell
    if (!free) free = layout.FindFreeCell(door);
    auto& avatar = player.Of<WorldAvatar>();
    avatar = {.cell = free.value_or(door),
              .orientation = geometry.initialOrientation,
              .outside = FindRoomOutside(player, room, geometry.initialPositionOutside)};
    layout.grid.AddAvatarToTile(avatar.cell.gridx, avatar.cell.gridy, avatar.cell.gridz,
                                player.userId);
}

void WorldAvatar::MoveTo(WorldServer& world, WorldPlayer& player, const Tile& cell) {
    Matrix& grid = RoomContents::Of(world, *player.room).grid;
    Tile& at = player.Of<WorldAvatar>().cell;
    grid.RemoveAvatarFromTile(at.gridx, at.gridy, at.gridz, player.userId);
    at = cell;
    grid.AddAvatarToTile(at.gridx, at.gridy, at.gridz, player.userId);
}

void WorldAvatar::FindFloor(WorldServer& world, WorldRoom& room) {
    RoomLayout& layout = RoomContents::Of(world, room);
    bool somebodyMoves = false;
    for (WorldPlayer* player : room.people) {
        auto& avatar = player->Of<WorldAvatar>();
        const Tile& at = avatar.cell;
        const auto seat = layout.grid.GetSitableTileAround(at.gridx, at.gridy, at.gridz);
        const bool sits =
            !avatar.seat.empty() && seat &&
            layout.grid.GetNode(seat->gridx, seat->gridy, seat->gridz)->_idInstanceObject ==
                avatar.seat;
        if (CanStand(layout, at) && (avatar.seat.empty() || sits)) continue;
        avatar.seat.clear();
        const auto free = CanStand(layout, at) ? at : layout.FindFreeCell(at);
        if (!free) continue;
        avatar.way = {{*free, avatar.orientation}};
        somebodyMoves = true;
    }
    if (somebodyMoves) StartTicking(world, room);
}
