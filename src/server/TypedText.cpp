#include "server/TypedText.h"

#include "Scripts/Qelm_Framework/WordFilter.h"
#include "engine/ui/Unicode.h"

#include <unicode/uchar.h>
#include <unicode/unorm2.h>
#include <unicode/utf16.h>

#include <vector>

namespace {

constexpr char32_t Colored = 0xfe0f; // so the sign before it is drawn

std::u32string Characters(std::u16string_view text) {
    std::u32string characters;
    for (std::size_t at = 0; at < text.size();) {
        UChar32 character = 0;
        U16_NEXT(text.data(), at, text.size(), character);
        characters += char32_t(character);
    }
    return characters;
}

void Append(std::u16string& text, char32_t character) {
    if (character > 0xffff) text += char16_t(U16_LEAD(character));
    text += char16_t(character > 0xffff ? U16_TRAIL(character) : character);
}

bool IsPartOfEmoji(char32_t character) {
    return character == Colored ||
           u_hasBinaryProperty(UChar32(character), UCHAR_EXTENDED_PICTOGRAPHIC) ||
           u_hasBinaryProperty(UChar32(character), UCHAR_EMOJI_MODIFIER);
}

// Signs without a look of their own make families of emoji, and shape Indian letters.
bool JoinsNeighbours(char32_t before, char32_t character) {
    constexpr char32_t NonJoiner = 0x200c, Joiner = 0x200d;
    constexpr int Virama = 9;
    if (character == Colored) return IsPartOfEmoji(before) && before != Colored;
    return (character == Joiner && IsPartOfEmoji(before)) ||
           ((character == Joiner || character == NonJoiner) &&
            u_getCombiningClass(UChar32(before)) == Virama);
}

// In small letters; one that is drawn or composed otherwise, as a wide or a curly one, is the same.
std::u16string Fold(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    const std::u16string typed = engine::ToUtf16(text);
    std::u16string folded(typed.size() * 18 + 1, u'\0'); // the longest that one can become
    const int size = unorm2_normalize(unorm2_getNFKCCasefoldInstance(&error), typed.data(),
                                      int(typed.size()), folded.data(), int(folded.size()), &error);
    folded.resize(U_SUCCESS(error) ? std::size_t(size) : 0);
    return folded;
}

} // namespace

std::string TypedText::OneLine(std::string_view text, std::size_t most) {
    constexpr int MostAccents = 2; // more of them cover what stands above
    std::u16string line;
    std::size_t count = 0;
    int accents = 0;
    char32_t before = 0;
    for (char32_t character : Characters(engine::ToUtf16(text))) {
        const int kind = u_charType(UChar32(character));
        const bool isMark = kind == U_NON_SPACING_MARK || kind == U_ENCLOSING_MARK;
        if (kind == U_CONTROL_CHAR || kind == U_LINE_SEPARATOR || kind == U_PARAGRAPH_SEPARATOR ||
            kind == U_SPACE_SEPARATOR) {
            character = ' ';
        } else if (kind == U_FORMAT_CHAR ||
                   u_hasBinaryProperty(UChar32(character), UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) {
            if (!JoinsNeighbours(before, character)) continue;
        } else if (isMark && ++accents > MostAccents) {
            continue;
        }
        if (!isMark) accents = 0;
        if (++count > most) break;
        Append(line, before = character);
    }
    return engine::ToUtf8(line);
}

std::string TypedText::Decent(std::string_view text, std::size_t most) {
    static const WordFilter filter;
    const std::string typed = filter.FilterPhrase(OneLine(text, most)).finalPhrase;
    const auto read = filter.FilterPhrase(engine::ToUtf8(Fold(typed)));
    const bool isDisguised = read.status == WordFilter::PHRASE_RESULT_STATUS::DENY;
    return OneLine(isDisguised ? read.finalPhrase : typed, most);
}

std::string TypedText::KeyOf(std::string_view name) {
    std::u16string key;
    for (const char32_t character : Characters(Fold(name))) {
        const auto code = UChar32(character);
        if (u_isUAlphabetic(code) || u_isdigit(code)) Append(key, character); // vowel signs, too
    }
    return engine::ToUtf8(key);
}
