#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <string_view>

namespace engine {

// A line of text as a picture, for things of the world that something is written on. Digits have an
// ink of their own: a code tells 0 from O.
struct Inscription {
    Color paper{1, 1, 1, 1};
    Color ink{0, 0, 0, 1};
    Color digits{0, 0, 0, 1};

    // The renderer makes pictures square. So is this one, to stay sharp: the line lies at its foot
    // and takes `height` of it.
    struct Line {
        Image picture;
        float height = 1;
    };
    Line Write(std::string_view text) const;
};

} // namespace engine
