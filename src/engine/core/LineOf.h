#pragma once

#include <algorithm>
#include <cstddef>
#include <string_view>

namespace engine {

// In which line of a text a place is, as editors count them: for who has to mend a file.
inline std::ptrdiff_t LineOf(std::string_view text, std::ptrdiff_t place) {
    const auto size = static_cast<std::ptrdiff_t>(text.size());
    return 1 + std::count(text.begin(), text.begin() + std::clamp<std::ptrdiff_t>(place, 0, size),
                          '\n');
}

} // namespace engine
