#pragma once

#include <array>
#include <string_view>

// The children of a wall's model by band, bottom to top: what is seen, and what shows the change
// from one texture to the next. Floors have one of each.
struct WallConstants {
    static constexpr std::array<std::string_view, 3> LAYERS{"03_wall_down", "02_wall_middle",
                                                            "01_wall_top"};
    static constexpr std::array<std::string_view, 3> LAYERS_TAPIZ{
        "11_tapiz_down", "10_tapiz_middle", "09_tapiz_top"};
    static constexpr std::string_view FLOOR = "Floor", FLOOR_LAYER = "Floor_layer";
};
