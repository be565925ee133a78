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
        int link = -1;              // in `links`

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
// A tag ends at its closing tag or with the text. What is no tag is shown as it stands.
StyledText ParseMarkup(std::string_view text, const Font& font);

// The text as it stands, whatever is in it.
StyledText PlainText(std::string_view text, const Font& font);

// Leaves at most so much of it.
void Cut(StyledText& text, std::size_t length);

// For text that a player typed, inside a text with markup: it shows as it was typed.
std::string EscapeMarkup(std::string_view text);

} // namespace engine
