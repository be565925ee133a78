#pragma once

#include <string>
#include <string_view>
#include <vector>

// Judges what players type before others read it: in the client, which tells the player, and in the
// world, since a client can be changed. Words of its black list are also found when disguised with
// dots, digits that look like letters, repeated letters or blanks; its white list holds harmless
// words that contain one of them.
class WordFilter {
public:
    // The lists are those of the configuration (the value "wordFilter"); one that is missing there
    // comes from the game's own file. They hold lower-case words without accents.
    explicit WordFilter(const std::string& configuration = {});

    enum class PHRASE_RESULT_STATUS { PASS, DENY };
    struct PhraseResultData {
        PHRASE_RESULT_STATUS status;
        std::string finalPhrase; // with "..." in place of what was found
    };
    PhraseResultData FilterPhrase(std::string_view phrase) const;

private:
    using Word = std::u16string;

    bool IsBlack(const Word& word) const;
    bool IsBlackTogether(std::vector<Word> words) const;

    std::vector<Word> _whiteList, _blackList;
};
