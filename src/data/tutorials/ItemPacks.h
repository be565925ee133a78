#pragma once

#include <array>
#include <string_view>

// The eight packs that tutorials give, each with the models of seven objects. The player's device
// chooses the one that he gets.
struct ItemPacks {
    using Pack = std::array<std::string_view, 7>;

    static constexpr std::array<Pack, 8> All = {{
        {"Lamp_a", "Bed_a", "Bed_table_a", "Bed_table_a", "Frame_c", "Chair_a", "Library_b"},
        {"Lamp_a", "Couch_a", "Table_g", "Speakers_c", "Speakers_c", "TV_a", "Tvset_b"},
        {"Lamp_a", "Kitchen_b", "Kitchen_c", "Oven_a", "KitchenIsle_b", "Fridge_a", "Window_a"},
        {"Lamp_a", "Window_h", "Carpet_d", "Couch_b", "TV_a", "Tvset_a", "Table_b"},
        {"Window_k", "Couch_i", "Lamp_a", "Biombo_a", "Table_j", "Chair_h", "Mirror_c"},
        {"Lamp_a", "Window_g", "Couch_c", "Fireplace_a", "Mirror_d", "Carpet_d", "Table_a"},
        {"Lamp_a", "Window_h", "Library_c", "Chair_h", "Piano_master", "Small_bench_a",
         "Small_Table_g"},
        {"Lamp_a", "Wardrobe_c", "Bed_e", "SoundPanel", "SoundPanel", "Guitar1", "Frame_b"},
    }};
};
