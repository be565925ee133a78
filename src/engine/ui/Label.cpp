/*
 * Turns a text into glyphs, breaks them into lines that suit a rectangle, and draws them or finds
 * the link under a point. Two results are kept between calls: Shaped holds the glyphs for the
 * current text and font, FitInto the lines and size for one room. Const methods fill both when
 * needed. A new text makes the first stale, and shaping again discards the second; a new style
 * discards the lines directly. Lengths in shaped text are in em, and are multiplied by the size in
 * use.
 */
#include "engine/ui/Label.h"

#include "engine/core/Fields.h"
#include "engine/core/Unicode.h"
#include "engine/ui/FontFace.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Painter.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(Label);
ENGINE_COMPONENT(TextLinks);

// More than any screen shows; a longer text from another player must not hold up the game.
static constexpr std::size_t LongestText = 20000;

void Label::Fields(FieldList& f) {
    Visual::Fields(f);
    f("text", _text)("plain", _plain)("style", _style)("font", _style.font)("size", _style.size);
    f("color", _style.color)("lineSpacing", _style.lineSpacing);
    f("outline", _style.outline)("outlineColor", _style.outlineColor);
    f("shadow", _style.shadow)("shadowColor", _style.shadowColor);
    f("align", _align)("wrap", _wrap)("shrink", _shrink)("minSize", _minSize);
}

// --- Text and style ---

void Label::SetText(std::string_view text) {
    // The same characters still count as a change if they were plain before, as markup in them now
    // takes effect.
    if (!_plain && _text == text) return;
    _text = text;
    _plain = false;
    TextChanged();
}

void Label::SetPlainText(std::string_view text) {
    if (_plain && _text == text) return;
    _text = text;
    _plain = true;
    TextChanged();
}

void Label::TextChanged() {
    _isShaped = false;
    Changed();
}

void Label::SetStyle(const TextStyle& style) {
    _style = style;
    // No rectangle has a negative size, so the next FitInto breaks the lines again. The glyphs can
    // stay: Shaped itself notices another font.
    _fitted.room = Vec2(-1);
    Changed();
}

void Label::SetStyle(std::string_view name) {
    // Starts from the defaults, so nothing of the former style carries over.
    TextStyle style;
    ReadField(name, style);
    SetStyle(style);
}

StyledText Label::Styled(const Font& font) const {
    return _plain ? PlainText(_text, font) : ParseMarkup(_text, font);
}

std::string Label::shownText() const {
    // Called for its side effect: it brings _styled up to date, the text without its markup.
    Shaped();
    return ToUtf8(_styled.text);
}

const Font& Label::FontOf() const {
    return _style.font ? *_style.font : Fonts::Get().Default();
}

const ShapedText& Label::Shaped() const {
    const Font& font = FontOf();
    // The font is compared by address, so a change of style or of the default font is noticed here
    // without any notice from outside.
    if (_isShaped && _shapedFont == &font) return _shaped;
    _styled = Styled(font);
    Cut(_styled, LongestText);
    _shaped = ShapeText(_styled, font);
    _shapedFont = &font;
    _isShaped = true;
    _fitted.room = Vec2(-1);
    return _shaped;
}

// --- Lines ---

float Label::HeightOf(std::size_t lines, float size) const {
    // The first line counts in full, each further one by lineSpacing. At size 20, with 1.2 em per
    // line and a spacing of 1.5, three lines take 24 * (1 + 2 * 1.5) = 96. Needs _shaped to be
    // filled.
    const float line = _shaped.ascent + _shaped.descent;
    return size * line * (1 + (static_cast<float>(lines) - 1) * _style.lineSpacing);
}

bool Label::Fits(const TextLines& lines, float size, Vec2 room) const {
    // A broken word counts as a misfit, so Shrink tries smaller letters before it accepts one.
    // Half a pixel of excess is let pass.
    return !lines.brokeWord && lines.width * size <= room.x + 0.5f &&
           HeightOf(lines.lines.size(), size) <= room.y + 0.5f;
}

TextLines Label::Break(float size, Vec2 room, bool cut) const {
    // The rules want em: 200 pixels at size 20 are 10 em. The room's height matters only when
    // cutting.
    LineRules rules{.width = room.x / size, .wrap = _wrap, .ellipsis = cut};
    if (cut) {
        const float step = size * (_shaped.ascent + _shaped.descent) * _style.lineSpacing;
        rules.maxLines = 1 + std::max(0, int((room.y - HeightOf(1, size)) / step + 0.01f));
    }
    return BreakLines(_shaped, rules);
}

