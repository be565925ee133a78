#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <string_view>

namespace engine {

// A line of text as a picture, for writing on objects of the world. Digits have an ink of their
// own, so that 0 and O differ in a code.
struct Inscription {
    Color paper{1, 1, 1, 1};
    Color ink{0, 0, 0, 1};
    Color digits{0, 0, 0, 1};

    // The renderer scales pictures to squares, so this one is square already, to stay sharp: the
    // line is at its bottom and takes up `height` of it, 0..1.
    struct Line {
        Image picture;
        float height = 1;
    };
    Line Write(std::string_view text) const;
};

} // namespace engine
