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

// A connection, as its door makes it. The world answers and pushes through it; it never calls back
// from inside these.
class WorldLine {
public:
    virtual ~WorldLine() = default;

    // `room`: the number of the live room that it comes from; none: the zone.
    virtual void Send(const std::string& command, const services::DataObject& out,
                      std::optional<int> room) = 0;
    virtual void RefuseLogin(int errorCode) = 0;

    // Asked once for each new player: a world full of them helps nobody.
    virtual bool MayRegister() { return true; }

    enum class Reason { Idle, Kick, Ban, Unknown };
    virtual void Close(Reason reason) = 0; // after what has been sent

    WorldPlayer* player = nullptr; // who has logged in
};

// A small game server: the world that players share, with the rules that the client relies on. It
// runs inside the client or, for several players, behind a network; the doors are alike.
//
// One thread plays it. Commands are answered by the functions in answers/, which know each other no
// more than features do; WorldCommands.h says how one is written.
class WorldServer : public Keeper {
public:
    struct Settings {
        std::filesystem::path file; // empty: the world is gone with the program
        std::uint32_t seed = std::random_device()();
        bool playMoney = false;        // purchases for money are credited without any
        int tutorialVersion = 1;       // of new players: 0 leads step by step only
        std::string minimumVersion;    // of the client; empty: any
        int mostPlayers = 200;         // at once
        bool restsWhileClosed = false; // no time passes until it is opened again
    };

    // `now` is always the machine's time in milliseconds since 1970, UTC.
    WorldServer(Settings settings, std::int64_t now) : WorldServer(std::move(settings)) {
        Open(now);
    }
    explicit WorldServer(Settings settings); // closed: nobody gets in
    ~WorldServer();

    // --- The file ---
    // Reads it, or begins a world if there is none. Throws WorldStore::Fault. A world closes by
    // itself when it can't be stored, and tries again when somebody signs in.
    void Open(std::int64_t now);
    void Close() { _store.reset(); } // while nobody is in it
    bool isOpen() const { return _store.has_value(); }
    WorldStore& store() { return *_store; } // of an open one
    void Renew(); // what is damaged is gone: all that is known is written anew. Throws, too.

    // Why it has closed, once.
    std::optional<WorldStore::Fault> TakeFault() { return std::exchange(_fault, std::nullopt); }

    const Settings settings;
    const WorldCatalogs catalogs;

    // --- For the doors ---
    const std::string& sessionToken() const {
        return _sessionToken;
    } // what passwords are mixed with
    void Login(WorldLine& line, const std::string& userName, const std::string& passwordDigest,
               const std::string& zone, const services::DataObject& in);
    void Receive(WorldLine& line, const std::string& command, const services::DataObject& in,
                 std::optional<int> room);
    void Leave(WorldLine& line); // its connection has ended
    void Step(std::int64_t now);

    // --- Time and chance ---
    std::int64_t now() const { return _clock.now; }   // never goes back
    std::int64_t date() const { return _clock.date; } // the machine's
    int day() const { return _clock.day(); }          // another number is another day
    // Not stored: whoever waits for it may be gone by then.
    void After(std::int64_t milliseconds, std::function<void()> call);
    int Random(int below); // 0 … below - 1
    std::string NewId();   // never given before; digits only

    // --- Who and where ---
    const std::map<std::string, std::unique_ptr<WorldPlayer>>& players() const { return _players; }
    const std::map<std::string, std::unique_ptr<WorldRoom>>& rooms() const { return _rooms; }
    WorldPlayer* FindPlayer(const std::string& userId) const;
    WorldPlayer* FindPlayerByName(std::string_view name) const; // TypedText::KeyOf
    WorldRoom* FindRoom(const std::string& roomIdInstance) const;

    WorldPlayer& AddPlayer(PlayerRecord record); // without belongings
    void RemovePlayer(WorldPlayer& player);
    WorldRoom& AddRoom(RoomInformation information, bool isStored = true);
    void RemoveRoom(WorldRoom& room); // who is still there may stay

    // Nobody is told: that is up to the rooms' commands.
    void Enter(WorldPlayer& player, WorldRoom& room);
    void LeaveRoom(WorldPlayer& player);

    // --- Telling: it leaves when the command's changes are stored ---
    void Send(const WorldPlayer& player, const std::string& command, services::DataObject out,
              const WorldRoom* from = nullptr);
    void SendAll(const WorldRoom& room, const std::string& command, const services::DataObject& out,
                 const WorldPlayer* but = nullptr);
    void Kick(WorldPlayer& player, WorldLine::Reason reason);

    // --- What else has changed, besides a request's sender and his room ---
    void Save(WorldPlayer& player) { _changedPlayers.insert(&player); }
    void Save(WorldRoom& room) {
        if (room.isStored) _changedRooms.insert(&room);
    }
    void SaveWorld() { _worldChanged = true; } // what is kept beside the world itself
    void Write(std::string_view kind, services::DataObject content); // for people to read

private:
    struct Outgoing {
        WorldLine* line;
        std::string command;
        services::DataObject out;
        std::optional<int> room;
        std::optional<WorldLine::Reason> close;
    };

    void Load();
    void Store(bool alone = false); // what has changed; throws
    void Commit();                  // and tells
    void Fail(const WorldStore::Fault& fault);
    void Answer(WorldLine& line, const WorldCommand& command, const std::string& name,
                const services::DataObject& in);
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

    std::set<WorldLine*> _lines; // of players
    std::vector<Outgoing> _outgoing;
    std::set<WorldPlayer*> _changedPlayers;
    std::set<WorldRoom*> _changedRooms;
    std::vector<WorldStore::Record> _records; // others to be written
    bool _worldChanged = false;
};
