#pragma once

#include "engine/ui/FontFace.h"

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A font by the name that texts use.
struct Font {
    std::string name;
    std::string file;
    const Font* bold = nullptr; // what <b> turns it into; null: it is bold itself
    float weight = 0;           // drawn thicker by this fraction of its size
};

// The fonts of content/fonts.xml, with fallbacks for characters that a font lacks. Files are opened
// when first needed. Whatever is broken gives one line in the log, and another font.
class Fonts {
public:
    static Fonts& Get();

    explicit Fonts(const std::filesystem::path& list);

    const Font& Default() const { return *_default; }
    const Font& Find(std::string_view name); // an unknown name gives the default font

    // The face that draws a character: the font's own, or else the first fallback that has the
    // character. If none has it, the font's own face shows its sign for a missing character. Null
    // when no font can be read at all.
    const FontFace* FaceFor(const Font& font, char32_t character, bool asEmoji);
    const FontFace* FaceOf(const Font& font);

private:
    void Read(const std::filesystem::path& list);
    const FontFace* Open(const std::string& file);

    std::vector<std::filesystem::path> _folders;
    std::map<std::string, Font, std::less<>> _fonts;
    const Font* _default = nullptr;
    std::vector<std::pair<std::string, std::string>> _fallbacks; // files for plain and bold fonts
    std::string _emoji;                                          // the emoji font's file
    std::map<std::string, std::unique_ptr<FontFace>> _faces;     // null: cannot be read
};

} // namespace engine
