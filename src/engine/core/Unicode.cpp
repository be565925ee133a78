/*
 * Converts between UTF-8 and UTF-16 and finds where characters begin, with ICU doing the
 * classification and the segmentation. The conversions replace broken input instead of failing,
 * while EndOfUtf8 only reports where it begins. The three functions that step or count share one
 * break iterator, which each points at its own text before using it. Their offsets count UTF-16
 * units, not characters.
 */
#include "engine/core/Unicode.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/ustring.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace engine {

static constexpr int MostAccents = 8;

std::u16string ToUtf16(std::string_view utf8) {
    std::u16string result;
    result.reserve(utf8.size());
    const auto size = static_cast<std::int32_t>(utf8.size());
    int accents = 0;
    for (std::int32_t at = 0; at < size;) {
        UChar32 character = 0;
        U8_NEXT_OR_FFFD(utf8.data(), at, size, character);
        // A character of combining class 0 starts the count anew, so the limit holds for each run
        // of accents. The ninth accent of a run and those after it are skipped.
        accents = u_getCombiningClass(character) != 0 ? accents + 1 : 0;
        if (accents > MostAccents) continue;
        if (character > 0xffff) {
            result += static_cast<char16_t>(U16_LEAD(character));
            result += static_cast<char16_t>(U16_TRAIL(character));
        } else {
            result += static_cast<char16_t>(character);
        }
    }
    return result;
}

std::string ToUtf8(std::u16string_view utf16) {
    // Three bytes per unit is enough: a single unit needs at most three, and a surrogate pair
    // needs four for its two units.
    std::string result(utf16.size() * 3, '\0');
    std::int32_t size = 0;
    UErrorCode error = U_ZERO_ERROR;
    u_strToUTF8WithSub(result.data(), static_cast<std::int32_t>(result.size()), &size, utf16.data(),
                       static_cast<std::int32_t>(utf16.size()), 0xfffd, nullptr, &error);
    result.resize(U_SUCCESS(error) ? size : 0);
    return result;
}

std::size_t EndOfUtf8(std::string_view text) {
    const auto size = static_cast<std::int32_t>(text.size());
    for (std::int32_t at = 0; at < size;) {
        const std::int32_t begin = at;
        UChar32 character = 0;
        U8_NEXT(text.data(), at, size, character);
        // U8_NEXT gives a negative value for a broken or cut-off sequence and has moved `at` by
        // then, so the saved start is returned.
        if (character < 0) return begin;
    }
    return text.size();
}

// One iterator is kept: making one costs far more than using it.
static UBreakIterator* Characters(std::u16string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    static UBreakIterator* characters = ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
    ubrk_setText(characters, text.data(), static_cast<std::int32_t>(text.size()), &error);
    return characters;
}

std::size_t NextCharacter(std::u16string_view text, std::size_t from) {
    // At the end there is no later boundary to ask for.
    if (from >= text.size()) return text.size();
    return ubrk_following(Characters(text), static_cast<std::int32_t>(from));
}

std::size_t PreviousCharacter(std::u16string_view text, std::size_t from) {
    from = std::min(from, text.size());
    if (from == 0) return 0;
    return ubrk_preceding(Characters(text), static_cast<std::int32_t>(from));
}

std::size_t CountCharacters(std::u16string_view text) {
    std::size_t count = 0;
    UBreakIterator* characters = Characters(text);
    while (ubrk_next(characters) != UBRK_DONE) {
        ++count;
    }
    return count;
}

} // namespace engine
