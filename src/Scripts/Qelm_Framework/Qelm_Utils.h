#pragma once

#include "engine/core/Math.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {
class BoxCollider;
class SceneObject;
} // namespace engine

// Small operations on numbers, texts and colours.
struct Qelm_Utils {
    // Where `current` lies between min and max, from 0 to 1. The second function maps that onto a
    // range of results.
    static float GetPercentageFromRange(float min, float max, float current);
    static float Qelm_GetPercentageFrom2Ranges(float min, float max, float minResult,
                                               float maxResult, float current);

    // Keeps only letters and digits.
    static std::string CleanStringFromSpecialCharacters(std::string_view text);
    static std::string UpperCase(std::string text);     // also É, Ñ
    static std::string GetNumberWithZero(int number);   // 07, 12
    static std::string GetNumberWithGroups(int number); // 12,500 as the current language writes it

    // The time left in its largest unit below a day. `text` holds the formats for one hour, several
    // hours, one minute and several minutes; whole days are left out.
    static std::string InsertRemainingTimeString(const std::array<std::string, 4>& text,
                                                 std::int64_t milliseconds);

    // Reads the six hexadecimal digits, RRGGBB, with which the text begins; what follows, such as
    // an opacity, is ignored.
    static std::optional<engine::Color> HexToColor(std::string_view hex);

    // Changes only the opacity of the object's own picture or text.
    static void SetAlphaImage(engine::SceneObject& object, float alpha);

    // The version that is sent to the game server at login.
    static std::string_view GetApplicationVersion();
};

struct Qelm_SceneObjectUtils {
    // Gives the object a box collider around its own position and everything drawn below it. The
    // size is in world units: it ignores the object's scale.
    static engine::BoxCollider& AddBoxCollider(engine::SceneObject& object);

    static void DestroyAllChilds(engine::SceneObject& object); // last to first
};

// A localised text with values for its {0}, {1} ...
std::string Qelm_Format(std::string_view format, std::initializer_list<std::string_view> values);
