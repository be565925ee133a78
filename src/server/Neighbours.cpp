/*
 * Fills a world with its neighbours, their homes and the public rooms, and lets the neighbours
 * reward furnishing with hearts. Open is registered as the hook for an opened world: it builds
 * what the files in "rooms" describe and the world lacks, then sends the neighbours to the disco.
 * It can run at every opening, since existing players and homes are left alone and public rooms
 * are compared by digest. Admire works apart from this, and finds the neighbours by their empty
 * account.
 */
#include "server/Neighbours.h"

#include "data/RecordKeys.h"
#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "server/GivenHearts.h"
#include "server/WorldServer.h"
#include "server/rooms/FurnishedRoom.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"
#include "services/Digest.h"

#include <algorithm>
#include <fstream>
#include <set>

// Neighbours have no account: nobody can sign in as one of them.
bool Neighbours::IsOne(const WorldPlayer& player) {
    return player.account.empty();
}

static std::vector<WorldPlayer*> All(const WorldServer& world) {
    std::vector<WorldPlayer*> all;
    for (const auto& [id, player] : world.players()) {
        if (Neighbours::IsOne(*player)) all.push_back(player.get());
    }
    return all;
}

void Neighbours::Admire(WorldServer& world, WorldRoom& home) {
    constexpr int PiecesForAHeart = 10;
    const int pieces = RoomContents::Of(world, home).CountRemovable();
    const auto all = All(world);
    // With 20 pieces, next is 2 and all[1] gives the heart; 0 or 25 pieces earn none, nor does a
    // ten for which no neighbour is left. Contains prevents a second heart when pieces are removed
    // and 20 is reached again.
    const auto next = std::size_t(pieces / PiecesForAHeart);
    if (pieces % PiecesForAHeart != 0 || next < 1 || next > all.size()) return;
    WorldPlayer& neighbour = *all[next - 1];
    if (neighbour.Of<GivenHearts>().Contains(home.roomIdInstance)) return;
    GivenHearts::Give(world, neighbour, home);
}

namespace {

// Which version of its file a public room was built from. Kept with the room.
struct Plan {
    static constexpr std::string_view Key = "plan";
    std::string digest;
};

} // namespace

template<>
struct Describe<Plan> {
    static constexpr RecordInfo Info{"Plan"};
    static void Keys(auto& key, auto& r) { key("digest", r.digest); }
};

static std::string DigestOf(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return services::Md5(engine::ReadToEnd<std::string>(stream));
}

// Builds the neighbours' homes and the public rooms that are missing. A public room is also built
// anew when its file has changed; a home is left to those who live there.
static void Build(WorldServer& world) {
    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::directory_iterator(engine::ContentPath("rooms"))) {
        files.push_back(file.path());
    }
    // A directory is listed in no fixed order. Sorting decides which of two files with the same id
    // wins, the first one, and in which order neighbours are added.
    std::ranges::sort(files);
    std::vector<std::string> faults;
    std::set<std::string> ids;
    for (const auto& file : files) {
        const auto furnished = FurnishedRoom::Read(file, world.catalogs, faults);
        if (!furnished) continue;
        if (const std::string& id = furnished->room.roomIdInstance; !ids.insert(id).second) {
            faults.push_back(file.filename().string() + ": another room has the id " + id);
            continue;
        }
        if (const auto& owner = furnished->owner; owner && !world.FindPlayer(owner->userId)) {
            // No account is given, which is what makes IsOne true for this player.
            world.AddPlayer({.userId = owner->userId,
                             .userName = owner->userName,
                             .skin = SkinToTrama(owner->skin),
                             .level = owner->level,
                             .disableTrades = true,
                             .registered = world.now(),
                             .lastSeen = world.date()});
        }
        WorldRoom* room = world.FindRoom(furnished->room.roomIdInstance);
        // A home gets an empty digest, since it is built once and not compared later. When the
        // file of a public room changes, its WorldRoom stays; only the digest and the contents are
        // replaced.
        const std::string digest = furnished->owner ? "" : DigestOf(file);
        if (room && (furnished->owner || room->Of<Plan>().digest == digest)) continue;
        if (!room) room = &world.AddRoom(furnished->room);
        room->Of<Plan>().digest = digest;
        room->Of<RoomContents>() = {.objects = RoomContents::Tell(furnished->layout)};
        world.Save(*room);
    }
    for (const std::string& fault : faults) {
        engine::LogError(fault);
    }
}

static void Dance(WorldServer& world) {
    const auto disco = std::ranges::find_if(
        world.rooms(), [](const auto& each) { return each.second->IsDiscoRoom(); });
    if (disco == world.rooms().end()) return;
    WorldRoom& room = *disco->second;
    // Where the neighbours stand; the first one sings.
    static constexpr Tile Floor[] = {{16, 9, 5},  {22, 9, 3},  {23, 6, 3},
                                     {20, 13, 3}, {22, 14, 3}, {23, 11, 3}};
    auto place = std::begin(Floor);
    for (WorldPlayer* neighbour : All(world)) {
        world.Enter(*neighbour, room);
        WorldAvatar::Arrive(world, *neighbour, room);
        // Every neighbour enters; when the places run out, the others stay where they arrived.
        if (place == std::end(Floor)) continue;
        if (const auto free = RoomContents::Of(world, room).FindFreeCell(*place++)) {
            WorldAvatar::MoveTo(world, *neighbour, *free);
        }
    }
}

static void Open(WorldServer& world) {
    // Build comes first, because in a new world it adds the rooms and the neighbours that Dance
    // looks for.
    Build(world);
    Dance(world);
}

static const bool registered = WorldCommands::Add(WorldHooks{.opened = Open});
