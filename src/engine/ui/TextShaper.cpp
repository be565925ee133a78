/*
 * Turns styled UTF-16 text into placed glyphs in two stages. ShapeText() splits each paragraph
 * into pieces that share a font face, text part, direction and script, lets HarfBuzz shape them,
 * and marks with ICU where lines may begin. BreakLines() copies those glyphs into lines, cuts the
 * text and adds an ellipsis if the rules ask for it, and only then reorders each line for display.
 * Until that last step glyphs must stay in reading order, because marking, breaking and cutting
 * all walk them that way. The HarfBuzz buffer and the ICU objects are static and reused from call
 * to call.
 */
#include "engine/ui/TextShaper.h"

#include "engine/ui/Fonts.h"

#include <hb.h>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr char32_t Ellipsis = 0x2026;

bool IsLineEnd(char32_t c) {
    return c == '\n' || c == '\r' || c == 0x2028 || c == 0x2029;
}

// Joiners, variation selectors, skin tones, key caps and tags belong to the character before them.
bool ContinuesEmoji(char32_t c) {
    return c == 0x200d || c == 0xfe0f || c == 0xfe0e || c == 0x20e3 ||
           (c >= 0x1f3fb && c <= 0x1f3ff) || (c >= 0xe0020 && c <= 0xe007f);
}

// Serves for one Run(), which moves the result out. It keeps references to the text, its parts and
// the main font, so these must outlive it.
class Shaper {
public:
    Shaper(const StyledText& text, const Font& main)
        : _text(text.text), _parts(text.parts), _main(main) {}

    ShapedText Run() {
        if (const FontFace* face = Fonts::Get().FaceOf(_main)) {
            _result.ascent = face->ascent();
            _result.descent = face->descent();
            _result.capHeight = face->capHeight();
        }
        // Level 0 reads from left to right; FindLevels() overwrites it only in paragraphs that
        // need it.
        _levels.assign(_text.size(), 0);
        std::size_t begin = 0;
        // Runs at least once and leaves only at the end of the text, so an empty text has one
        // paragraph, and "a\n" has a second, empty one.
        while (true) {
            std::size_t end = begin;
            while (end < _text.size() && !IsLineEnd(_text[end])) {
                ++end;
            }
            ShapeParagraph(begin, end);
            if (end == _text.size()) break;
            // "\r\n" is a single break: in "a\r\nb" the second paragraph begins at 3, not at 2.
            const bool two = _text[end] == '\r' && end + 1 < _text.size() && _text[end + 1] == '\n';
            begin = end + (two ? 2 : 1);
        }
        MarkLineBreaks();
        return std::move(_result);
    }

private:
    // A stretch of text that is shaped in one go.
    struct Piece {
        std::size_t begin = 0, end = 0;
        const FontFace* face = nullptr;
        std::size_t part = 0;
        std::uint8_t level = 0;
        hb_script_t script = HB_SCRIPT_COMMON;

        // Spaces, digits and punctuation have the common script and join either neighbour. In "a
        // б" the space goes with the "a", and the Cyrillic letter begins a new piece.
        bool Joins(const Piece& next) const {
            return face == next.face && part == next.part && level == next.level &&
                   (script == next.script || next.script == HB_SCRIPT_COMMON ||
                    script == HB_SCRIPT_COMMON);
        }
    };

    // Finds the directions in which the parts of a paragraph are read.
    void FindLevels(std::size_t begin, std::size_t end) {
        const std::u16string_view text(_text.data() + begin, end - begin);
        const auto leftToRightOnly = [](char16_t c) { return c < 0x590; };
        // Spares plain Latin, Greek and Cyrillic text the work. An empty paragraph returns here
        // too, as all_of() holds for an empty range.
        if (std::ranges::all_of(text, leftToRightOnly)) return;
        static UBiDi* bidi = ubidi_open();
        UErrorCode error = U_ZERO_ERROR;
        // The first character with a strong direction decides that of the paragraph; without one
        // it is left to right.
        ubidi_setPara(bidi, text.data(), static_cast<std::int32_t>(text.size()), UBIDI_DEFAULT_LTR,
                      nullptr, &error);
        const UBiDiLevel* levels = ubidi_getLevels(bidi, &error);
        // If ICU fails, the levels stay 0 and the paragraph is laid out from left to right.
        if (U_SUCCESS(error)) std::copy_n(levels, text.size(), _levels.begin() + begin);
    }

