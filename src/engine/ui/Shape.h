#pragma once

#include "engine/ui/Styles.h"
#include "engine/ui/Visual.h"

namespace engine {

// A rounded rectangle with fill, border and soft shadow, sharp at every size: what cards, buttons
// and panels are made of. A style gives the look; fields beside it change parts of it.
class Shape : public Visual {
public:
    Shape() : Visual(true) {}
    void Fields(FieldList& f) override;

    const ShapeStyle& style() const { return _style; }
    void SetStyle(const ShapeStyle& style);
    void SetStyle(std::string_view name);

    // The colour of the fill. Setting it removes the fill's gradient.
    Color color() const override { return _style.fill; }
    void SetColor(Color color) override;

    void Draw(Painter& painter, const Rect& rect) const override;

private:
    ShapeStyle _style;
};

// Covers the whole screen, whatever its rectangle, and takes every touch that reaches it. With a
// colour it dims what lies behind it.
class Blocker : public Visual {
public:
    Blocker() : Visual(true) {}
    void Fields(FieldList& f) override;

    Color color() const override { return _color; }
    void SetColor(Color color) override { Change(_color, color); }

    bool coversScreen() const override { return true; }
    void Draw(Painter& painter, const Rect& rect) const override;

private:
    Color _color{0, 0, 0, 0};
};

} // namespace engine
