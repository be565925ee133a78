/*
 * Finds forbidden words in a phrase and replaces them with dots. FilterPhrase cuts the text at
 * blanks and brings each word into a plain form, which is compared with the two lists. A white
 * word must match as a whole and wins over the black list, whose words count anywhere inside a
 * word. What passes is collected in a run, which IsBlackTogether checks for words that were split
 * by blanks.
 */
#include "Scripts/Qelm_Framework/WordFilter.h"

#include "Scripts/Qelm_Framework/TextResource.h"
#include "engine/core/Log.h"
#include "engine/core/Unicode.h"

#include <nlohmann/json.hpp>
#include <unicode/uchar.h>

#include <algorithm>
#include <optional>

using engine::ToUtf16;
using engine::ToUtf8;
using nlohmann::json;

namespace {

// The words of all properties of the node: {"whiteList": {"es": ["sexto"], "en": []}}.
std::optional<std::vector<std::u16string>> ReadList(const std::string& config, const char* node) {
    // Without exceptions: text that isn't JSON, such as an empty configuration, yields a value
    // that is no object, and so no list.
    const json file = json::parse(config, nullptr, false);
    if (!file.is_object() || !file.contains(node) || !file[node].is_object()) return {};
    std::vector<std::u16string> words;
    for (const json& list : file[node]) {
        if (!list.is_array()) return {};
        for (const json& word : list) {
            // One wrong entry rejects the whole list, so that ListOf falls back instead of using
            // half of it.
            if (!word.is_string()) return {};
            const auto& text = word.get_ref<const std::string&>();
            if (!text.empty()) words.push_back(ToUtf16(text)); // empty ones would match everything
        }
    }
    return words;
}

std::vector<std::u16string> ListOf(const std::string& configuration, const char* node) {
    auto words = ReadList(configuration, node);
    // Each list falls back by itself. One that is present but empty counts as found and stays
    // empty.
    if (!words) words = ReadList(TextResource("RemoteConfig/WordFilter"), node);
    if (!words)
        engine::LogError("WordFilter.json: no list \"" + std::string(node) +
                         "\": it hides nothing");
    return words.value_or(std::vector<std::u16string>());
}

// The word as people read it, without its disguise: f.u.c.k, p0rn.
std::u16string Plain(std::u16string_view word) {
    constexpr std::u16string_view Ignored = u"#$%&/()?_;:.,<>+-*ªº=[]{}¿!ç'~";
    constexpr std::u16string_view Lookalikes = u"áéíóúàèìòùâ@05143";
    constexpr std::u16string_view Letters = u"aeiouaeiouaaosiae";
    static_assert(Lookalikes.size() == Letters.size());

    std::u16string plain;
    for (const char16_t typed : word) {
        // Lower case comes first, so that É becomes é and is found among the lookalikes: "S3XT0"
        // ends as "sexto".
        const auto letter = static_cast<char16_t>(u_tolower(typed));
        if (Ignored.find(letter) != Ignored.npos) continue;
        const std::size_t at = Lookalikes.find(letter);
        plain += at == Lookalikes.npos ? letter : Letters[at];
    }
    return plain;
}

// Turns "seexxto" into "sexto". It would also spoil a listed word with a double letter, which is
// why FilterPhrase tries the plain form as well.
std::u16string WithoutRepeats(std::u16string word) {
    word.erase(std::ranges::unique(word).begin(), word.end());
    return word;
}

} // namespace

WordFilter::WordFilter(const std::string& configuration)
    : _whiteList(ListOf(configuration, "whiteList")),
      _blackList(ListOf(configuration, "blackList")) {}

bool WordFilter::IsBlack(const Word& word) const {
    return std::ranges::any_of(_blackList,
                               [&](const Word& black) { return word.find(black) != word.npos; });
}

// Whether whole words in a row spell a word of the black list: "s e x", but not "yes, exactly". Two
// words may do so by chance, unless one is hardly a word: "fu ck" and "fuc k", but not "put a".
bool WordFilter::IsBlackTogether(std::vector<Word> words) const {
    // A lone "-" leaves an empty word. If it stayed, "put - a" would count as three words and lose
    // the benefit of chance that two words have.
    std::erase(words, Word());
    for (std::size_t first = 0; first < words.size(); ++first) {
        Word joined = words[first];
        for (std::size_t next = first + 1; next < words.size(); ++next) {
            joined += words[next];
            const bool mayBeChance = next == first + 1 && words[first].size() > 2 &&
                                     words[next].find_first_of(u"aeiou") != Word::npos;
            // The joined text must equal a listed word; finding one inside it would already
            // condemn "yes, exactly".
            if (!mayBeChance && std::ranges::count(_blackList, joined) > 0) return true;
        }
    }
    return false;
}

WordFilter::PhraseResultData WordFilter::FilterPhrase(std::string_view phrase) const {
    const std::u16string text = ToUtf16(phrase);
    PhraseResultData result{PHRASE_RESULT_STATUS::PASS, {}};
    const auto show = [&](std::u16string_view words, bool isBlack) {
        result.finalPhrase += (isBlack ? "..." : ToUtf8(words)) + ' ';
        if (isBlack) result.status = PHRASE_RESULT_STATUS::DENY;
    };

    // Neighbouring words that are harmless by themselves are also judged together.
    std::vector<Word> run;
    // The run's range in the original text, so that a harmless run is shown exactly as typed,
    // double blanks included. A black one becomes a single "...", however many words it has.
    std::size_t runBegin = 0, runEnd = 0;
    const auto endRun = [&] {
        if (!run.empty()) show(text.substr(runBegin, runEnd - runBegin), IsBlackTogether(run));
        run.clear();
    };

    // `<=` gives even an empty phrase one empty word, so there is a blank to remove at the end; it
    // also keeps a trailing blank.
    for (std::size_t begin = 0; begin <= text.size();) {
        const std::size_t end = std::min(text.find(u' ', begin), text.size());
        const std::u16string_view typed = std::u16string_view(text).substr(begin, end - begin);
        const Word plain = Plain(typed);
        Word collapsed = WithoutRepeats(plain);
        const bool isWhite = std::ranges::count(_whiteList, plain) > 0;
        const bool isBlack = !isWhite && (IsBlack(plain) || IsBlack(collapsed));
        if (isWhite || isBlack) {
            // Shows the waiting words before this one, which keeps the order and prevents joining
            // words across it.
            endRun();
            show(typed, isBlack);
        } else {
            if (run.empty()) runBegin = begin;
            runEnd = end;
            run.push_back(std::move(collapsed));
        }
        begin = end + 1;
    }
    endRun();
    result.finalPhrase.pop_back(); // the last blank
    return result;
}
