/*
 * Reads the list of fonts and finds a face that can draw a given character. Read() fills the
 * folders, fonts and fallbacks; FaceFor() then goes through the candidates by way of Open(), which
 * loads a file when it is first needed. Fonts refer to each other by address, so entries of _fonts
 * must stay in place as it grows.
 */
#include "engine/ui/Fonts.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"

#include <pugixml.hpp>

namespace engine {

namespace fs = std::filesystem;

Fonts& Fonts::Get() {
    static Fonts fonts(ContentPath("fonts.xml"));
    return fonts;
}

Fonts::Fonts(const fs::path& list) {
    Read(list);
    // Reached when the list can't be read or names no font; _default must still point to an entry.
    if (!_default) _default = &_fonts.try_emplace("").first->second;
}

void Fonts::Read(const fs::path& list) {
    pugi::xml_document document;
    const auto result = document.load_file(list.c_str());
    if (!result) return LogError(list.string() + ": " + result.description() + "; no fonts");

    const pugi::xml_node root = document.child("fonts");
    for (pugi::xml_node folder : root.children("folder")) {
        _folders.push_back(list.parent_path() / folder.attribute("path").value());
    }
    for (pugi::xml_node each : root.children("font")) {
        const std::string name = each.attribute("name").value();
        // A repeated name overwrites the earlier entry.
        Font& font = _fonts[name];
        font = {name, each.attribute("file").value(), nullptr, each.attribute("weight").as_float()};
        if (!_default) _default = &font;
    }
    // A second pass, since a bold font may be listed after the one that names it, and Find() would
    // enter a copy of the default for a name not yet known.
    for (pugi::xml_node each : root.children("font")) {
        if (const auto bold = each.attribute("bold")) {
            _fonts[each.attribute("name").value()].bold = &Find(bold.value());
        }
    }
    for (pugi::xml_node each : root.children("fallback")) {
        const std::string file = each.attribute("file").value();
        // Without a bold file, the regular one serves for both.
        _fallbacks.emplace_back(file, each.attribute("bold").as_string(file.c_str()));
    }
    _emoji = root.child("emoji").attribute("file").value();
}

const Font& Fonts::Find(std::string_view name) {
    const auto found = _fonts.find(name);
    if (found != _fonts.end()) return found->second;
    LogError("no font is called \"" + std::string(name) + "\"");
    // Remembers the name, so that it is reported only once.
    return _fonts.emplace(name, Default()).first->second;
}

const FontFace* Fonts::Open(const std::string& file) {
    if (file.empty()) return nullptr;
    // The entry is made before the search, so a failure leaves null there and is neither retried
    // nor logged again.
    const auto [at, isNew] = _faces.try_emplace(file);
    if (!isNew) return at->second.get();
    std::error_code ignored;
    for (const fs::path& folder : _folders) {
        if (!fs::exists(folder / file, ignored)) continue;
        try {
            at->second = std::make_unique<FontFace>(folder / file);
            return at->second.get();
        } catch (const std::exception& error) {
            LogError(error.what());
            // A file that is found but can't be loaded ends the search; later folders are not
            // tried.
            return nullptr;
        }
    }
    LogError("no font file " + file);
    return nullptr;
}

const FontFace* Fonts::FaceOf(const Font& font) {
    if (const FontFace* own = Open(font.file)) return own;
    if (const FontFace* usual = Open(Default().file)) return usual;
    for (const auto& [file, bold] : _fallbacks) {
        if (const FontFace* other = Open(file)) return other;
    }
    return nullptr;
}

const FontFace* Fonts::FaceFor(const Font& font, char32_t character, bool asEmoji) {
    const auto has = [character](const FontFace* face) { return face && face->Has(character); };
    if (const FontFace* emoji = asEmoji ? Open(_emoji) : nullptr; has(emoji)) return emoji;
    const FontFace* own = FaceOf(font);
    if (has(own)) return own;
    for (const auto& [file, bold] : _fallbacks) {
        // A font without a bold partner counts as bold itself and takes the fallback's bold file.
        const FontFace* other = Open(font.bold ? file : bold);
        if (has(other)) return other;
    }
    const FontFace* emoji = Open(_emoji);
    // When no face has the character, the font's own face is returned, which is null only if
    // FaceOf() could open nothing.
    return has(emoji) ? emoji : own;
}

} // namespace engine
