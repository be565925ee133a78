#pragma once

#include <array>
#include <string_view>

// Names of children of a wall's model, one for each band from bottom to top: LAYERS are the visible
// bands, LAYERS_TAPIZ lie over them and fade one texture into the next. Floors have one of each.
struct WallConstants {
    static constexpr std::array<std::string_view, 3> LAYERS{"03_wall_down", "02_wall_middle",
                                                            "01_wall_top"};
    static constexpr std::array<std::string_view, 3> LAYERS_TAPIZ{
        "11_tapiz_down", "10_tapiz_middle", "09_tapiz_top"};
    static constexpr std::string_view FLOOR = "Floor", FLOOR_LAYER = "Floor_layer";
};
