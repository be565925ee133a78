/*
 * Holds the table in which the offline server finds the function for a command.
 */
#include "offline/Answers.h"

#include <unordered_map>

static auto& Table() {
    // Made on first use, so it exists even when another file's static initializer calls Add first.
    static std::unordered_map<std::string_view, Answers::Answer> table;
    return table;
}

bool Answers::Add(std::initializer_list<Entry> answers) {
    // If a command is added twice, the first entry stays.
    Table().insert(answers.begin(), answers.end());
    return true;
}

Answers::Answer Answers::Find(std::string_view command) {
    const auto found = Table().find(command);
    return found == Table().end() ? nullptr : found->second;
}
