#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// The names of an enum's values, as logs, stored keys and content files use them.
class EnumNames {
public:
    // Reads the list as it is written in the code: "A, B = 5, C".
    explicit EnumNames(std::string_view enumerators);

    // A value without a name reads as its number.
    std::string NameOf(int value) const;
    std::optional<int> ValueOf(std::string_view name) const;

    const std::vector<std::pair<std::string, int>>& entries() const { return _entries; }

private:
    std::vector<std::pair<std::string, int>> _entries;
};

template<class E>
concept NamedEnum = requires {
    NamesOf(static_cast<E*>(nullptr));
};

template<NamedEnum E>
std::string EnumName(E value) {
    return NamesOf(static_cast<E*>(nullptr)).NameOf(static_cast<int>(value));
}

template<NamedEnum E>
std::optional<E> EnumValue(std::string_view name) {
    auto value = NamesOf(static_cast<E*>(nullptr)).ValueOf(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

} // namespace engine

// Defines an enum whose values know their names: NAMED_ENUM(Mood, CALM, HAPPY = 5, SAD);
// At namespace level only.
#define NAMED_ENUM(Type, ...)                                                                      \
    enum class Type : int { __VA_ARGS__ };                                                         \
    inline const engine::EnumNames& NamesOf(Type*) {                                               \
        static const engine::EnumNames names(#__VA_ARGS__);                                        \
        return names;                                                                              \
    }                                                                                              \
    static_assert(true)
