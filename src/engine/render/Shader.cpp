/*
 * Keeps the kinds of surface as one table built at compile time, and finds a row by its name. A
 * row does not hold its properties and picture names, it only views the arrays defined before it,
 * so those must stay static and unchanged for as long as the table is used. Find hands out
 * pointers into the table itself; they stay valid for the whole run.
 */
#include "engine/render/Shader.h"

#include <algorithm>
#include <array>

namespace engine {

using Property = Shader::Property;
using Pass = Shader::Pass;
using Second = Shader::Second;

static constexpr Vec4 kWhite{1};
// One repeat along x and y. Tilings name this value because a property without a value starts at
// zero in all four components.
static constexpr Vec4 kOnce{1, 1, 0, 0};

static constexpr std::array kPart{Property{"_BaseColor", kWhite}, Property{"_Intensity"},
                                  Property{"_Tiling", kOnce}, Property{"_Offset"},
                                  Property{"_Cutoff"}};
static constexpr std::array kRim{Property{"_BaseColor", kWhite}, Property{"_Intensity"},
                                 Property{"_Tiling", kOnce}, Property{"_Offset"}, Property{"_Rim"}};
// This kind has neither tiling nor offset, as its row in the table lists no pictures. Vec4(1.5f)
// sets all four components.
static constexpr std::array kGlass{Property{"_BaseColor", kWhite}, Property{"_Intensity"},
                                   Property{"_Edge", Vec4(1.5f)}};
static constexpr std::array kSwitch{Property{"_BaseColor", kWhite}, Property{"_Intensity"},
                                    Property{"_Tiling", kOnce}, Property{"_Offset"},
                                    Property{"_Boolean"}};
static constexpr std::array kTexture{Property{"_BaseColor", kWhite}, Property{"_Tiling", kOnce},
                                     Property{"_Offset"}, Property{"_Cutoff"}, Property{"_Glow"}};
static constexpr std::array kSheet{Property{"_BaseColor", kWhite}, Property{"_Offset"}};
// The floor kind gives each of its two pictures a tiling but no offset; the wall kind below gives
// each an offset but no tiling.
static constexpr std::array kFloorBlend{Property{"_BaseColor", kWhite}, Property{"_Blend"},
                                        Property{"_Tilling", kOnce}, Property{"_Tilling2", kOnce}};
static constexpr std::array kWallBlend{Property{"_BaseColor", kWhite}, Property{"_Blend"},
                                       Property{"_Offset"}, Property{"_Offset2"}};
static constexpr std::array kColor{Property{"_BaseColor", kWhite}};
static constexpr std::array kInvalid{Property{"_BaseColor", {0.62f, 0.62f, 0.65f, 1}}};
static constexpr std::array kAvatarSticker{Property{"_BaseColor", kWhite},
                                           Property{"_PinColor", kWhite}, Property{"_HasPin"},
                                           Property{"_UsePinColor"}};
static constexpr std::array kSky{Property{"_Top", {0.55f, 0.78f, 0.96f, 1}},
                                 Property{"_Horizon", {0.98f, 0.95f, 0.90f, 1}},
                                 Property{"_Ground", {0.93f, 0.87f, 0.82f, 1}}, Property{"_Glow"}};

// The element type is written out because string literals alone would deduce an array of const
// char*, which a span of string_view can't view. Order counts: the first name is the picture that
// Shader calls the first, so _BaseMap leads in each list.
static constexpr std::array<std::string_view, 1> kOnePicture{"_BaseMap"};
static constexpr std::array<std::string_view, 2> kTwoPictures{"_BaseMap", "_BaseMap2"};
static constexpr std::array<std::string_view, 2> kPattern{"_BaseMap", "_PaintedMap"};
static constexpr std::array<std::string_view, 2> kSticker{"_BaseMap", "_Sticker"};

// What a row leaves out keeps its default from Shader: "glass" is solid, lit, and has no second
// picture, sheet or textures. The fields must be named in the order in which Shader declares them,
// or the row does not compile. The row "part" has to stay, since Shader::Part() dereferences the
// result of Find without a check.
static constexpr std::array kShaders{
    Shader{.name = "part", .properties = kPart, .textures = kOnePicture},
    Shader{.name = "rim", .properties = kRim, .textures = kOnePicture},
    Shader{.name = "glass", .properties = kGlass},
    Shader{.name = "switch", .properties = kSwitch, .textures = kOnePicture},
    Shader{.name = "texture", .properties = kTexture, .textures = kPattern},
    Shader{.name = "sticker",
           .pass = Pass::Overlay,
           .sheet = true,
           .properties = kSheet,
           .textures = kOnePicture},
    Shader{.name = "floor_blend",
           .pass = Pass::Overlay,
           .second = Second::Blend,
           .properties = kFloorBlend,
           .textures = kTwoPictures},
    Shader{.name = "wall_blend",
           .pass = Pass::Overlay,
           .second = Second::Blend,
           .properties = kWallBlend,
           .textures = kTwoPictures},
    Shader{.name = "invalid", .properties = kInvalid},
    Shader{.name = "marker",
           .pass = Pass::Effect,
           .lit = false,
           .properties = kColor,
           .textures = kOnePicture},
    Shader{.name = "light",
           .pass = Pass::Light,
           .lit = false,
           .properties = kColor,
           .textures = kOnePicture},
    Shader{.name = "tile", .sheet = true, .properties = kSheet, .textures = kOnePicture},
    Shader{.name = "avatar", .properties = kColor, .textures = kOnePicture},
    Shader{.name = "avatar_sticker",
           .second = Second::Over,
           .properties = kAvatarSticker,
           .textures = kSticker},
    Shader{.name = "particle",
           .pass = Pass::Effect,
           .lit = false,
           .properties = kColor,
           .textures = kOnePicture},
    Shader{.name = "sky", .lit = false, .properties = kSky},
};

// Goes through the rows from the top and compares whole names, case included, so "Tile" finds
// nothing although "tile" does. If two rows shared a name, the lower one could never be reached.
const Shader* Shader::Find(std::string_view name) {
    const auto found = std::ranges::find(kShaders, name, &Shader::name);
    return found == kShaders.end() ? nullptr : &*found;
}

} // namespace engine
