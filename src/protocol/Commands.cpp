/*
 * Keeps the table of server commands, filled by the protocol's .cpp files and searched by name.
 */
#include "protocol/Commands.h"

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"

static auto& Table() {
    // Created on first use, because Add runs from static initializers whose order across files
    // isn't fixed.
    static std::unordered_map<std::string_view, Command> table;
    return table;
}

bool Commands::Add(std::initializer_list<Command> commands) {
    for (const Command& command : commands) {
        // A name that is already registered keeps its first description.
        Table().emplace(command.name, command);
    }
    return true;
}

const std::unordered_map<std::string_view, Command>& Commands::All() {
    return Table();
}

// The pointer stays valid when more commands are added, as unordered_map doesn't move its
// elements.
const Command* Commands::Find(std::string_view name) {
    const auto found = Table().find(name);
    return found == Table().end() ? nullptr : &found->second;
}
