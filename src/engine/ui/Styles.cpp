#include "engine/ui/Styles.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/ui/Fonts.h"

#include <pugixml.hpp>

#include <map>
#include <set>
#include <string>

namespace engine {

namespace {

const pugi::xml_node File() {
    static const pugi::xml_document document = [] {
        pugi::xml_document read;
        const auto file = ContentPath("styles.xml");
        const auto result = read.load_file(file.c_str());
        if (!result) LogError(file.string() + ": " + result.description() + "; no styles");
        return read;
    }();
    return document.child("styles");
}

Palette ReadPalette() {
    Palette palette;
    for (pugi::xml_node each : File().child("palette").children("color")) {
        Color color;
        const std::string_view value = each.attribute("value").value();
        if (!value.starts_with('#') || !ReadField(value, color)) {
            LogError("styles.xml: color " + std::string(each.attribute("name").value()) +
                     " is no #rrggbb");
        }
        palette.emplace_back(each.attribute("name").value(), color);
    }
    return palette;
}
[[maybe_unused]] const bool paletteKnown = SetPaletteSource(ReadPalette);

// Sets the members of a style from the attributes of its element.
class StyleReader {
public:
    explicit StyleReader(pugi::xml_node node) : _node(node) {}

    template<class T>
    StyleReader& operator()(const char* name, T& field) {
        _known.insert(name);
        const auto attribute = _node.attribute(name);
        if (attribute && !ReadField(std::string_view(attribute.value()), field)) {
            Complain(std::string("cannot take ") + name + "=\"" + attribute.value() + "\"");
        }
        return *this;
    }
    void Finish() {
        for (pugi::xml_attribute attribute : _node.attributes()) {
            if (!_known.contains(attribute.name())) {
                Complain(std::string("has no \"") + attribute.name() + "\"");
            }
        }
    }

private:
    void Complain(const std::string& what) const {
        LogError("styles.xml: " + std::string(_node.attribute("name").value()) + " " + what);
    }

    pugi::xml_node _node;
    std::set<std::string_view> _known{"name"};
};

void Read(StyleReader& read, TextStyle& style) {
    read("font", style.font)("size", style.size)("color", style.color)("outline", style.outline)(
        "outlineColor", style.outlineColor)("shadow", style.shadow)(
        "shadowColor", style.shadowColor)("lineSpacing", style.lineSpacing);
}

void Read(StyleReader& read, ShapeStyle& style) {
    read("fill", style.fill)("fillBottom", style.fillBottom)("radius", style.radius)(
        "corners", style.corners)("border", style.border)("borderColor", style.borderColor)(
        "shadow", style.shadow)("shadowOffset", style.shadowOffset)("shadowColor",
                                                                    style.shadowColor);
}

template<class Style>
bool Find(std::string_view name, Style& style, const char* element) {
    static auto styles = [element] {
        std::map<std::string, Style, std::less<>> read;
        for (pugi::xml_node each : File().children(element)) {
            StyleReader reader(each);
            Read(reader, read[each.attribute("name").value()]);
            reader.Finish();
        }
        return read;
    }();
    auto found = styles.find(name);
    if (found == styles.end()) {
        LogError("no " + std::string(element) + " style is called \"" + std::string(name) + "\"");
        found = styles.emplace(name, Style()).first; // known from now on: one line is enough
    }
    style = found->second;
    return true;
}

} // namespace

bool ReadField(std::string_view name, TextStyle& style) {
    return Find(name, style, "text");
}

bool ReadField(std::string_view name, ShapeStyle& style) {
    return Find(name, style, "shape");
}

bool ReadField(std::string_view name, const Font*& font) {
    font = &Fonts::Get().Find(name);
    return true;
}

} // namespace engine
