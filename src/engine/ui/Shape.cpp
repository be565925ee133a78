/*
 * Two visuals that hand their own values to the painter: Shape draws a ShapeStyle in its
 * rectangle, Blocker one colour over the screen.
 */
#include "engine/ui/Shape.h"

#include "engine/core/Fields.h"
#include "engine/ui/Painter.h"

namespace engine {

ENGINE_COMPONENT(Shape);
ENGINE_COMPONENT(Blocker);

void Shape::Fields(FieldList& f) {
    Visual::Fields(f);
    f("style", _style)("fill", _style.fill)("fillBottom", _style.fillBottom);
    f("radius", _style.radius)("corners", _style.corners);
    f("border", _style.border)("borderColor", _style.borderColor);
    f("shadow", _style.shadow)("shadowOffset", _style.shadowOffset);
    f("shadowColor", _style.shadowColor);
}

void Shape::SetStyle(const ShapeStyle& style) {
    _style = style;
    Changed();
}

void Shape::SetStyle(std::string_view name) {
    // Replaces the whole style, including a colour set before. A name that the style sheet lacks
    // gives a plain style.
    ReadField(name, _style);
    Changed();
}

void Shape::SetColor(Color color) {
    Change(_style.fill, color);
    Change(_style.fillBottom, Color{0, 0, 0, 0});
}

void Shape::Draw(Painter& painter, const Rect& rect) const {
    painter.Shape(rect, _style);
}

void Blocker::Fields(FieldList& f) {
    Visual::Fields(f);
    f("color", _color);
}

void Blocker::Draw(Painter& painter, const Rect&) const {
    // A clear blocker draws nothing but still covers the screen for touches.
    if (_color.a > 0) painter.Screen(_color);
}

} // namespace engine
