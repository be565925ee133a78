/*
 * Reads styles.xml into a palette of colours and into named text and shape styles, and looks them
 * up for the fields of components. StyleSheet::Get loads the sheet at its first call; ReadAll
 * walks the elements, and a StyleReader fills one style from each. Mistakes in the file are logged
 * and never thrown, and a style that cannot be found is a plain default.
 */
#include "engine/ui/Styles.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/ui/Fonts.h"

#include <pugixml.hpp>

#include <set>
#include <string>

namespace engine {

namespace {

// The palette is read once, before the styles, which use its names.
Palette ReadPalette() {
    Palette palette;
    pugi::xml_document document;
    document.load_file(ContentPath("styles.xml").c_str()); // StyleSheet reports errors
    for (pugi::xml_node each : document.child("styles").child("palette").children("color")) {
        Color color;
        const std::string_view value = each.attribute("value").value();
        // Demands the # first, so a palette colour cannot be given by a name. A missing value is
        // empty and fails here too.
        if (!value.starts_with('#') || !ReadField(value, color)) {
            LogError("styles.xml: color " + std::string(each.attribute("name").value()) +
                     " is no #rrggbb");
        }
        // A colour that was refused is added as well, so its name still exists.
        palette.emplace_back(each.attribute("name").value(), color);
    }
    return palette;
}
// Exists for its initializer, which registers the function while the program's statics are set up.
[[maybe_unused]] const bool paletteKnown = SetPaletteSource(ReadPalette);

// Sets the members of a style from the attributes of its element.
class StyleReader {
public:
    explicit StyleReader(pugi::xml_node node) : _node(node) {}

    template<class T>
    StyleReader& operator()(const char* name, T& field) {
        // Noted even if the element lacks the attribute, in which case the field keeps its value.
        // The set holds views, so `name` must outlive the reader; the callers pass literals.
        _known.insert(name);
        const auto attribute = _node.attribute(name);
        if (attribute && !ReadField(std::string_view(attribute.value()), field)) {
            Complain(std::string("cannot take ") + name + "=\"" + attribute.value() + "\"");
        }
        return *this;
    }
    // Call it after all fields have been read: an attribute not asked for by then counts as a
    // mistake.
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
    // Known from the start, because ReadAll takes the name and no style has a field for it.
    std::set<std::string_view> _known{"name"};
};

// These names are the attributes that a text element may have. A new member of the style needs an
// entry here, or Finish complains about its attribute.
void Read(StyleReader& read, TextStyle& style) {
    read("font", style.font)("size", style.size)("color", style.color);
    read("outline", style.outline)("outlineColor", style.outlineColor);
    read("shadow", style.shadow)("shadowColor", style.shadowColor);
    read("lineSpacing", style.lineSpacing);
}

void Read(StyleReader& read, ShapeStyle& style) {
    read("fill", style.fill)("fillBottom", style.fillBottom);
    read("radius", style.radius)("corners", style.corners);
    read("border", style.border)("borderColor", style.borderColor);
    read("shadow", style.shadow)("shadowOffset", style.shadowOffset);
    read("shadowColor", style.shadowColor);
}

template<class Style>
void ReadAll(pugi::xml_node root, const char* element,
             std::map<std::string, Style, std::less<>>& styles) {
    for (pugi::xml_node each : root.children(element)) {
        StyleReader reader(each);
        // A second element of the same name is laid over the first: if one sets `size` and the
        // other `color`, the style has both.
        Read(reader, styles[each.attribute("name").value()]);
        reader.Finish();
    }
}

} // namespace

StyleSheet& StyleSheet::Get() {
    static StyleSheet sheet(ContentPath("styles.xml"));
    return sheet;
}

StyleSheet::StyleSheet(const std::filesystem::path& file) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    const pugi::xml_node root = document.child("styles");
    // A file that parses but has no <styles> counts as broken too. ReadAll then finds no children
    // and both maps stay empty.
    _isBroken = !result || !root;
    if (_isBroken) {
        const std::string why = result ? "holds no <styles>" : result.description();
        LogError(file.string() + ": " + why + "; everything looks plain");
    }
    ReadAll(root, "text", _texts);
    ReadAll(root, "shape", _shapes);
}

template<class Style>
const Style& StyleSheet::Find(Named<Style>& styles, std::string_view name, const char* kind) const {
    const auto found = styles.find(name);
    if (found != styles.end()) return found->second;
    // With a broken file each name would be missing; the constructor has reported that already.
    if (!_isBroken) {
        LogError("no " + std::string(kind) + " style is called \"" + std::string(name) + "\"");
    }
    // Remembers the name, so that it is logged only once.
    return styles.emplace(name, Style()).first->second;
}

bool ReadField(std::string_view name, TextStyle& style) {
    // A copy, so fields that change parts of it leave the sheet alone.
    style = StyleSheet::Get().Text(name);
    return true;
}

bool ReadField(std::string_view name, ShapeStyle& style) {
    style = StyleSheet::Get().Shape(name);
    return true;
}

bool ReadField(std::string_view name, const Font*& font) {
    // Only the address is kept; the font belongs to Fonts.
    font = &Fonts::Get().Find(name);
    return true;
}

} // namespace engine
