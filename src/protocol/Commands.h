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

// Describes one command of the game server: how it is sent, read and refused. Each .cpp of the
// protocol registers its own (Reading.h has the functions for it):
//
//     static const bool registeredWalking = Commands::Add({
//         {.name = "MoveObject", .read = Read<IncomingMoveObject, Rule::Pass>,
//          .to = Command::SentTo::Room,
//          .refuse = RefuseEdit<OutputMoveObject, IncomingMoveObject>},
//     });
struct Command {
    enum class SentTo {
        Zone,
        Room,      // the player's room; without one the request cannot be sent
        RoomIfAny, // the player's room; without one, the zone
    };

    std::string_view name;

    // Reads what the server sends under this name, and delivers it on the bus. Exceptions are
    // logged.
    void (*read)(const services::GameServerEvent& event) = nullptr;

    // True: an answer is read once for each request that waits for it. A late answer, for which no
    // request waits any more, is dropped. So use false for answers that give the player something,
    // or take something away. False: everything that comes under this name is read, since it may be
    // a push to everyone in the room.
    bool awaited = false;
    std::string_view matches = {}; // the key of an int that request and answer must share

    SentTo to = SentTo::Zone;

    // Makes the failure that the game gets when a request cannot be sent, or when nobody answers it
    // (SharedWait.h). Every request that a screen waits for needs one.
    std::unique_ptr<Qelm_AbstractIncomingTrama> (*refuse)(const Qelm_AbstractTrama& request) =
        nullptr;
    enum class Refused {
        Always,            // at once if it cannot be sent, otherwise after the wait
        WithoutConnection, // at once, and only if there is no connection
        Unanswered,        // only after the wait, also if it could not be sent
    } refused = Refused::Always;
    bool costs = false; // the player pays for it: silence alone is no refusal (SharedWait.h)

    // Whether `heard` answers the player's own request. Only needed for names under which messages
    // about other players arrive too.
    bool (*answers)(const Qelm_AbstractIncomingTrama& heard,
                    const Qelm_AbstractIncomingTrama& refusal) = nullptr;

    std::string_view analytics = {}; // the event that is reported when it is sent
    bool traced = true;              // log it; false for the ticks that come many times a second
};

class Commands {
public:
    static bool Add(std::initializer_list<Command> commands);
    static const Command* Find(std::string_view name); // null for an unknown name
    static const std::unordered_map<std::string_view, Command>& All();
};
