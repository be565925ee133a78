/*
 * Cuts up and reads short texts without copying: the views that Trim and Split return point into
 * the caller's text, which must outlive them.
 */
#include "engine/core/Text.h"

#include <charconv>
#include <cmath>

namespace engine {

std::string_view Trim(std::string_view text) {
    constexpr std::string_view Blank = " \t\r\n";
    const auto first = text.find_first_not_of(Blank);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(Blank) - first + 1);
}

// Keeps empty entries: "a,,b" gives three parts, and an empty text gives one.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (true) {
        const auto at = text.find(separator);
        parts.push_back(Trim(text.substr(0, at)));
        if (at == text.npos) return parts;
        text.remove_prefix(at + 1);
    }
}

// from_chars refuses a leading plus, so one is removed. It must also reach the end: "12px" gives
// nothing.
template<class Number>
static std::optional<Number> Parse(std::string_view text) {
    if (text.starts_with('+')) text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

std::optional<int> ParseInt(std::string_view text) {
    return Parse<int>(text);
}

std::optional<float> ParseFloat(std::string_view text) {
    auto number = Parse<float>(text);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

} // namespace engine
