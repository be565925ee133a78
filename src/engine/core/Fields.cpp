/*
 * Turns text into field values, with one overload for each type. An overload that returns false
 * leaves its target as it was, so a default survives bad input. Floats and vectors go through
 * ReadNumbers, which insists on the exact count, and colours are either hexadecimal or looked up
 * in a palette built once from the registered source.
 */
#include "engine/core/Fields.h"

#include "engine/core/Text.h"

#include <map>

namespace engine {

static Palette (*paletteSource)() = nullptr;

// Has to run before the first palette lookup; a source set later is not asked.
bool SetPaletteSource(Palette (*source)()) {
    paletteSource = source;
    return true;
}

static const Color* FindInPalette(std::string_view name) {
    static const auto palette = [] {
        const Palette names = paletteSource ? paletteSource() : Palette();
        return std::map<std::string, Color, std::less<>>(names.begin(), names.end());
    }();
    const auto found = palette.find(name);
    return found == palette.end() ? nullptr : &found->second;
}

// Reads exactly `count` numbers separated by blanks.
static bool ReadNumbers(std::string_view text, float* values, std::size_t count) {
    // Gathered here first, so that a bad word or a wrong count leaves `values` untouched.
    std::vector<float> numbers;
    for (std::string_view word : Split(text, ' ')) {
        if (word.empty()) continue;
        const auto number = ParseFloat(word);
        if (!number) return false;
        numbers.push_back(*number);
    }
    if (numbers.size() != count) return false;
    std::copy(numbers.begin(), numbers.end(), values);
    return true;
}

bool ReadField(std::string_view text, bool& value) {
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}

bool ReadField(std::string_view text, int& value) {
    const auto number = ParseInt(text);
    if (number) value = *number;
    return number.has_value();
}

bool ReadField(std::string_view text, float& value) {
    return ReadNumbers(text, &value, 1);
}

bool ReadField(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool ReadField(std::string_view text, Vec2& value) {
    return ReadNumbers(text, &value.x, 2);
}

bool ReadField(std::string_view text, Vec3& value) {
    // A wrong count falls through to the single number: "2" gives (2, 2, 2).
    if (ReadNumbers(text, &value.x, 3)) return true;
    if (!ReadNumbers(text, &value.x, 1)) return false;
    value = Vec3(value.x);
    return true;
}

bool ReadField(std::string_view text, Vec4& value) {
    return ReadNumbers(text, &value.x, 4);
}

bool ReadField(std::string_view text, Color& value) {
    if (!text.starts_with('#')) {
        const Color* named = FindInPalette(text);
        if (named) value = *named;
        return named != nullptr;
    }
    text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return false;
    // Alpha stays 1 when only six digits are given.
    float channels[4] = {0, 0, 0, 1};
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto digit =
            std::string_view("0123456789abcdef").find(static_cast<char>(text[i] | 0x20));
        if (digit == text.npos) return false;
        float& channel = channels[i / 2];
        // The first digit of a pair counts sixteenfold: "80" gives 8 * 16 / 255 + 0, about 0.502.
        channel = i % 2 ? channel + digit / 255.0f : digit * 16 / 255.0f;
    }
    value = {channels[0], channels[1], channels[2], channels[3]};
    return true;
}

} // namespace engine
