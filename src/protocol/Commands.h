#pragma once

#include <initializer_list>
#include <memory>
#include <string_view>
#include <unordered_map>

class Qelm_AbstractIncomingTrama;
class Qelm_AbstractTrama;
namespace services {
class DataObject;
struct GameServerEvent;
} // namespace services

// How one command of the game server works: everything that commands have in common follows from
// this. Each .cpp of the protocol registers its own (Reading.h has the functions for it):
//
//     static const bool registered = Commands::Add({
//         {.name = "MoveObject", .read = Read<IncomingMoveObject, Rule::Pass>,
//          .to = Command::SentTo::Room,
//          .refuse = RefuseEdit<OutputMoveObject, IncomingMoveObject>},
//     });
struct Command {
    enum class SentTo {
        Zone,
        Room,      // that the player is in; without one it cannot be sent
        RoomIfAny, // else the zone
    };

    std::string_view name;

    // Brings what the server says under this name to the bus. Reading may throw: it then costs an
    // error line.
    void (*read)(const services::GameServerEvent& event) = nullptr;

    // An awaited answer is read once for every request that waits for it, and never unasked or too
    // late. So it may only tell: an answer that changes anything for the player is not awaited. All
    // others are pushes: everyone in the room hears them.
    bool awaited = false;
    std::string_view matches = {}; // an int that request and answer must have in common

    SentTo to = SentTo::Zone;

    // The failure that the game hears of a request which cannot be sent, or which nobody answers
    // (SharedWait.h). Whatever a screen waits for needs one.
    std::unique_ptr<Qelm_AbstractIncomingTrama> (*refuse)(const Qelm_AbstractTrama& request) =
        nullptr;
    enum class Refused {
        Always,
        WithoutConnection, // only then
        Unanswered,        // after the wait, also one that cannot be sent
    } refused = Refused::Always;
    bool costs = false; // the player pays for it: silence refuses nothing (SharedWait.h)

    // Tells the answer from what others in the room do, where all of it comes under this name.
    bool (*answers)(const Qelm_AbstractIncomingTrama& heard,
                    const Qelm_AbstractIncomingTrama& refusal) = nullptr;

    std::string_view analytics = {}; // the event that is reported when it is sent
    bool traced = true;              // false for the ticks that come many times a second
};

class Commands {
public:
    static bool Add(std::initializer_list<Command> commands);
    static const Command* Find(std::string_view name); // null for a name that nobody knows
    static const std::unordered_map<std::string_view, Command>& All();
};
