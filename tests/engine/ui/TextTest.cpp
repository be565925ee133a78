/*
 * Follows text from markup to placed glyphs: ParseMarkup gives styled text, ShapeText turns it
 * into glyphs and BreakLines sets them in lines. The helpers run these steps with the shared
 * default font, so expectations can be written on plain strings. The last test leaves that shared
 * list alone and builds its own Fonts from files in the temporary folder.
 */
#include "engine/core/ContentPath.h"
#include "engine/core/Unicode.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Markup.h"
#include "engine/ui/TextShaper.h"

#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

using namespace engine;

namespace {

ShapedText Shape(std::string_view markup) {
    const Font& font = Fonts::Get().Default();
    return ShapeText(ParseMarkup(markup, font), font);
}

// The text of each line.
std::vector<std::string> Lines(std::string_view markup, LineRules rules) {
    const Font& font = Fonts::Get().Default();
    const StyledText text = ParseMarkup(markup, font);
    std::vector<std::string> lines;
    for (const auto& line : BreakLines(ShapeText(text, font), rules).lines) {
        // A line's begin and end count UTF-16 units of the parsed text, so the piece is cut out
        // before it becomes UTF-8.
        lines.push_back(
            ToUtf8(std::u16string_view(text.text).substr(line.begin, line.end - line.begin)));
    }
    return lines;
}

} // namespace

