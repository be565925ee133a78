#include "server/TypedText.h"

#include "Scripts/Qelm_Framework/WordFilter.h"
#include "engine/core/Unicode.h"

#include <unicode/uchar.h>
#include <unicode/unorm2.h>
#include <unicode/uscript.h>
#include <unicode/uspoof.h>
#include <unicode/utf16.h>

#include <algorithm>

namespace {

constexpr char32_t Colored = 0xfe0f; // turns the preceding character into a coloured emoji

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

std::u16string Text(std::u32string_view characters) {
    std::u16string text;
    for (const char32_t character : characters) {
        Append(text, character);
    }
    return text;
}

bool IsPartOfEmoji(char32_t character) {
    return character == Colored ||
           u_hasBinaryProperty(UChar32(character), UCHAR_EXTENDED_PICTOGRAPHIC) ||
           u_hasBinaryProperty(UChar32(character), UCHAR_EMOJI_MODIFIER);
}

// Whether an invisible character is of use here: it joins emoji, or shapes Indian letters.
bool JoinsNeighbours(char32_t before, char32_t character) {
    constexpr char32_t NonJoiner = 0x200c, Joiner = 0x200d;
    constexpr int Virama = 9;
    if (character == Colored) return IsPartOfEmoji(before) && before != Colored;
    return (character == Joiner && IsPartOfEmoji(before)) ||
           ((character == Joiner || character == NonJoiner) &&
            u_getCombiningClass(UChar32(before)) == Virama);
}

std::u16string Normalize(std::u16string_view text, const UNormalizer2* (*form)(UErrorCode*)) {
    UErrorCode error = U_ZERO_ERROR;
    std::u16string normal(text.size() * 18 + 1, u'\0'); // one character can become 18
    const int size = unorm2_normalize(form(&error), text.data(), int(text.size()), normal.data(),
                                      int(normal.size()), &error);
    normal.resize(U_SUCCESS(error) ? std::size_t(size) : 0);
    return normal;
}

// The text in lower case, with all variants of a letter (wide, curly, composed) made equal.
std::u16string Fold(std::u16string_view text) {
    return Normalize(text, unorm2_getNFKCCasefoldInstance);
}

// --- Letters that look alike ---

// The text's characters, decomposed: accents follow their letters as characters of their own.
std::u32string Letters(std::string_view text) {
    return Characters(Normalize(engine::ToUtf16(text), unorm2_getNFKDInstance));
}

// The Latin letter that a letter of another alphabet looks like; else the letter itself.
char32_t LatinFor(char32_t letter) {
    static UErrorCode opened = U_ZERO_ERROR;
    static const USpoofChecker* const checker = uspoof_open(&opened);
    UErrorCode error = opened;
    const UScriptCode alphabet = uscript_getScript(UChar32(letter), &error);
    // Hebrew letters stay as they are: two of them would both become an l, though nobody who reads
    // Hebrew confuses them.
    if (alphabet == USCRIPT_LATIN || alphabet == USCRIPT_HEBREW ||
        !u_isUAlphabetic(UChar32(letter)))
        return letter;
    const std::u16string typed = Text({&letter, 1});
    char16_t like[32];
    const int size = uspoof_getSkeleton(checker, 0, typed.data(), int(typed.size()), like,
                                        int(std::size(like)), &error);
    if (U_FAILURE(error) || size != 1 || !u_isalpha(like[0])) return letter;
    return like[0] == 'l' && u_isupper(UChar32(letter)) ? 'I' : like[0];
}

// A word that mixes Latin with another alphabet is read as Latin. In it, a letter that doesn't look
// Latin itself is replaced by the Latin letter that its capital looks like.
std::u32string ReadMixedWords(std::u32string text) {
    const auto isLatin = [](char32_t letter) { return letter < 0x80 && u_isalpha(letter); };
    for (auto word = text.begin(); word != text.end();) {
        const auto end = std::find(word, text.end(), U' ');
        if (std::any_of(word, end, isLatin)) {
            std::transform(word, end, word, [&](char32_t letter) {
                const char32_t like = LatinFor(letter);
                const char32_t capital = LatinFor(char32_t(u_toupper(UChar32(letter))));
                return isLatin(like) || !isLatin(capital) ? like : capital;
            });
        }
        word = std::find_if(end, text.end(), [](char32_t letter) { return letter != U' '; });
    }
    return text;
}

// A capital I and a small l look the same. Both become an I where a word begins and among capitals,
// and an l elsewhere, as people would read them.
std::u32string ReadStrokes(std::u32string text) {
    const std::u32string typed = text;
    for (std::size_t i = 0; i < typed.size(); ++i) {
        if (typed[i] != 'I' && typed[i] != 'l') continue;
        const std::size_t begin = typed.rfind(U' ', i) + 1;
        const std::u32string word = typed.substr(begin, typed.find(U' ', i) - begin);
        const bool isSmall = std::ranges::any_of(
            word, [](char32_t letter) { return letter != 'l' && u_islower(UChar32(letter)); });
        text[i] = isSmall && i > begin ? 'l' : 'I';
    }
    return text;
}

} // namespace

std::string TypedText::OneLine(std::string_view text, std::size_t most) {
    constexpr int MostAccents = 2; // more of them would cover the line above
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
    const std::u16string likeOthers = Fold(Text(ReadMixedWords(Letters(typed))));
    const auto read = filter.FilterPhrase(engine::ToUtf8(likeOthers));
    const bool isDisguised = read.status == WordFilter::PHRASE_RESULT_STATUS::DENY;
    return OneLine(isDisguised ? read.finalPhrase : typed, most);
}

std::string TypedText::KeyOf(std::string_view name) {
    std::u16string key;
    for (const char32_t character : Characters(Fold(engine::ToUtf16(name)))) {
        const auto code = UChar32(character);
        // u_isUAlphabetic accepts vowel signs, too; u_isalpha wouldn't.
        if (u_isUAlphabetic(code) || u_isdigit(code)) Append(key, character);
    }
    return engine::ToUtf8(key);
}

std::string TypedText::LookOf(std::string_view name) {
    std::u32string look = Letters(name);
    std::ranges::transform(look, look.begin(), LatinFor);
    return KeyOf(engine::ToUtf8(Text(ReadStrokes(std::move(look)))));
}
