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
    // Where `current` lies between min and max, as 0 to 1; the second maps that onto a result
    // range.
    static float GetPercentageFromRange(float min, float max, float current);
    static float Qelm_GetPercentageFrom2Ranges(float min, float max, float minResult,
                                               float maxResult, float current);

    static std::string CleanStringFromSpecialCharacters(std::string_view text); // letters, digits
    static std::string UpperCase(std::string text);                             // also É, Ñ
    static std::string GetNumberWithZero(int number);                           // 07, 12
    static std::string GetNumberWithGroups(int number); // 12,500 as the current language writes it

    // The time left in its largest unit below a day. `text` holds the formats for one hour, several
    // hours, one minute and several minutes; whole days are not looked at.
    static std::string InsertRemainingTimeString(const std::array<std::string, 4>& text,
                                                 std::int64_t milliseconds);

    // Of a text that begins with six hexadecimal digits, RRGGBB; what follows, such as an opacity,
    // does not count.
    static std::optional<engine::Color> HexToColor(std::string_view hex);

    // Only the opacity of what the object shows on its canvas, a picture or a text.
    static void SetAlphaImage(engine::SceneObject& object, float alpha);

    // The version that the game server is told at login.
    static std::string_view GetApplicationVersion();
};

struct Qelm_SceneObjectUtils {
    // The object's box, around everything that is drawn below it and the object's own place. Its
    // size is that in the world: it does not allow for a scale of the object.
    static engine::BoxCollider& AddBoxCollider(engine::SceneObject& object);

    static void DestroyAllChilds(engine::SceneObject& object); // last to first
};

// A localised text with values for its {0}, {1} ...
std::string Qelm_Format(std::string_view format, std::initializer_list<std::string_view> values);
