/*
 * Reads and writes single code points as UTF-8 by hand, and asks HarfBuzz for the category of a
 * character. Reading is strict: a malformed sequence gives U+FFFD and moves on by one byte, so a
 * loop over a text always advances.
 */
#include "engine/core/Utf8.h"

#include <hb.h>

namespace engine {

static constexpr char32_t Broken = 0xFFFD;

// `at` must be less than the size of the text, since the first byte is read unchecked.
char32_t NextCharacter(std::string_view text, std::size_t& at) {
    const auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    // 0x80 to 0xBF can't begin a character, and 0xC0 and 0xC1 could only begin overlong forms.
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
    if (more == 0 || first > 0xF4) return Broken;

    // The mask keeps the payload bits of the first byte. E2 82 AC has two more bytes: 0xE2 & 0x0F
    // is 2, then 0x82, then 0x20AC.
    char32_t character = first & (0x3F >> more);
    const std::size_t next = at;
    for (int i = 0; i < more; ++i, ++at) {
        // Going back to just behind the first byte lets a valid character that follows a cut-off
        // sequence still be read.
        if (at >= text.size() || (text[at] & 0xC0) != 0x80) return at = next, Broken;
        character = character << 6 | (text[at] & 0x3F);
    }
    static constexpr char32_t Smallest[] = {0, 0x80, 0x800, 0x10000};
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    if (character < Smallest[more] || character > 0x10FFFF || surrogate) return at = next, Broken;
    return character;
}

void AppendUtf8(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    static constexpr int Lead[] = {0, 0xC0, 0xE0, 0xF0};
    text += static_cast<char>(Lead[more] | character >> (6 * more));
    for (int i = more - 1; i >= 0; --i) {
        text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
    }
}

bool IsLetterOrDigit(char32_t character) {
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
    case HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_TITLECASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_MODIFIER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_OTHER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER:
        return true;
    default:
        return false;
    }
}

} // namespace engine
