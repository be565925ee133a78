#pragma once

#include "engine/core/Math.h"
#include "engine/ui/Markup.h"

#include <cstdint>
#include <vector>

namespace engine {

class FontFace;

// A text turned into glyphs, in reading order. Lengths are in em: it serves every size and width.
struct ShapedText {
    struct Glyph {
        const FontFace* face = nullptr;
        std::uint32_t id = 0;
        std::uint32_t at = 0; // its position in the text
        float advance = 0;
        Vec2 offset{0};
        float weight = 0; // drawn thicker by this much
        std::uint16_t part = 0;
        std::uint8_t level = 0; // odd: read from right to left
        bool isSpace = false;
        bool beginsCluster = false; // false: it belongs to the glyph before it
        bool mayBeginLine = false;
    };
    // Ends at a line break, or at the end of the text.
    struct Paragraph {
        std::uint32_t begin = 0, end = 0; // positions in the text, without the line break
        std::uint32_t firstGlyph = 0, endGlyph = 0;
    };

    std::vector<Glyph> glyphs;
    std::vector<Paragraph> paragraphs; // at least one
    float ascent = 0.8f, descent = 0.2f, capHeight = 0.7f;
};

// Shapes a text; the font `main` decides the height of its lines. Mixed scripts, directions and
// emoji are split into runs, each with the first font that has its characters.
ShapedText ShapeText(const StyledText& text, const Font& main);

// How a text is broken into lines. Lengths are in em.
struct LineRules {
    float width = 0; // 0: as wide as the text
    bool wrap = true;
    int maxLines = 0;      // 0: any number
    bool ellipsis = false; // a text that is too wide or too long ends in "…"
};

struct TextLines {
    // A glyph with its position on its line, from the left.
    struct Glyph : ShapedText::Glyph {
        float x = 0;
    };
    struct Line {
        std::uint32_t begin = 0, end = 0; // positions in the text
        std::uint32_t firstGlyph = 0, endGlyph = 0;
        float width = 0; // without the spaces at its end
    };

    std::vector<Glyph> glyphs; // line by line, from left to right
    std::vector<Line> lines;   // at least one
    float width = 0;
    bool brokeWord = false; // a word was longer than a line
    bool wasCut = false;    // a part of the text is missing
};

TextLines BreakLines(const ShapedText& text, const LineRules& rules);

} // namespace engine