TEST(Text, MarkupStylesItsPartsAndTypedTextIsNeverRead) {
    const Font& font = Fonts::Get().Default();
    const StyledText text = ParseMarkup("a<b>b<color=#ff0000>c</b>d &lt;e> <x>", font);
    EXPECT_EQ(ToUtf8(text.text), "abcd <e> <x>");
    // The parts are "a", "b", "c" and "d <e> <x>". The </b> also ends the colour opened within it,
    // and the unknown tag <x> stays as text without starting a part.
    ASSERT_EQ(text.parts.size(), 4u);
    EXPECT_EQ(text.parts[1].font, font.bold);
    EXPECT_EQ(text.parts[2].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(text.parts[3].color, std::nullopt) << "what was opened inside ends with it";

    const std::string typed = "<b>&lt;</b> <color=red> & 1<2";
    // Typed text must come back unchanged on both ways in: escaped and then parsed, or taken as
    // plain text. The sample holds an entity of its own, which would shrink to "<" if the
    // ampersand were not escaped too.
    EXPECT_EQ(ToUtf8(ParseMarkup(EscapeMarkup(typed), font).text), typed);
    EXPECT_EQ(ToUtf8(PlainText(typed, font).text), typed);
}

TEST(Text, LinesBreakBetweenWordsAndInsideOnlyWhenAWordIsTooLong) {
    using testing::ElementsAre;
    // The space at a break belongs to the line before it, hence "one two " with its space.
    EXPECT_THAT(Lines("one two three", {.width = 4.5f}), ElementsAre("one two ", "three"));
    EXPECT_THAT(Lines("one<br><br>two", {}), ElementsAre("one", "", "two"));
    EXPECT_THAT(Lines("one two three", {.width = 4.5f, .wrap = false}),
                ElementsAre("one two three"));
    const auto pieces = Lines("Donaudampfschifffahrt", {.width = 5});
    // Only more than one piece is asked for, as the exact number hangs on the widths of the font's
    // letters.
    EXPECT_GT(pieces.size(), 1u);
}

// Each character that a reader sees has one glyph, which is never the sign for a missing one.
TEST(Text, EmojiAndForeignScriptsAreWhole) {
    // The counts are glyphs, not code points. The first row is a thumb with a skin tone, a family,
    // a flag, a heart and a keycap, each joined from several code points into one glyph; the Hindi
    // word has six code points and five glyphs.
    for (const auto& [text, glyphs] : std::initializer_list<std::pair<const char*, std::size_t>>{
             {"👍🏽👨‍👩‍👧‍👦🇩🇪❤️1️⃣", 5},
             {"你好", 2},
             {"مرحبا", 5},
             {"नमस्ते", 5},
             {"Ünïcøde", 7}}) {
        const ShapedText shaped = Shape(text);
        EXPECT_EQ(shaped.glyphs.size(), glyphs) << text;
        for (const auto& glyph : shaped.glyphs) {
            // Glyph 0 is the sign that a font draws for a character it lacks.
            EXPECT_NE(glyph.id, 0u) << text;
        }
    }
}

TEST(Text, RightToLeftTextIsPlacedFromTheRight) {
    const TextLines lines = BreakLines(Shape("אב ab"), {});
    ASSERT_EQ(lines.lines.size(), 1u);
    // Reading starts on the right; the Latin word on the left keeps its order.
    std::vector<std::uint32_t> seen;
    for (const auto& glyph : lines.glyphs) {
        seen.push_back(glyph.at);
    }
    // The letters have the places 0 and 1, the space 2 and "ab" 3 and 4. Glyphs are listed from
    // left to right as drawn, so "ab" comes first in its own order, then the space, then the
    // Hebrew letters backwards.
    EXPECT_THAT(seen, testing::ElementsAre(3, 4, 2, 1, 0));
}

TEST(Text, WhatDoesNotFitEndsInAnEllipsis) {
    const TextLines lines =
        BreakLines(Shape("one two three four"), {.width = 4.5f, .maxLines = 1, .ellipsis = true});
    EXPECT_TRUE(lines.wasCut);
    ASSERT_EQ(lines.lines.size(), 1u);
    EXPECT_LE(lines.width, 4.5f);
    // A glyph number means something only within its own face, so the ellipsis is looked up in the
    // face of that last glyph. The width checked above includes it.
    EXPECT_EQ(lines.glyphs.back().id, lines.glyphs.back().face->GlyphOf(U'…'));
}

TEST(Text, BrokenBytesAreShown) {
    // The byte ff never occurs in UTF-8 and c3 wants a second byte that is not there; each gives
    // one replacement character.
    EXPECT_EQ(ToUtf8(ToUtf16("a\xff\xc3")), "a\ufffd\ufffd");
    EXPECT_EQ(CountCharacters(ToUtf16("a👍🏽é")), 3u);
    // The length is given because a string made from the bare literal would end at its leading
    // zero byte. The six bytes hold control characters, an emoji cut in half and a tag that never
    // closes; shaping them only has to return.
    Shape(std::string("\0\x01\xf0\x9f<b", 6));
}

TEST(Fonts, WhatIsBrokenGivesOneLineAndAnotherFont) {
    const auto folder = std::filesystem::path(testing::TempDir());
    // Each of these streams is a temporary, closed at the end of its statement, so the files are
    // complete before Fonts reads them.
    std::ofstream(folder / "broken.ttf") << "no font";
    std::ofstream(folder / "fonts.xml")
        << R"(<fonts><folder path="."/><folder path=")" + ContentPath("fonts").string() + R"("/>)"
        << R"(
        <font name="broken" file="broken.ttf"/> <font name="gone" file="gone.ttf"/>
        <fallback file="dejavu/DejaVuSans.ttf"/></fonts>)";
    LogCapture log;
    Fonts fonts(folder / "fonts.xml");
    for (int again = 0; again < 2; ++again) {
        for (const char* name : {"broken", "gone", "unknown"}) {
            const FontFace* face = fonts.FaceFor(fonts.Find(name), U'a', false);
            ASSERT_TRUE(face) << name;
            EXPECT_TRUE(face->Has(U'a'));
        }
    }
    // Six lookups leave three lines: a name is reported the first time and not again. The lines
    // are counted before the next Fonts is made, so its missing list has no part in the number.
    EXPECT_EQ(log.lines.size(), 3u);

    Fonts none(folder / "no list.xml");
    // Without a list there is no fallback either, so a caller of FaceFor must be ready for null.
    EXPECT_EQ(none.FaceFor(none.Default(), U'a', false), nullptr);
}
