#include "protocol/Commands.h"

#include <unordered_map>

static auto& Table() {
    static std::unordered_map<std::string_view, Command> table;
    return table;
}

bool Commands::Add(std::initializer_list<Command> commands) {
    for (const Command& command : commands) {
        Table().emplace(command.name, command);
    }
    return true;
}

const Command* Commands::Find(std::string_view name) {
    const auto found = Table().find(name);
    return found == Table().end() ? nullptr : &found->second;
}
