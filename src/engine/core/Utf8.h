#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// The character that begins at byte `at`, which moves behind it. A broken byte reads as U+FFFD.
char32_t NextCharacter(std::string_view text, std::size_t& at);

void AppendUtf8(std::string& text, char32_t character);

// A letter or a digit of any script.
bool IsLetterOrDigit(char32_t character);

} // namespace engine
