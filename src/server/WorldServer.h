#pragma once

#include "server/Keeper.h"
#include "server/WorldCatalogs.h"
#include "server/WorldChanges.h"
#include "server/WorldClock.h"
#include "server/WorldCommands.h"
#include "server/WorldPlayer.h"
#include "server/WorldRoom.h"
#include "server/WorldStore.h"

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <set>
#include <string>
#include <utility>

// A client's connection. The world answers and pushes through it; these functions never call the
// world back.
class WorldLine {
public:
    virtual ~WorldLine() = default;

    // `room`: the number of the room that the message comes from, if it comes from one.
    virtual void Send(const std::string& command, const services::DataObject& out,
                      std::optional<int> room) = 0;
    virtual void RefuseLogin(int errorCode) = 0;

    // Whether one more player may register. Also counts him, so that nobody can flood the world.
    virtual bool MayRegister() { return true; }

    enum class Reason { Idle, Kick, Ban, Unknown };
    virtual void Close(Reason reason) = 0; // sends all waiting messages first

    WorldPlayer* player = nullptr; // null until he has logged in
};

// A small game server: the world that players share, with the rules that the client relies on. It
// runs inside the client (InnerDoor.h) or, for several players, behind a network (OuterDoor.h).
//
// Only one thread may use it. Commands are answered by the functions in answers/; WorldCommands.h
// shows how to write such a function. The files in answers/ know each other only by small headers,
// such as Energy.h.
class WorldServer : public Keeper {
public:
    struct Settings {
        std::filesystem::path file; // empty: the world isn't stored
        std::uint32_t seed = std::random_device()();
        bool playMoney = false;        // credits purchases without real money
        int tutorialVersion = 1;       // the TUTORIAL_VERSION of new players
        std::string minimumVersion;    // older clients are refused; empty: none
        int mostPlayers = 200;         // signed in at the same time
        bool restsWhileClosed = false; // no time passes until it is opened again
        bool waitsForDisk = true;      // false: while it is busy, answers come in a later step
    };

    // The argument `now` is always the machine's time in milliseconds since 1970, UTC.
    WorldServer(Settings settings, std::int64_t now) : WorldServer(std::move(settings)) {
        Open(now);
    }
    explicit WorldServer(Settings settings); // closed until Open or a sign-in
    ~WorldServer();

    // Reads the file, or begins a world if there is none. Throws WorldStore::Fault. A world closes
    // by itself when it can't be stored, and tries again when somebody signs in.
    void Open(std::int64_t now);
    void Close() { _store.reset(); } // only while nobody is signed in
    bool isOpen() const { return _store.has_value(); }
    WorldStore& store() { return *_store; } // only while it is open
    void Renew(); // writes the file anew from what could be read of it; can throw Fault

    // Why the world has closed by itself. Returned only once.
    std::optional<WorldStore::Fault> TakeFault() { return std::exchange(_fault, std::nullopt); }

    const Settings settings;
    const WorldCatalogs catalogs;

    // --- For the doors ---
    const std::string& sessionToken() const {
        return _sessionToken; // mixed into passwords before they are hashed and sent
    }
    void Login(WorldLine& line, const std::string& userName, const std::string& passwordDigest,
               const std::string& zone, const services::DataObject& in);
    void Receive(WorldLine& line, const std::string& command, const services::DataObject& in,
                 std::optional<int> room);
    void Leave(WorldLine& line); // call it when the connection has ended
    void Step(std::int64_t now);

    // --- Time and chance ---
    std::int64_t now() const { return _clock.now; }   // never goes back
    std::int64_t date() const { return _clock.date; } // the machine's time, right or wrong
    int day() const { return _clock.day(); }          // a new number every day
    // Runs `call` later, unless the world is closed first. Players and rooms may be gone by then,
    // so `call` has to look for them.
    void After(std::int64_t milliseconds, std::function<void()> call);
    int Random(int below); // 0 … below - 1
    std::string NewId();   // never given before; digits only

    // --- Who and where ---
    const std::map<std::string, std::unique_ptr<WorldPlayer>>& players() const { return _players; }
    const std::map<std::string, std::unique_ptr<WorldRoom>>& rooms() const { return _rooms; }
    WorldPlayer* FindPlayer(const std::string& userId) const;
    WorldPlayer* FindPlayerByName(std::string_view name) const; // compares by TypedText::KeyOf
    WorldRoom* FindRoom(const std::string& roomIdInstance) const;

    WorldPlayer& AddPlayer(PlayerRecord record); // with an empty bag
    void RemovePlayer(WorldPlayer& player);
    WorldRoom& AddRoom(RoomInformation information, bool isStored = true);
    void RemoveRoom(WorldRoom& room); // stays open until the last player has left

    // `Enter` tells nobody in the room. `LeaveRoom` runs the hooks `left`, which tell the others.
    void Enter(WorldPlayer& player, WorldRoom& room);
    void LeaveRoom(WorldPlayer& player);

    // --- Sending: messages leave once the command's changes are stored ---
    void Send(const WorldPlayer& player, const std::string& command, services::DataObject out,
              const WorldRoom* from = nullptr);
    void SendAll(const WorldRoom& room, const std::string& command, const services::DataObject& out,
                 const WorldPlayer* but = nullptr);
    void Kick(WorldPlayer& player, WorldLine::Reason reason);

    // --- For whatever a command changes besides its sender and his room ---
    void Save(WorldPlayer& player) { _changedPlayers.insert(&player); }
    void Save(WorldRoom& room) {
        if (room.isStored) _changedRooms.insert(&room);
    }
    void SaveWorld() { _worldChanged = true; } // saves the clock, the ids and the world's states
    // Stores a record that only people read, such as a report about a player.
    void Write(std::string_view kind, services::DataObject content);

private:
    struct Outgoing {
        WorldLine* line;
        std::string command;
        services::DataObject out;
        std::optional<int> room;
        std::optional<WorldLine::Reason> close;
    };

    void Load();
    void Store(bool alone = false); // writes what has changed; throws
    void Commit();                  // stores, then sends
    void CommitSoon();              // in a later step, if it may not wait for a busy disk
    void Fail(const WorldStore::Fault& fault);
    void Answer(WorldLine& line, const WorldCommand& command, const std::string& name,
                const services::DataObject& in);
    void LogRefusal(const WorldCommand& command, const std::string& name, const char* why);
    void KeepTime(std::int64_t machine);

    std::optional<WorldStore> _store; // none: closed
    std::optional<WorldStore::Fault> _fault;
    std::string _sessionToken;
    std::mt19937 _chance;
    WorldClock _clock;
    std::int64_t _settledAt = 0;
    std::int64_t _lastId = 0;
    std::multimap<std::int64_t, std::function<void()>> _later;

    std::map<std::string, std::unique_ptr<WorldPlayer>> _players;
    std::map<std::string, std::unique_ptr<WorldRoom>> _rooms;
    int _lastRoomNumber = 0;

    std::set<WorldLine*> _lines;            // the connections of signed-in players
    std::set<const WorldCommand*> _refused; // the log tells why
    std::vector<Outgoing> _outgoing;
    std::set<WorldPlayer*> _changedPlayers;
    std::set<WorldRoom*> _changedRooms;
    std::vector<WorldStore::Record> _records; // other records that are still to be written
    bool _worldChanged = false;
};
