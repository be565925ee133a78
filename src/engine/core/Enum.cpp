/*
 * Builds a name table from the enumerators' source text and searches it in order both ways, so
 * where two names share a value, NameOf returns the one listed first.
 */
#include "engine/core/Enum.h"

#include "engine/core/Text.h"

#include <cassert>

namespace engine {

EnumNames::EnumNames(std::string_view enumerators) {
    int next = 0;
    for (std::string_view entry : Split(enumerators, ',')) {
        if (entry.empty()) continue;
        const auto equals = entry.find('=');
        if (equals != entry.npos) {
            auto value = ParseInt(Trim(entry.substr(equals + 1)));
            assert(value && "a named enum takes plain numbers");
            next = value.value_or(next);
        }
        // Counts on from the last value, as the language does: "A, B = 5, C" gives 0, 5 and 6.
        _entries.emplace_back(Trim(entry.substr(0, equals)), next++);
    }
}

std::string EnumNames::NameOf(int value) const {
    for (const auto& [name, each] : _entries) {
        if (each == value) return name;
    }
    return std::to_string(value);
}

std::optional<int> EnumNames::ValueOf(std::string_view name) const {
    for (const auto& [each, value] : _entries) {
        if (each == name) return value;
    }
    return std::nullopt;
}

} // namespace engine
