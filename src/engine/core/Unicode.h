#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// Broken sequences become U+FFFD, so that any bytes can be shown. A letter keeps at most eight
// accents: texts with more are only sent to slow down the devices that draw them.
std::u16string ToUtf16(std::string_view utf8);
std::string ToUtf8(std::u16string_view utf16);

// The offset at which a text stops being valid UTF-8; its size if all of it is valid.
std::size_t EndOfUtf8(std::string_view text);

// Where the next or previous character begins, as a reader counts them: an emoji with its skin tone
// or a letter with its accents is one.
std::size_t NextCharacter(std::u16string_view text, std::size_t from);
std::size_t PreviousCharacter(std::u16string_view text, std::size_t from);
std::size_t CountCharacters(std::u16string_view text);

} // namespace engine