const Label::Fitted& Label::FitInto(Vec2 room) const {
    // Must come before the comparison, as new shaping resets the room.
    Shaped();
    if (_fitted.room == room) return _fitted;
    _fitted.room = room;
    // At least 1, because Break and LinkAt divide by the size.
    _fitted.size = std::max(_style.size, 1.0f);
    _fitted.lines = Break(_fitted.size, room, false);
    if (_shrink && room.x > 0 && room.y > 0) Shrink(room);
    // Comes after Shrink, so that lines are evened out at their final size.
    if (ShareOf(_align).x == 0.5f) Balance();
    return _fitted;
}

void Label::Shrink(Vec2 room) const {
    // Without a minSize the limit is half the style's size: 20 goes to 19.2, 18.4 and so on down
    // to 10. If the text still does not fit there, it is cut with an ellipsis. A size that starts
    // below the limit is not raised.
    const float smallest = std::max(1.0f, _minSize > 0 ? _minSize : _style.size / 2);
    while (!Fits(_fitted.lines, _fitted.size, room)) {
        if (_fitted.size <= smallest) {
            _fitted.lines = Break(_fitted.size, room, true);
            break;
        }
        _fitted.size = std::max(smallest, _fitted.size * 0.96f);
        _fitted.lines = Break(_fitted.size, room, false);
    }
}

// Makes centred lines about equally long, without adding any: a last word alone looks lost.
void Label::Balance() const {
    constexpr std::size_t Most = 8; // with more lines it is no message, but a text to read
    const std::size_t count = _fitted.lines.lines.size();
    if (count < 2 || count > Most || _fitted.lines.brokeWord || _fitted.lines.wasCut) return;
    float tooNarrow = 0, width = _fitted.lines.width * _fitted.size;
    // Halves the interval between a width that is too narrow and one that works. From 300 it tries
    // 150; if that needs another line, 225 is next, until the two are within 2 pixels. Only lines
    // that keep the count and break no word are taken over.
    while (width - tooNarrow > 2) {
        const float tried = (tooNarrow + width) / 2;
        TextLines lines = Break(_fitted.size, {tried, 0}, false);
        const bool fits = lines.lines.size() == count && !lines.brokeWord;
        (fits ? width : tooNarrow) = tried;
        if (fits) _fitted.lines = std::move(lines);
    }
}

Vec2 Label::PreferredSize(float width) const {
    // Measures at the style's full size, without shrinking, and leaves the fitted lines as they
    // are.
    Shaped();
    const float size = std::max(_style.size, 1.0f);
    const TextLines lines = Break(size, {width, 0}, false);
    // Rounded up, so that the text still fits when its rectangle has exactly this size.
    return {std::ceil(lines.width * size), std::ceil(HeightOf(lines.lines.size(), size))};
}

Vec2 Label::StartOf(const Fitted& fitted, std::size_t line, const Rect& rect) const {
    const Vec2 share = ShareOf(_align);
    const float width = fitted.lines.lines[line].width * fitted.size;
    // The height left over, not an edge; negative when the text is higher than the rectangle. With
    // 100 for a text of 96, a share of 0.5 puts the top 2 pixels below the upper edge.
    const float left = rect.Size().y - HeightOf(fitted.lines.lines.size(), fitted.size);
    const float step = HeightOf(2, fitted.size) - HeightOf(1, fitted.size);
    const float top = rect.max.y - left * share.y;
    // The point is on the line's base line, with y up, so later lines have smaller values.
    return {rect.min.x + (rect.Size().x - width) * share.x,
            top - _shaped.ascent * fitted.size - step * static_cast<float>(line)};
}

// --- Drawing ---

void Label::Draw(Painter& painter, const Rect& rect) const {
    if (Shaped().glyphs.empty()) return;
    const Fitted& fitted = FitInto(rect.Size());
    // All shadows, all outlines, then the letters: no outline may lie over another letter.
    const float outline = _style.outline * fitted.size / std::max(_style.size, 1.0f);
    // The shadow gets the outline's weight too, to match the outlined letter.
    if (_style.shadow != Vec2(0)) {
        DrawGlyphs(painter, rect, fitted, _style.shadow, &_style.shadowColor, outline);
    }
    // The width has shrunk along with the text: 2 at a style size of 20 becomes 1 at 10.
    if (outline > 0) {
        DrawGlyphs(painter, rect, fitted, Vec2(0), &_style.outlineColor, outline);
    }
    // Without a colour, each glyph takes that of its own part, or else the style's.
    DrawGlyphs(painter, rect, fitted, Vec2(0), nullptr, 0);
    if (!_styled.links.empty()) DrawLinkLines(painter, rect, fitted);
}

