/*
 * Runs the shared world: it takes requests from connections, lets command functions change players
 * and rooms, stores the changes and only then sends the messages. Receive picks the command,
 * Answer runs it and marks what to save, and Commit calls Store before it empties _outgoing. Until
 * then changes wait in _changedPlayers, _changedRooms, _records and _worldChanged. Step moves the
 * clock, runs delayed calls and hooks, and commits what is still waiting. If storing fails in
 * Commit, Fail disconnects everybody and closes the world until Open reads the file again.
 */
#include "server/WorldServer.h"

#include "engine/core/Log.h"
#include "server/Judgement.h"
#include "server/TypedText.h"
#include "server/WorldRules.h"

#include <algorithm>

using services::DataObject;

// `this->` is needed because the parameter hides the member and has been moved from. `settings` is
// declared before `_chance`, so it is ready in time.
WorldServer::WorldServer(Settings settings)
    : settings(std::move(settings)), _chance(this->settings.seed) {}

WorldServer::~WorldServer() = default;

// --- The file ---

void WorldServer::Open(std::int64_t now) {
    _store.reset();
    _store.emplace(settings.file);
    // A failure in any of these steps closes the store again, so that a half-loaded world never
    // counts as open.
    try {
        Load();
        std::random_device random; // the token is secret, so it mustn't come from a known seed
        while (_sessionToken.size() < 32) {
            _sessionToken += "0123456789abcdef"[random() % 16];
        }
        if (_clock.now == 0) _clock = WorldClock::At(now); // a new world
        // Can already run the hooks `hour` and `day`, before `opened`.
        KeepTime(settings.restsWhileClosed ? _clock.date : now);
        WorldCommands::RunHooks<&WorldHooks::opened>(*this);
        SaveWorld(); // shows at once whether the file can be written
        Store();
    } catch (...) {
        _store.reset();
        throw;
    }
}

void WorldServer::Load() {
    _sessionToken.clear();
    _lastId = 1999; // lower ids belong to the neighbours
    SetStates({});
    _players.clear();
    _rooms.clear();
    _changedPlayers.clear();
    _changedRooms.clear();
    _records.clear();
    _later.clear();
    _store->Read("world", [this](const std::string& id, DataObject in) {
        if (_store->damaged().contains({"world", id})) return;
        _lastId = in.GetLong("lastId");
        const std::int64_t before = _clock.now;
        _clock = ReadRecord<WorldClock>(in);
        // When a world is opened again, memory can be ahead of the file: with 5000 here and 4000
        // there, it stays 5000, so now() doesn't go back.
        _clock.now = std::max(_clock.now, before);
        if (const DataObject* states = in.GetObject("states")) SetStates(*states);
        _sessionToken = in.GetText("sessionToken");
    });
    // The world's own record can't be made anew: with a new token nobody could sign in, and without
    // the last id, ids would be given twice.
    if (_sessionToken.empty() && !_store->IsEmpty()) {
        throw WorldStore::Fault(WorldStore::Fault::Damaged,
                                "the world " + settings.file.string() +
                                    " is damaged: its own record can't be trusted");
    }
    _store->Read("player", [this](const std::string& id, DataObject in) {
        auto player = WorldPlayer::FromFile(in, catalogs);
        // The key of the record wins over the id inside it, so that the map and later writes use
        // the same id.
        player->userId = id;
        _players[id] = std::move(player);
    });
    _store->Read("room", [this](const std::string& id, DataObject in) {
        auto information = FromTrama<RoomInformation>(in);
        if (!information) throw std::runtime_error("no room");
        information->roomIdInstance = id;
        const DataObject* states = in.GetObject("states");
        auto room = std::make_unique<WorldRoom>(std::move(*information));
        if (states) room->SetStates(*states);
        // Load doesn't reset this counter, so after reopening no room gets a number that another
        // had before.
        room->number = ++_lastRoomNumber;
        _rooms[id] = std::move(room);
    });
}

