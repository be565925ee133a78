#pragma once

#include "engine/core/Math.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Font;

// A text with the looks of its parts. Positions count UTF-16 units.
struct StyledText {
    struct Part {
        std::size_t end = 0; // it begins where the part before ends
        const Font* font = nullptr;
        std::optional<Color> color; // none: the label's
        int link = -1;              // index in `links`; -1: none

        bool operator==(const Part&) const = default;
    };

    std::u16string text;
    std::vector<Part> parts;
    std::vector<std::string> links;
};

// Reads the markup of labels:
//
//     <b>bold</b>   <color=#ff8800>   <color=coral>   <font="NunitoSans-Regular SDF">
//     <link="terms">tap me</link>   <br>   &lt; &gt; &amp;
//
// A tag ends at its closing tag or with the text. Anything else is shown as it is.
StyledText ParseMarkup(std::string_view text, const Font& font);

// Takes the text as it is: nothing in it is markup.
StyledText PlainText(std::string_view text, const Font& font);

// Cuts off what is beyond `length`, and puts "…" in its place.
void Cut(StyledText& text, std::size_t length);

// Escapes text that a player typed, so that it shows as typed inside a text with markup.
std::string EscapeMarkup(std::string_view text);

} // namespace engine