void Label::DrawGlyphs(Painter& painter, const Rect& rect, const Fitted& fitted, Vec2 offset,
                       const Color* color, float weight) const {
    for (std::size_t i = 0; i < fitted.lines.lines.size(); ++i) {
        const auto& line = fitted.lines.lines[i];
        const Vec2 start = StartOf(fitted, i, rect) + offset;
        for (std::uint32_t g = line.firstGlyph; g < line.endGlyph; ++g) {
            const auto& glyph = fitted.lines.glyphs[g];
            // Coloured glyphs are left out of the shadow and outline passes, which pass a colour,
            // and appear only in the last one.
            if (glyph.isSpace || (color && glyph.face->isColored())) continue;
            const Vec2 at = start + (Vec2(glyph.x, 0) + glyph.offset) * fitted.size;
            const Color own = _styled.parts[glyph.part].color.value_or(_style.color);
            painter.Glyph(*glyph.face, glyph.id, at, fitted.size, color ? *color : own,
                          weight + glyph.weight * fitted.size);
        }
    }
}

void Label::DrawLinkLines(Painter& painter, const Rect& rect, const Fitted& fitted) const {
    const float size = fitted.size;
    for (std::size_t i = 0; i < fitted.lines.lines.size(); ++i) {
        const auto& line = fitted.lines.lines[i];
        const Vec2 start = StartOf(fitted, i, rect);
        // Has no step of its own: the inner loop takes at least the first glyph, which matches
        // itself, so the loop moves on even when a part has no link.
        for (std::uint32_t g = line.firstGlyph; g < line.endGlyph;) {
            const auto& first = fitted.lines.glyphs[g];
            float end = first.x;
            for (; g < line.endGlyph && fitted.lines.glyphs[g].part == first.part; ++g) {
                end = fitted.lines.glyphs[g].x + fitted.lines.glyphs[g].advance;
            }
            const StyledText::Part& part = _styled.parts[first.part];
            if (part.link < 0) continue;
            ShapeStyle under;
            under.fill = part.color.value_or(_style.color);
            // The bar lies from 0.15 to 0.09 em below the base line: at size 20, from 3 to 1.8
            // pixels.
            painter.Shape({start + Vec2(first.x, -0.15f) * size, start + Vec2(end, -0.09f) * size},
                          under);
        }
    }
}

// --- Links ---

std::string Label::LinkAt(Vec2 pixel) const {
    const auto* place = GetComponent<RectTransform>();
    if (!place || Shaped().glyphs.empty() || _styled.links.empty()) return {};
    const Vec2 size = place->Size();
    // Measured from the pivot: a size of 200 by 100 with the pivot in the middle gives -100, -50
    // to 100, 50.
    const Rect rect{-place->pivot() * size, (Vec2(1) - place->pivot()) * size};
    const Vec2 point = place->FromScreen(pixel);
    const Fitted& fitted = FitInto(size);
    for (std::size_t i = 0; i < fitted.lines.lines.size(); ++i) {
        const auto& line = fitted.lines.lines[i];
        // From here in em relative to the line's start, as the glyphs' positions are.
        const Vec2 at = (point - StartOf(fitted, i, rect)) / fitted.size;
        if (at.y < -_shaped.descent || at.y > _shaped.ascent) continue;
        for (std::uint32_t g = line.firstGlyph; g < line.endGlyph; ++g) {
            const auto& glyph = fitted.lines.glyphs[g];
            const int link = _styled.parts[glyph.part].link;
            // The right edge belongs to the next glyph, so a point on the border between two is
            // not claimed by both.
            if (link >= 0 && at.x >= glyph.x && at.x < glyph.x + glyph.advance) {
                return _styled.links[link];
            }
        }
    }
    return {};
}

bool TextLinks::TakesPress(const Pointer& pointer) {
    const Label* label = GetComponent<Label>();
    // A press beside the links is refused, so the search for a listener goes on to the parents.
    return label && !label->LinkAt(pointer.position).empty();
}

void TextLinks::OnClick(const Pointer& pointer) {
    const Label* label = GetComponent<Label>();
    // Looked up again, as the finger may have moved since the press: the link where it was lifted
    // counts. The string is a copy, so handlers may change the label.
    const std::string link = label ? label->LinkAt(pointer.position) : "";
    if (!link.empty()) Clicked.Invoke(link);
}

} // namespace engine
