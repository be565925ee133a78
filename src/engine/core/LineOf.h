#pragma once

#include <algorithm>
#include <cstddef>
#include <string_view>

namespace engine {

// The number of the line that contains the offset `place`, counted from 1: for error messages.
inline std::ptrdiff_t LineOf(std::string_view text, std::ptrdiff_t place) {
    const auto size = static_cast<std::ptrdiff_t>(text.size());
    return 1 + std::count(text.begin(), text.begin() + std::clamp<std::ptrdiff_t>(place, 0, size),
                          '\n');
}

} // namespace engine
