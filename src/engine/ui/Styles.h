#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Math.h"

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace engine {

struct Font;

// How a text looks, in canvas units. Named in content/styles.xml: <Label style="title"/>.
struct TextStyle {
    const Font* font = nullptr; // null: the default font
    float size = 24;
    Color color{0.2f, 0.2f, 0.3f, 1};
    float outline = 0; // width, all around the letters
    Color outlineColor;
    Vec2 shadow{0}; // how far it falls; 0: none
    Color shadowColor;
    float lineSpacing = 1;
};

// How a shape looks, in canvas units. Named in content/styles.xml: <Shape style="card"/>.
struct ShapeStyle {
    Color fill;
    Color fillBottom{0, 0, 0, 0}; // unless transparent, the fill is a gradient down to it
    float radius = 0;
    Vec4 corners{1};  // fractions of the radius: upper left, upper right, lower right, lower left
    float border = 0; // width, inside the edge
    Color borderColor;
    float shadow = 0; // how far it reaches
    Vec2 shadowOffset{0, -3};
    Color shadowColor{0, 0, 0, 0.25f};
};

// The styles of one file. Each mistake in it is logged once, and the default is used instead.
class StyleSheet {
public:
    static StyleSheet& Get(); // content/styles.xml

    explicit StyleSheet(const std::filesystem::path& file);

    const TextStyle& Text(std::string_view name) { return Find(_texts, name, "text"); }
    const ShapeStyle& Shape(std::string_view name) { return Find(_shapes, name, "shape"); }

private:
    template<class Style>
    using Named = std::map<std::string, Style, std::less<>>;
    template<class Style>
    const Style& Find(Named<Style>& styles, std::string_view name, const char* kind) const;

    bool _isBroken = false;
    Named<TextStyle> _texts;
    Named<ShapeStyle> _shapes;
};

// Lets files name styles and fonts. A style sets the whole look, and fields that are listed after
// it change parts of it.
bool ReadField(std::string_view name, TextStyle& style);
bool ReadField(std::string_view name, ShapeStyle& style);
bool ReadField(std::string_view name, const Font*& font);

} // namespace engine
