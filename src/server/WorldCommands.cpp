/*
 * Keeps the commands by name and the hooks in order of registration, and forms the replies that a
 * WorldRequest sends. Answer and Refuse go to the player who asked, All and Others to a room.
 */
#include "server/WorldCommands.h"

#include "server/WorldServer.h"

#include <map>

// A static inside a function is constructed on first use, so Add works even while other files'
// statics are being initialized.
static std::map<std::string_view, WorldCommand>& Table() {
    static std::map<std::string_view, WorldCommand> table;
    return table;
}

static std::vector<WorldHooks>& AllHooks() {
    static std::vector<WorldHooks> hooks;
    return hooks;
}

bool WorldCommands::Add(std::initializer_list<WorldCommand> commands) {
    for (const WorldCommand& command : commands) {
        // The first command with a name stays; a later one is ignored. Keys are views, so the
        // names must outlive the table, as literals do.
        Table().emplace(command.name, command);
    }
    return true;
}

bool WorldCommands::Add(const WorldHooks& hooks) {
    AllHooks().push_back(hooks);
    return true;
}

const WorldCommand* WorldCommands::Find(std::string_view name) {
    const auto found = Table().find(name);
    return found == Table().end() ? nullptr : &found->second;
}

std::vector<std::string_view> WorldCommands::Names() {
    std::vector<std::string_view> names;
    for (const auto& [name, command] : Table()) {
        names.push_back(name);
    }
    return names;
}

const std::vector<WorldHooks>& WorldCommands::Hooks() {
    return AllHooks();
}

// State 0 is only the default: a state set by the caller is kept.
static services::DataObject WithState(services::DataObject out) {
    if (!out.Has("state")) out.PutInt("state", 0);
    return out;
}

void WorldRequest::Answer(services::DataObject out) const {
    world.Send(player, command, WithState(std::move(out)));
}

void WorldRequest::Refuse() const {
    // The request's own fields go back with state 2, but with these lists emptied.
    services::DataObject out = in;
    for (const char* list : {"userStatistics", "objects", "structItemData"}) {
        out.PutArray(list, {});
    }
    world.Send(player, command, out.PutInt("state", 2));
}

void WorldRequest::All(services::DataObject out) const {
    // Without a room nothing is sent.
    if (room) world.SendAll(*room, command, WithState(std::move(out)));
}

void WorldRequest::Others(services::DataObject out) const {
    if (room) world.SendAll(*room, command, WithState(std::move(out)), &player);
}