void WorldServer::Renew() {
    for (const auto& [id, player] : _players) {
        Save(*player);
    }
    for (const auto& [id, room] : _rooms) {
        Save(*room);
    }
    Store(true);
}

void WorldServer::Store(bool alone) {
    // Takes the waiting changes out of the lists before writing. If Write throws they are gone
    // from there, so a failed Store can't simply be repeated; Commit closes the world instead.
    std::vector<WorldStore::Record> records = std::exchange(_records, {});
    for (WorldPlayer* player : std::exchange(_changedPlayers, {})) {
        records.push_back({"player", player->userId, player->ToFile()});
    }
    for (WorldRoom* room : std::exchange(_changedRooms, {})) {
        records.push_back({"room", room->roomIdInstance,
                           ToTrama<RoomInformation>(*room).PutObject("states", room->States())});
    }
    // Leaves out what hasn't changed, as after a refusal: writing wears out memory cards.
    if (!alone) std::erase_if(records, [&](const auto& each) { return _store->Has(each); });
    // The world's record goes along with every other change, so the clock and last id in the file
    // keep up. The exchange stands first so that the flag is cleared even when there are records.
    if (std::exchange(_worldChanged, false) || !records.empty()) {
        records.push_back({"world", "world",
                           ToTrama(_clock)
                               .PutText("sessionToken", _sessionToken)
                               .PutLong("lastId", _lastId)
                               .PutObject("states", States())});
    }
    _store->Write(records, alone);
}

void WorldServer::Commit() {
    try {
        Store();
    } catch (const WorldStore::Fault& fault) {
        return Fail(fault);
    }
    for (const Outgoing& each : std::exchange(_outgoing, {})) {
        // The connection may have ended since the message was queued. Only the pointer is
        // compared, as the object may be gone.
        if (!_lines.contains(each.line)) continue;
        if (!each.close) {
            each.line->Send(each.command, each.out, each.room);
            continue;
        }
        // Erased first, so that later messages in this batch skip the closed line.
        _lines.erase(each.line);
        each.line->Close(*each.close);
    }
}

void WorldServer::CommitSoon() {
    // If it doesn't commit now, changes and messages stay queued, and a later Step tries again.
    if (settings.waitsForDisk || !_store->isSettling()) Commit();
}

// Disconnects everybody: memory holds changes that the file lacks. The next sign-in reads the file
// again.
void WorldServer::Fail(const WorldStore::Fault& fault) {
    engine::LogError(fault.what());
    _fault = fault;
    _store.reset();
    _outgoing.clear();
    _later.clear();
    for (const auto& [id, player] : _players) {
        player->line = nullptr;
    }
    for (WorldLine* line : std::exchange(_lines, {})) {
        // Cleared before closing, so that a following Leave finds no player and doesn't try to
        // store into a closed world.
        line->player = nullptr;
        line->Close(WorldLine::Reason::Unknown);
    }
}

// --- Time and chance ---

void WorldServer::Step(std::int64_t now) {
    if (!isOpen()) return; // nobody is connected, and memory may hold changes that the file lacks
    const int before = day();
    KeepTime(now);
    while (!_later.empty() && _later.begin()->first <= _clock.now) {
        // Taken out before it runs, because the call may add others through After. One added with
        // a delay of 0 is due at once and runs in this same loop, so a call that repeats itself
        // needs a longer delay.
        const auto call = std::move(_later.begin()->second);
        _later.erase(_later.begin());
        call();
    }
    WorldCommands::RunHooks<&WorldHooks::step>(*this);
    CommitSoon();
    // Asks again because a failed commit has destroyed _store.
    if (isOpen() && day() != before) _store->KeepCopy();
    constexpr std::int64_t TimeToSettle = 5000;
    if (!isOpen() || _clock.now - _settledAt < TimeToSettle) return;
    _settledAt = _clock.now;
    _store->Settle(!settings.waitsForDisk);
}

void WorldServer::KeepTime(std::int64_t machine) {
    // Compared before Follow gets the chance to move the date.
    const bool isSetBack = machine < _clock.date;
    const auto [hour, day] = _clock.Follow(machine);
    if (hour) WorldCommands::RunHooks<&WorldHooks::hour>(*this);
    if (day) WorldCommands::RunHooks<&WorldHooks::day>(*this);
    if (hour || day || isSetBack) SaveWorld();
}

