#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace engine {

// Small helpers for reading texts. None depends on the machine's language settings.
std::string_view Trim(std::string_view text);
std::vector<std::string_view> Split(std::string_view text, char separator); // entries are trimmed

// The whole text must be a number; infinite and not-a-number are refused.
std::optional<int> ParseInt(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

} // namespace engine