    void ShapeParagraph(std::size_t begin, std::size_t end) {
        FindLevels(begin, end);
        ShapedText::Paragraph paragraph;
        paragraph.begin = static_cast<std::uint32_t>(begin);
        paragraph.end = static_cast<std::uint32_t>(end);
        paragraph.firstGlyph = static_cast<std::uint32_t>(_result.glyphs.size());
        // Starts out empty and without a face: Shape() skips it, and PieceAt() takes the missing
        // face to mean that nothing came before.
        Piece piece;
        for (std::size_t at = begin; at < end;) {
            const Piece next = PieceAt(at, end, piece);
            if (piece.end > piece.begin && piece.Joins(next)) {
                piece.end = next.end;
                // A piece that began with common characters takes the first real script it meets,
                // so "(a" is shaped as Latin.
                if (piece.script == HB_SCRIPT_COMMON) piece.script = next.script;
            } else {
                Shape(piece);
                piece = next;
            }
            at = next.end;
        }
        // The loop shapes a piece only when the next one does not join it, so the last is still
        // waiting.
        Shape(piece);
        paragraph.endGlyph = static_cast<std::uint32_t>(_result.glyphs.size());
        _result.paragraphs.push_back(paragraph);
    }

    // Makes a piece of one code point, which may be two UTF-16 units; ShapeParagraph() merges such
    // pieces while they join.
    Piece PieceAt(std::size_t at, std::size_t end, const Piece& before) {
        Piece piece{at, at, nullptr, PartAt(at), _levels[at], HB_SCRIPT_COMMON};
        const char32_t c = Read(piece.end, end);
        std::size_t after = piece.end;
        const char32_t next = after < end ? Read(after, end) : 0;

        // A mark or joiner keeps the face of the character before it, since HarfBuzz can combine
        // them only within one piece. A combining mark does so only if that face has it.
        if (before.face && before.part == piece.part &&
            (ContinuesEmoji(c) || (u_getCombiningClass(c) != 0 && before.face->Has(c)))) {
            piece.face = before.face;
        } else {
            // `before.face` is tested first: it is null at the start of a paragraph, where `at -
            // 1` could lie before the text.
            const bool afterJoiner =
                before.face && before.face->isColored() && _text[at - 1] == 0x200d;
            // U+FE0F after a character asks for its colored form and U+FE0E for its plain one.
            // What follows a joiner in a colored face stays colored, so that joined emoji keep one
            // font.
            const bool emoji = next == 0xfe0f || afterJoiner ||
                               (next != 0xfe0e && u_hasBinaryProperty(c, UCHAR_EMOJI_PRESENTATION));
            const Font& font = _parts.empty() ? _main : *_parts[piece.part].font;
            piece.face = Fonts::Get().FaceFor(font, c, emoji);
        }
        const hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), c);
        // Marks inherit their script; leaving them common lets them join the piece of their
        // letter.
        if (script != HB_SCRIPT_INHERITED && script != HB_SCRIPT_UNKNOWN) piece.script = script;
        return piece;
    }

    char32_t Read(std::size_t& at, std::size_t end) const {
        UChar32 c = 0;
        // Moves `at` on by one unit, or by two for a surrogate pair that lies wholly before `end`.
        U16_NEXT(_text.data(), at, end, c);
        return static_cast<char32_t>(c);
    }

    // `at` must rise from call to call.
    std::size_t PartAt(std::size_t at) {
        // Parts are passed for good, which keeps the search linear over the whole text. The last
        // part also covers anything behind its end.
        while (_part + 1 < _parts.size() && _parts[_part].end <= at) {
            ++_part;
        }
        return _part;
    }

    void Shape(const Piece& piece) {
        // Characters for which no face was found leave no glyphs.
        if (piece.begin == piece.end || !piece.face) return;
        static hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_reset(buffer);
        // HarfBuzz gets the whole text with a range in it: it sees the letters around the piece,
        // which matters for joined scripts such as Arabic, and its clusters are positions in the
        // whole text.
        hb_buffer_add_utf16(buffer, reinterpret_cast<const std::uint16_t*>(_text.data()),
                            static_cast<int>(_text.size()), static_cast<unsigned>(piece.begin),
                            static_cast<int>(piece.end - piece.begin));
        const bool backwards = piece.level & 1;
        hb_buffer_set_direction(buffer, backwards ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, piece.script);
        // Direction and script are already set, so this fills in just the language.
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(piece.face->shaper(), buffer, nullptr, 0);

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        // Turns font units into em: with 1000 units to the em, an advance of 550 becomes 0.55.
        const float em = 1.0f / hb_face_get_upem(hb_font_get_face(piece.face->shaper()));
        const Font& font = _parts.empty() ? _main : *_parts[piece.part].font;
        for (unsigned i = 0; i < count; ++i) {
            // HarfBuzz returns right-to-left glyphs as they are seen, from left to right; reading
            // them from the end restores reading order.
            const unsigned from = backwards ? count - 1 - i : i;
            ShapedText::Glyph glyph;
            glyph.face = piece.face;
            glyph.id = infos[from].codepoint;
            glyph.at = infos[from].cluster;
            glyph.advance = places[from].x_advance * em;
            glyph.offset = Vec2(places[from].x_offset, places[from].y_offset) * em;
            glyph.weight = font.weight;
            glyph.part = static_cast<std::uint16_t>(piece.part);
            glyph.level = piece.level;
            glyph.isSpace = u_isUWhiteSpace(_text[glyph.at]);
            // Glyphs with the same text position form one cluster, such as a letter and its marks,
            // and lines are never broken inside it.
            glyph.beginsCluster = _result.glyphs.empty() || _result.glyphs.back().at != glyph.at;
            _result.glyphs.push_back(glyph);
        }
    }

    void MarkLineBreaks() {
        if (_result.glyphs.empty()) return;
        UErrorCode error = U_ZERO_ERROR;
        static UBreakIterator* lines = ubrk_open(UBRK_LINE, "", nullptr, 0, &error);
        ubrk_setText(lines, _text.data(), static_cast<std::int32_t>(_text.size()), &error);
        if (U_FAILURE(error)) return;
        auto glyph = _result.glyphs.begin();
        // Break positions and glyph positions both rise, so one pass over each is enough. In "ab
        // cd" the break at 3 marks the "c". A break inside a cluster, as in a ligature, matches no
        // glyph and is dropped.
        for (std::int32_t at = ubrk_next(lines); at != UBRK_DONE; at = ubrk_next(lines)) {
            while (glyph != _result.glyphs.end() && glyph->at < static_cast<std::uint32_t>(at)) {
                ++glyph;
            }
            if (glyph == _result.glyphs.end()) return;
            if (glyph->at == static_cast<std::uint32_t>(at)) glyph->mayBeginLine = true;
        }
    }

    const std::u16string& _text;
    const std::vector<StyledText::Part>& _parts;
    const Font& _main;
    std::vector<std::uint8_t> _levels;
    std::size_t _part = 0;
    ShapedText _result;
};