void WorldServer::After(std::int64_t milliseconds, std::function<void()> call) {
    // Calls due at the same time run in the order in which they were added.
    _later.emplace(now() + milliseconds, std::move(call));
}

int WorldServer::Random(int below) {
    // The distribution needs a range that isn't empty, so 0 and negative numbers give 0 as well.
    return below < 2 ? 0 : std::uniform_int_distribution(0, below - 1)(_chance);
}

std::string WorldServer::NewId() {
    SaveWorld();
    // Counts up before use: the first id in a new world is 2000.
    return std::to_string(++_lastId);
}

// --- Who and where ---

template<class Map>
static auto* FindIn(const Map& map, const std::string& id) {
    const auto found = map.find(id);
    return found == map.end() ? nullptr : found->second.get();
}

WorldPlayer* WorldServer::FindPlayer(const std::string& userId) const {
    return FindIn(_players, userId);
}

WorldRoom* WorldServer::FindRoom(const std::string& roomIdInstance) const {
    return FindIn(_rooms, roomIdInstance);
}

WorldPlayer* WorldServer::FindPlayerByName(std::string_view name) const {
    const std::string key = TypedText::KeyOf(name);
    const auto found = std::ranges::find_if(
        _players, [&](const auto& each) { return TypedText::KeyOf(each.second->userName) == key; });
    // A name whose key is empty finds nobody, even if some player's key is empty too.
    return key.empty() || found == _players.end() ? nullptr : found->second.get();
}

WorldPlayer& WorldServer::AddPlayer(PlayerRecord record) {
    auto player = std::make_unique<WorldPlayer>();
    static_cast<PlayerRecord&>(*player) = std::move(record);
    WorldPlayer& added = *player;
    _players[added.userId] = std::move(player);
    Save(added);
    return added;
}

void WorldServer::RemovePlayer(WorldPlayer& player) {
    LeaveRoom(player);
    if (player.line) player.line->player = nullptr;
    _records.push_back({"player", player.userId, {}});
    // Store follows these pointers, so he must be out of the set before he is destroyed. It comes
    // after LeaveRoom, whose hooks may have saved him.
    _changedPlayers.erase(&player);
    // Copies the id, since the original dies with the player during the erase.
    _players.erase(std::string(player.userId));
}

WorldRoom& WorldServer::AddRoom(RoomInformation information, bool isStored) {
    auto room = std::make_unique<WorldRoom>(std::move(information));
    WorldRoom& added = *room;
    added.number = ++_lastRoomNumber;
    added.isStored = isStored;
    _rooms[added.roomIdInstance] = std::move(room);
    WorldCommands::RunHooks<&WorldHooks::roomMade>(*this, added);
    Save(added);
    return added;
}

void WorldServer::RemoveRoom(WorldRoom& room) {
    // If people are still inside, this runs twice: now, and from LeaveRoom when the last one goes.
    // Clearing isStored makes the deletion be recorded once and later calls of Save have no
    // effect.
    if (std::exchange(room.isStored, false)) _records.push_back({"room", room.roomIdInstance, {}});
    _changedRooms.erase(&room);
    if (room.people.empty()) _rooms.erase(std::string(room.roomIdInstance));
}

void WorldServer::Write(std::string_view kind, DataObject content) {
    _records.push_back({kind, NewId(), std::move(content)});
}

void WorldServer::Enter(WorldPlayer& player, WorldRoom& room) {
    LeaveRoom(player);
    player.room = &room;
    room.people.push_back(&player);
}

void WorldServer::LeaveRoom(WorldPlayer& player) {
    WorldRoom* room = std::exchange(player.room, nullptr);
    if (!room) return;
    std::erase(room->people, &player);
    // He is already out of `people`, so what the hooks send to the room doesn't reach him.
    WorldCommands::RunHooks<&WorldHooks::left>(*this, player, *room);
    if (!room->isStored && room->people.empty()) RemoveRoom(*room);
}

