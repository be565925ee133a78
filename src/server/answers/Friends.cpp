// Friends, and requests to become friends.
#include "data/RecordKeys.h"
#include "server/Neighbours.h"
#include "server/Pace.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataArray;
using services::DataObject;

namespace {

using Ids = std::vector<std::string>;

// The lists of two players mirror each other: a friend is in both `friends` lists, and an id in
// one player's `sent` has its counterpart in the other's `received`. Change both sides together,
// as the functions below do.
struct Friends {
    static constexpr std::string_view Key = "friends";
    Ids friends, received, sent; // `received` and `sent`: open requests
};

} // namespace

template<>
struct Describe<Friends> {
    static constexpr RecordInfo Info{"Friends"};
    static void Keys(auto& key, auto& r) {
        key("friends", r.friends);
        key("received", r.received);
        key("sent", r.sent);
    }
};

namespace {

bool Contains(const Ids& ids, const WorldPlayer& player) {
    return std::ranges::count(ids, player.userId) > 0;
}

// Describes a player, with the room where others can join him. Game rooms are left out: nobody
// comes into the middle of a game.
DataObject Tell(const WorldPlayer& player) {
    DataObject out = player.Tell(WorldPlayer::For::Others, true);
    // Neighbours are shown as online whatever isOnline() says.
    out.PutBool("userOnline", player.isOnline() || Neighbours::IsOne(player));
    if (player.room && !player.room->IsGameRoom()) {
        // A copy, so that filling in the number of users doesn't change the room itself.
        RoomInformation room = *player.room;
        room.roomAmountUsers = int(player.room->people.size());
        out.PutObject("roomInformation", ToTrama(room));
    }
    return out;
}

DataArray Tell(const WorldServer& world, const Ids& ids) {
    DataArray people;
    for (const std::string& id : ids) {
        // Ids for which no player is found are skipped, so the answer can be shorter than the
        // list.
        if (const WorldPlayer* player = world.FindPlayer(id)) people.AddObject(Tell(*player));
    }
    return people;
}

// Both get the same message. `asker` goes into the "Send" part and `asked` into the "Receive"
// part, so the order of the arguments matters to clients.
void TellBoth(WorldServer& world, const char* what, const WorldPlayer& asker,
              const WorldPlayer& asked) {
    const DataObject out = DataObject{}
                               .PutInt("state", 0)
                               .PutObject("userInformationSend", Tell(asker))
                               .PutObject("userInformationReceive", Tell(asked));
    world.Send(asker, what, out);
    world.Send(asked, what, out);
}

// The other player that a request names; throws when there is none. Uses only the ids from the
// request's descriptions of players.
WorldPlayer& Other(const WorldRequest& r) {
    // A request may describe both players or just one. The sender's own description is passed
    // over, so it doesn't matter which part names the other.
    for (const char* key : {"userInformationSend", "userInformationReceive"}) {
        const DataObject* named = r.in.GetObject(key);
        WorldPlayer* player = named ? r.world.FindPlayer(named->GetText("userId")) : nullptr;
        if (player && player != &r.player) return *player;
    }
    throw std::invalid_argument("nobody else is named");
}

// --- Finding ---

void FindPlayer(const WorldRequest& r) {
    const WorldPlayer* player = r.world.FindPlayerByName(r.in.GetText("userName"));
    if (!player) return r.Refuse();
    r.Answer(DataObject{}.PutObject("friendInformation", Tell(*player)));
}

void ListFriends(const WorldRequest& r) {
    const auto& mine = r.player.Of<Friends>();
    r.Answer(DataObject{}
                 .PutArray("friendlistListFriends", Tell(r.world, mine.friends))
                 .PutArray("friendlistRequestsReceived", Tell(r.world, mine.received))
                 .PutArray("friendlistRequestsSent", Tell(r.world, mine.sent)));
}

void ListStates(const WorldRequest& r) {
    r.Answer(DataObject{}.PutArray("friendlistListFriends",
                                   Tell(r.world, r.player.Of<Friends>().friends)));
}

// --- Asking ---

// Ends a request, if there is one. "friendlistCancelRequest" takes it off both players' lists.
bool EndRequest(WorldServer& world, WorldPlayer& asker, WorldPlayer& asked) {
    // The direction counts: `asker` is the one who sent the request. If it isn't in his list,
    // nothing is changed, saved or told, and callers use the result to see whether a request was
    // open.
    if (std::erase(asker.Of<Friends>().sent, asked.userId) == 0) return false;
    std::erase(asked.Of<Friends>().received, asker.userId);
    world.Save(asker);
    world.Save(asked);
    TellBoth(world, "friendlistCancelRequest", asker, asked);
    return true;
}

// Puts the newest friend first, as clients do.
void Befriend(WorldServer& world, WorldPlayer& asker, WorldPlayer& asked) {
    // Doesn't look for duplicates. Callers must know that the two aren't friends yet: Ask checks
    // it, and AnswerRequest needs an open request, which Ask doesn't create between friends.
    const auto add = [](Ids& ids, const std::string& id) { ids.insert(ids.begin(), id); };
    add(asker.Of<Friends>().friends, asked.userId);
    add(asked.Of<Friends>().friends, asker.userId);
    world.Save(asker);
    world.Save(asked);
    TellBoth(world, "friendlistNewFriend", asker, asked);
}

// How often a player has asked each of the others to become a friend.
struct Questions {
    // By userId; the first question to a player creates his entry.
    std::map<std::string, Pace> asked;
};

void Ask(const WorldRequest& r) {
    WorldPlayer& other = Other(r);
    auto& mine = r.player.Of<Friends>();
    // Asking a friend again, or repeating an open request, does nothing.
    if (Contains(mine.friends, other) || Contains(mine.sent, other)) return;
    // Neighbours accept at once. If the other player has already asked this one, the two requests
    // meet: his is ended and both become friends without an answer.
    if (Neighbours::IsOne(other) || EndRequest(r.world, other, r.player)) {
        return Befriend(r.world, r.player, other);
    }
    // The other player sees and hears each request, so their number is limited. A few may come:
    // people change their minds.
    if (!r.player.Of<Questions>().asked[other.userId].Allows(3, 60'000, r.world.now())) return;
    // Reached only when a new request really goes out, so the repeats and instant friendships
    // above don't count towards the limit.
    mine.sent.push_back(other.userId);
    other.Of<Friends>().received.push_back(r.player.userId);
    r.world.Save(other);
    const DataObject out = DataObject{}.PutInt("state", 0);
    // Unlike in TellBoth, the messages differ: each player gets only the description of the other.
    r.world.Send(r.player, "friendlistAddFriendSent",
                 DataObject(out).PutObject("userInformationReceive", Tell(other)));
    r.world.Send(other, "friendlistAddFriendReceived",
                 DataObject(out).PutObject("userInformationSend", Tell(r.player)));
}

void CancelRequest(const WorldRequest& r) {
    // The player is passed as the asker, so he can withdraw his own requests but not those he
    // received.
    EndRequest(r.world, r.player, Other(r));
}

void AnswerRequest(const WorldRequest& r) {
    WorldPlayer& other = Other(r);
    const bool accepts = r.in.GetBool("friendlistResponse");
    // Here the other player is the asker. The request ends whether the answer is yes or no, and a
    // yes without an open request makes no friends.
    if (EndRequest(r.world, other, r.player) && accepts) Befriend(r.world, other, r.player);
}

void Part(WorldServer& world, WorldPlayer& player, WorldPlayer& other) {
    // Stops here if they aren't friends, so nobody is told about an end that didn't happen.
    if (std::erase(player.Of<Friends>().friends, other.userId) == 0) return;
    std::erase(other.Of<Friends>().friends, player.userId);
    world.Save(other);
    TellBoth(world, "friendlistDeleteFriend", player, other);
}

void DeleteFriend(const WorldRequest& r) {
    Part(r.world, r.player, Other(r));
}

void Forget(WorldServer& world, WorldPlayer& player) {
    // A copy, because Part and EndRequest erase from the player's own lists while these loops go
    // through them.
    const Friends known = player.Of<Friends>();
    const auto each = [&](const Ids& ids, auto part) {
        for (const std::string& id : ids) {
            if (WorldPlayer* other = world.FindPlayer(id)) part(*other);
        }
    };
    // Uses the same functions as the commands, so the others' lists are cleaned and their clients
    // told. For `received` the roles are swapped, since there the other player is the asker.
    each(known.friends, [&](WorldPlayer& other) { Part(world, player, other); });
    each(known.sent, [&](WorldPlayer& other) { EndRequest(world, player, other); });
    each(known.received, [&](WorldPlayer& other) { EndRequest(world, other, player); });
}

} // namespace

// Forget is registered as the `deleted` hook, so that no id of a deleted player stays in the lists
// of others.
static const bool registered =
    WorldCommands::Add({
        {"getUserInformation", FindPlayer, WorldCommand::Light},
        {"friendlistGetFriendList", ListFriends, WorldCommand::Light | WorldCommand::AtStart},
        {"friendlistGetFriendListState", ListStates, WorldCommand::Light},
        {"friendlistAddFriend", Ask, WorldCommand::Silent},
        {"friendlistCancelRequest", CancelRequest, WorldCommand::Silent},
        {"friendlistRequestResponse", AnswerRequest, WorldCommand::Silent},
        {"friendlistDeleteFriend", DeleteFriend, WorldCommand::Silent},
    }) &&
    WorldCommands::Add(WorldHooks{.deleted = Forget});
