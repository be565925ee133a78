#pragma once

#include <string>
#include <string_view>
#include <vector>

// Judges what the player types before others read it. Words of its black list are also found behind
// dots, digits that look like letters, repeated letters and blanks; its white list holds harmless
// words that contain one of them.
//
// The lists are the configuration value "wordFilter"; one that is missing there comes from the
// game's own file. They hold lower-case words without accents.
class WordFilter {
public:
    WordFilter();

    enum class PHRASE_RESULT_STATUS { PASS, DENY };
    struct PhraseResultData {
        PHRASE_RESULT_STATUS status;
        std::string finalPhrase; // with "..." in place of what was found
    };
    PhraseResultData FilterPhrase(std::string_view phrase) const;

private:
    using Word = std::u16string;

    bool IsBlack(const Word& word) const;
    bool IsBlackTogether(const std::vector<Word>& words) const;

    std::vector<Word> _whiteList, _blackList;
};
