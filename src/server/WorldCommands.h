#pragma once

#include "services/gameserver/DataObject.h"

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// A player's request. Each command is answered by one function:
//
//     static void ChangeFlag(const WorldRequest& r) {
//         r.player.disableTrades = r.in.GetBool("disableTrades");
//         r.All(services::DataObject{}.PutText("userId", r.player.userId) …);
//     }
//
//     static const bool registered = WorldCommands::Add({
//         {"tradingsChangeUserFlagForTrading", ChangeFlag, WorldCommand::InRoom},
//     });
//
// The function checks everything first, then makes its changes, then sends. Changes to the sender
// (unless the command is RoomOnly), and to his room if it is InRoom, are stored without its help
// before anything is sent. Whatever else it changes, it must pass to WorldServer::Save. If it
// throws, for example because a value has the wrong type, the request is refused.
struct WorldRequest {
    WorldServer& world;
    WorldPlayer& player; // the sender, whatever ids the request holds
    WorldRoom* room;     // where he is; never null in commands that are InRoom
    const std::string& command;
    const services::DataObject& in;

    // Answers the sender alone, under the command's own name; "state" is 0 unless `out` has it. A
    // file that includes RecordKeys.h can send the record of another header only if that header
    // declares it with RECORD(Name).
    void Answer(services::DataObject out = {}) const;

    // Sends the request back, with state 2 and empty lists. Call it before anything is changed.
    void Refuse() const;

    // `All` sends to everyone in the room, the sender included; `Others` to all but him.
    void All(services::DataObject out) const;
    void Others(services::DataObject out) const;
};

struct WorldCommand {
    enum Flags {
        Anywhere = 0,
        InRoom = 1, // ignored unless the sender is in the room that it was sent to
        Silent = 2, // if the function throws, the client gets no answer instead of a refusal
        Light = 4,  // changes nothing that is stored
        // Also answered for players who are shut out (Judgement.h): clients don't know it yet.
        AtStart = 8,
        ForAll = 16,   // the answer is the same for everybody while the season lasts
        RoomOnly = 32, // stores the sender only if passed to Save: a full bag takes a while
    };

    std::string_view name;
    void (*answer)(const WorldRequest& request);
    int flags = Anywhere;
};

// What a family of commands does without being asked. Each hook is optional.
struct WorldHooks {
    // Called when a world has begun or has been read from its file, to create what it lacks.
    void (*opened)(WorldServer& world) = nullptr;
    void (*registered)(WorldServer& world, WorldPlayer& player) = nullptr;
    void (*signedIn)(WorldServer& world, WorldPlayer& player) = nullptr; // not when registering
    void (*deleted)(WorldServer& world, WorldPlayer& player) = nullptr;  // before he is removed
    void (*roomMade)(WorldServer& world, WorldRoom& room) = nullptr;
    void (*joined)(WorldServer& world, WorldPlayer& player, WorldRoom& room) = nullptr;
    void (*left)(WorldServer& world, WorldPlayer& player, WorldRoom& room) = nullptr;
    void (*step)(WorldServer& world) = nullptr; // many times a second
    void (*hour)(WorldServer& world) = nullptr; // at each full hour
    void (*day)(WorldServer& world) = nullptr;  // at midnight
};

class WorldCommands {
public:
    static bool Add(std::initializer_list<WorldCommand> commands);
    static bool Add(const WorldHooks& hooks);

    static const WorldCommand* Find(std::string_view name); // null: unknown
    static std::vector<std::string_view> Names();

    // RunHooks<&WorldHooks::left>(world, player, room)
    template<auto hook, class... Arguments>
    static void RunHooks(Arguments&... arguments) {
        for (const WorldHooks& each : Hooks()) {
            if (each.*hook) (each.*hook)(arguments...);
        }
    }

private:
    static const std::vector<WorldHooks>& Hooks();
};