class Breaker {
public:
    Breaker(const ShapedText& text, const LineRules& rules) : _text(text), _rules(rules) {}

    TextLines Run() {
        for (const auto& paragraph : _text.paragraphs) {
            // Another paragraph is still to come here, so being full means that text is lost:
            // "a\nb" with one line allowed is cut.
            if (IsFull()) {
                _result.wasCut = true;
                break;
            }
            Break(paragraph);
        }
        // Must come before Place(), while the last glyph is still the last one read.
        if (_result.wasCut && _rules.ellipsis) EndInEllipsis();
        for (auto& line : _result.lines) {
            Place(line);
            _result.width = std::max(_result.width, line.width);
        }
        return std::move(_result);
    }

private:
    bool IsFull() const {
        return _rules.maxLines > 0 && static_cast<int>(_result.lines.size()) >= _rules.maxLines;
    }

    // Fills lines greedily. `chance` is the latest glyph at which a new line may begin; while it
    // equals `first`, the line holds no such place.
    void Break(const ShapedText::Paragraph& paragraph) {
        const auto& glyphs = _text.glyphs;
        // The slack keeps rounding from wrapping a text that fits exactly: a width of 10 allows
        // 10.0011.
        const float limit = _rules.width * 1.0001f + 0.0001f;
        const bool limited = _rules.width > 0 && _rules.wrap;
        std::uint32_t first = paragraph.firstGlyph, chance = first;
        float x = 0;
        for (std::uint32_t i = first; i < paragraph.endGlyph; ++i) {
            if (i > first && glyphs[i].mayBeginLine) chance = i;
            x += glyphs[i].advance;
            // Spaces may run past the limit without a break, and the first glyph is taken however
            // wide it is, so every line makes progress.
            if (!limited || x <= limit || glyphs[i].isSpace || i == first) continue;
            std::uint32_t next = chance;
            if (next == first) {
                next = i;
                // A word longer than the line is broken before the cluster that overflows. If that
                // cluster is also the line's first, it stays whole and sticks out.
                while (next > first && !glyphs[next].beginsCluster) {
                    --next;
                }
                if (next == first) continue;
                _result.brokeWord = true;
            }
            AddLine(first, next, glyphs[first].at, glyphs[next].at);
            if (IsFull()) {
                _result.wasCut = true;
                return;
            }
            first = chance = next;
            x = 0;
            // The loop's increment leads back to `next`, whose width is counted afresh. With
            // advances of 0.5 and a width of 2.6, "ab cde" overflows at "e"; the line ends before
            // "c", and reading resumes there.
            i = next - 1;
        }
        // An empty paragraph has no glyph to ask, yet still gets a line.
        const std::uint32_t begin = first < paragraph.endGlyph ? glyphs[first].at : paragraph.begin;
        AddLine(first, paragraph.endGlyph, begin, paragraph.end);
        // Without wrapping, this is where a line that is too wide is noticed.
        const bool tooWide = _rules.width > 0 && _result.lines.back().width > limit;
        if (tooWide && _rules.ellipsis) _result.wasCut = true;
    }

