#pragma once

#include "engine/core/Math.h"

#include <span>
#include <string_view>

namespace engine {

// A way to paint a surface: which properties its materials have, and what they do. The kinds are
// the rows of one table in Shader.cpp.
struct Shader {
    // The second picture is blended in, with its own tiling and offset, or laid over the first.
    enum class Second : std::uint8_t { None, Blend, Over };
    enum class Pass : std::uint8_t {
        Solid,       // hides what is behind it; a translucent colour makes it Transparent
        Overlay,     // lies on a solid surface of the same depth
        Transparent, // drawn from back to front, with light and shadows
        Light,       // the glow around a lamp: an Effect that no object's bounds include
        Effect,      // drawn from back to front, without light and shadows
        Faded,       // solid, but translucent for now: its far side stays hidden
    };
    struct Property {
        std::string_view name;
        Vec4 value{0};
    };

    std::string_view name;
    Pass pass = Pass::Solid;
    Second second = Second::None;
    bool lit = true;
    bool sheet = false; // the first picture is a sheet of 4 x 4 cells, chosen by _Offset
    std::span<const Property> properties;
    std::span<const std::string_view> textures;

    static const Shader* Find(std::string_view name); // null: no such kind
    static const Shader& Part() { return *Find("part"); }
};

} // namespace engine
