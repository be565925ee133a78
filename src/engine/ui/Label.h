#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/Align.h"
#include "engine/ui/Markup.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Styles.h"
#include "engine/ui/TextShaper.h"
#include "engine/ui/Visual.h"

#include <string>
#include <string_view>

namespace engine {

// A text. It wraps at its rectangle's width and may reach beyond its height, unless `shrink` is
// set: then it gets smaller until it fits, and what still does not fit ends in "…". Centred lines
// are about equally long. The usual style is "body".
//
//     <Label style="title" text="Welcome, &lt;b>friend&lt;/b>" align="center"/>
class Label : public Visual {
public:
    Label() : Visual(false) { ReadField("body", _style); }
    void Fields(FieldList& f) override;

    // Text with markup (see ParseMarkup). What a player typed goes through EscapeMarkup first, or
    // into SetPlainText.
    void SetText(std::string_view text);
    void SetPlainText(std::string_view text);
    const std::string& text() const { return _text; } // as it was set
    std::string shownText() const;                    // as it is read, without markup

    const TextStyle& style() const { return _style; }
    void SetStyle(const TextStyle& style);
    void SetStyle(std::string_view name);

    Color color() const override { return _style.color; }
    void SetColor(Color color) override { Change(_style.color, color); }

    Align align() const { return _align; }
    void SetWrap(bool wrap) { Change(_wrap, wrap); }

    // The link under a pixel of the screen; empty: none.
    std::string LinkAt(Vec2 pixel) const;

    void Draw(Painter& painter, const Rect& rect) const override;
    Vec2 PreferredSize(float width) const override;

protected:
    // The text, laid out in a rectangle of a certain size.
    struct Fitted {
        Vec2 room{-1};
        float size = 0;
        TextLines lines;
    };

    virtual StyledText Styled(const Font& font) const;
    void TextChanged();
    const ShapedText& Shaped() const;
    const Fitted& FitInto(Vec2 room) const;
    // Where the base line of a line begins.
    Vec2 StartOf(const Fitted& fitted, std::size_t line, const Rect& rect) const;

private:
    const Font& FontOf() const;
    TextLines Break(float size, Vec2 room, bool cut) const;
    bool Fits(const TextLines& lines, float size, Vec2 room) const;
    void Shrink(Vec2 room) const;
    void Balance() const;
    float HeightOf(std::size_t lines, float size) const;
    void DrawGlyphs(Painter& painter, const Rect& rect, const Fitted& fitted, Vec2 offset,
                    const Color* color, float weight) const;
    void DrawLinkLines(Painter& painter, const Rect& rect, const Fitted& fitted) const;

    std::string _text;
    bool _plain = false;
    TextStyle _style;
    Align _align = Align::left;
    bool _wrap = true;
    bool _shrink = false;
    float _minSize = 0; // the smallest size for `shrink`; 0: half the size

    mutable bool _isShaped = false;
    mutable const Font* _shapedFont = nullptr;
    mutable StyledText _styled;
    mutable ShapedText _shaped;
    mutable Fitted _fitted;
};

// Makes the links of its object's label answer to taps.
class TextLinks : public Component, public PointerEvents {
public:
    Event<const std::string&> Clicked; // with the value of <link="...">

    bool TakesPress(const Pointer& pointer) override;
    void OnClick(const Pointer& pointer) override;
};

} // namespace engine