    void AddLine(std::uint32_t first, std::uint32_t end, std::uint32_t textBegin,
                 std::uint32_t textEnd) {
        TextLines::Line line{textBegin, textEnd, Count(), Count(), 0};
        float x = 0;
        for (std::uint32_t i = first; i < end; ++i) {
            _result.glyphs.push_back({_text.glyphs[i], 0});
            x += _text.glyphs[i].advance;
            // Spaces count only once something follows them: with advances of 0.5, "ab " is 1
            // wide, not 1.5.
            if (!_text.glyphs[i].isSpace) line.width = x;
        }
        line.endGlyph = Count();
        _result.lines.push_back(line);
    }

    std::uint32_t Count() const { return static_cast<std::uint32_t>(_result.glyphs.size()); }

    // Puts the glyphs into the order in which they are seen, and side by side.
    void Place(TextLines::Line& line) {
        const auto begin = _result.glyphs.begin() + line.firstGlyph;
        const auto end = _result.glyphs.begin() + line.endGlyph;
        // Spaces at the end hang over the edge: they take no room.
        for (auto last = end; last != begin && (last - 1)->isSpace; --last) {
            (last - 1)->level = 0;
        }
        std::uint8_t highest = 0;
        for (auto each = begin; each != end; ++each) {
            highest = std::max(highest, each->level);
        }
        // Reverses runs from the deepest level up. With levels 0 1 1 2 2 1, "aBC12D" becomes
        // "aBC21D" and then "aD12CB": the number reads forwards again inside the reversed text.
        for (std::uint8_t level = highest; level > 0; --level) {
            for (auto from = begin; from != end;) {
                from = std::find_if(from, end, [=](const auto& g) { return g.level >= level; });
                const auto to =
                    std::find_if(from, end, [=](const auto& g) { return g.level < level; });
                std::reverse(from, to);
                from = to;
            }
        }
        float x = 0;
        for (auto each = begin; each != end; ++each) {
            each->x = x;
            x += each->advance;
        }
    }

    // Takes letters off the last line until "…" fits after them.
    void EndInEllipsis() {
        TextLines::Line& line = _result.lines.back();
        // An empty line has no glyph whose look the sign could take.
        if (line.firstGlyph == line.endGlyph) return;
        // The copy keeps the part, weight and level of the last glyph, so the sign looks like its
        // neighbour and Place() moves it along with it.
        TextLines::Glyph sign = _result.glyphs.back();
        if (sign.face->isColored() || !sign.face->Has(Ellipsis)) {
            sign.face = Fonts::Get().FaceFor(Fonts::Get().Default(), Ellipsis, false);
        }
        sign.id = sign.face->GlyphOf(Ellipsis);
        sign.advance = sign.face->AdvanceOf(sign.id);
        sign.offset = Vec2(0);
        sign.isSpace = false;
        // Spaces before the sign go too. With a width of 5, a line of 4.8, letters of 0.5 and a
        // sign of 1, two letters are taken off. The sign is added even if nothing else is left.
        while (Count() > line.firstGlyph &&
               (_result.glyphs.back().isSpace || line.width + sign.advance > _rules.width)) {
            TakeOffLast(line);
        }
        _result.glyphs.push_back(sign);
        line.endGlyph = Count();
        line.width += sign.advance;
    }

    void TakeOffLast(TextLines::Line& line) {
        // Goes on until the glyph that begins the cluster is gone, so that no letter loses only
        // its marks.
        for (bool more = true; more && Count() > line.firstGlyph;) {
            more = !_result.glyphs.back().beginsCluster;
            _result.glyphs.pop_back();
        }
        // Measured anew instead of subtracted, because the glyph that is now last may be a space,
        // which does not count.
        line.width = 0;
        float x = 0;
        for (std::uint32_t i = line.firstGlyph; i < Count(); ++i) {
            x += _result.glyphs[i].advance;
            if (!_result.glyphs[i].isSpace) line.width = x;
        }
    }

    const ShapedText& _text;
    const LineRules& _rules;
    TextLines _result;
};

} // namespace

ShapedText ShapeText(const StyledText& text, const Font& main) {
    return Shaper(text, main).Run();
}

TextLines BreakLines(const ShapedText& text, const LineRules& rules) {
    return Breaker(text, rules).Run();
}

} // namespace engine
