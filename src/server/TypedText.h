#pragma once

#include <string>
#include <string_view>

// What players type, fit for others to read. Their clients may have been changed: nothing is taken
// as it comes.
struct TypedText {
    static constexpr std::size_t Longest = 200; // characters

    // One line of signs that can be seen, in the order in which they stand.
    static std::string OneLine(std::string_view text, std::size_t most = Longest);

    // Such a line, with "..." for words that nobody wants to read.
    static std::string Decent(std::string_view text, std::size_t most = Longest);

    // Letters and digits: names that differ only otherwise are one.
    static std::string KeyOf(std::string_view name);

    // The same for names that look alike, whatever alphabet they are written in.
    static std::string LookOf(std::string_view name);
};