// --- Sending ---

void WorldServer::Send(const WorldPlayer& player, const std::string& command, DataObject out,
                       const WorldRoom* from) {
    if (!player.line) return;
    _outgoing.push_back({.line = player.line,
                         .command = command,
                         .out = std::move(out),
                         .room = from ? std::optional(from->number) : std::nullopt});
}

void WorldServer::SendAll(const WorldRoom& room, const std::string& command, const DataObject& out,
                          const WorldPlayer* but) {
    for (const WorldPlayer* player : room.people) {
        if (player != but) Send(*player, command, out, &room);
    }
}

void WorldServer::Kick(WorldPlayer& player, WorldLine::Reason reason) {
    LeaveRoom(player);
    WorldLine* line = std::exchange(player.line, nullptr);
    if (!line) return;
    line->player = nullptr;
    // Closing is queued like a message, so whatever was sent to him before still arrives first.
    _outgoing.push_back({.line = line, .close = reason});
}

// --- Requests ---

// Tells whoever writes a command why it is refused. Once for each command, so that no client can
// fill the log.
void WorldServer::LogRefusal(const WorldCommand& command, const std::string& name,
                             const char* why) {
    // All unknown names share one entry, so only the first of them is logged.
    if (_refused.insert(&command).second) engine::Log("The world refuses " + name + ": " + why);
}

void WorldServer::Receive(WorldLine& line, const std::string& command, const DataObject& in,
                          std::optional<int> room) {
    if (!line.player) return;
    static constexpr WorldCommand Unknown{"", [](const WorldRequest& r) { r.Refuse(); },
                                          WorldCommand::Light};
    const WorldCommand* known = WorldCommands::Find(command);
    if (!known) {
        known = &Unknown;
        LogRefusal(Unknown, TypedText::OneLine(command, 60), "no answer has this name");
    }
    if (!(known->flags & WorldCommand::AtStart) && line.player->Of<Judgement>().IsShutOut(now())) {
        if (known->flags & WorldCommand::Silent) return;
        known = &Unknown;
    }
    const WorldRoom* here = line.player->room;
    // A request sent to room 7 that arrives when he is in room 9 is dropped without an answer. One
    // without a number counts for the room he is in.
    if (known->flags & WorldCommand::InRoom && (!here || (room && *room != here->number))) return;
    Answer(line, *known, command, in);
    CommitSoon();
}

void WorldServer::Answer(WorldLine& line, const WorldCommand& command, const std::string& name,
                         const DataObject& in) {
    WorldPlayer& player = *line.player;
    // A copy, because the command may delete the player, and `player` must not be read after that.
    const std::string userId = player.userId;
    const WorldRequest request{*this, player, player.room, name, in};
    const std::size_t told = _outgoing.size();
    try {
        command.answer(request);
    } catch (const std::exception& error) {
        LogRefusal(command, name, error.what());
        // Drops only what this command queued: with 3 messages waiting before and 2 added, 3
        // remain and the refusal comes fourth. Changes already made to players or rooms aren't
        // undone.
        _outgoing.resize(told);
        if (!(command.flags & WorldCommand::Silent)) request.Refuse();
    }
    if (command.flags & WorldCommand::Light || FindPlayer(userId) != &player) return;
    if (!(command.flags & WorldCommand::RoomOnly)) Save(player);
    // This is the room he is in after the command, which can differ from request.room.
    if (player.room && command.flags & WorldCommand::InRoom) Save(*player.room);
}

void WorldServer::Leave(WorldLine& line) {
    // Comes before Commit, so that nothing more is sent to this connection.
    _lines.erase(&line);
    if (WorldPlayer* player = std::exchange(line.player, nullptr)) {
        player->line = nullptr;
        player->lastSeen = date();
        LeaveRoom(*player);
        Save(*player);
        // Doesn't put it off as CommitSoon may: his departure is stored now, and the others get
        // their waiting messages.
        Commit();
    }
}
