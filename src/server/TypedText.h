#pragma once

#include <string>
#include <string_view>

// Makes what players type fit for others to read. Their clients may have been changed, so no text
// is taken as it comes.
struct TypedText {
    static constexpr std::size_t Longest = 200; // characters

    // One line of visible characters, without marks that change their order.
    static std::string OneLine(std::string_view text, std::size_t most = Longest);

    // The same, with "..." in place of words that nobody wants to read.
    static std::string Decent(std::string_view text, std::size_t most = Longest);

    // The name's letters and digits, in lower case. Names with the same key are the same name.
    static std::string KeyOf(std::string_view name);

    // A key that is the same for names that look alike, in whatever alphabet they are written.
    static std::string LookOf(std::string_view name);
};
