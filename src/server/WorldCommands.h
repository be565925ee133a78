#pragma once

#include "services/gameserver/DataObject.h"

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// What a player asks for. A command is answered by one function:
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
// It checks everything first, then changes what it must, then tells. What it has changed of the
// sender, and of his room if it is InRoom, is found out and stored before anything is sent;
// whatever else it changes it names (WorldServer::Save). One that throws, as reading a value of
// another type does, counts as refused.
struct WorldRequest {
    WorldServer& world;
    WorldPlayer& player; // who asks, whatever ids the request holds
    WorldRoom* room;     // where he is; never null in commands that are InRoom
    const std::string& command;
    const services::DataObject& in;

    // To the sender alone, under the command's own name; "state" is 0 unless it is there. From
    // a file that lists keys of its own (RecordKeys.h), only those records of messages can be sent
    // that say RECORD(Name); behind their struct.
    void Answer(services::DataObject out = {}) const;

    // With state 2, what the request said of itself, and empty lists. Nothing may have changed.
    void Refuse() const;

    // To everyone in the room, the sender too, or all but him.
    void All(services::DataObject out) const;
    void Others(services::DataObject out) const;
};

struct WorldCommand {
    enum Flags {
        Anywhere = 0,
        InRoom = 1, // silent from somebody who isn't in the room that the request went to
        Silent = 2, // what can't be done, or read, gets no answer
        Light = 4,  // changes nothing that is stored
        // Every client asks for it before it hears whether its player is shut out (Judgement.h).
        AtStart = 8,
        ForAll = 16, // the answer is the same for everybody while the season lasts
    };

    std::string_view name;
    void (*answer)(const WorldRequest& request);
    int flags = Anywhere;
};

// What a family of commands does by itself. Each may be left out.
struct WorldHooks {
    // A new world begins, or a stored one has been read: what it needs and lacks is made here.
    void (*opened)(WorldServer& world) = nullptr;
    void (*registered)(WorldServer& world, WorldPlayer& player) = nullptr;
    void (*signedIn)(WorldServer& world, WorldPlayer& player) = nullptr; // not when registering
    void (*deleted)(WorldServer& world, WorldPlayer& player) = nullptr;  // is about to be
    void (*roomMade)(WorldServer& world, WorldRoom& room) = nullptr;
    void (*joined)(WorldServer& world, WorldPlayer& player, WorldRoom& room) = nullptr;
    void (*left)(WorldServer& world, WorldPlayer& player, WorldRoom& room) = nullptr;
    void (*step)(WorldServer& world) = nullptr; // many times a second
    void (*hour)(WorldServer& world) = nullptr; // at every full one
    void (*day)(WorldServer& world) = nullptr;  // at midnight
};

class WorldCommands {
public:
    static bool Add(std::initializer_list<WorldCommand> commands);
    static bool Add(const WorldHooks& hooks);

    static const WorldCommand* Find(std::string_view name); // null: nobody knows it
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
