#pragma once

#include "engine/core/Math.h"

#include <string_view>

namespace engine {

struct Font;

// How a text looks, in canvas units. Named in content/styles.xml: <Label style="title"/>.
struct TextStyle {
    const Font* font = nullptr; // null: the usual one
    float size = 24;
    Color color;
    float outline = 0; // width, all around the letters
    Color outlineColor;
    Vec2 shadow{0}; // how far it falls; 0: none
    Color shadowColor;
    float lineSpacing = 1;
};

// How a shape looks, in canvas units. Named in content/styles.xml: <Shape style="card"/>.
struct ShapeStyle {
    Color fill;
    Color fillBottom{0, 0, 0, 0}; // with any opacity: the fill runs to this colour, downwards
    float radius = 0;
    Vec4 corners{1};  // shares of the radius: upper left, upper right, lower right, lower left
    float border = 0; // width, inside the edge
    Color borderColor;
    float shadow = 0; // how far it reaches
    Vec2 shadowOffset{0, -3};
    Color shadowColor{0, 0, 0, 0.25f};
};

// Styles, fonts and colours are fields of their own kind: a style sets all of a look, the fields
// listed after it change parts of it. An unknown name gives one line in the log and the usual look.
bool ReadField(std::string_view name, TextStyle& style);
bool ReadField(std::string_view name, ShapeStyle& style);
bool ReadField(std::string_view name, const Font*& font);

} // namespace engine
