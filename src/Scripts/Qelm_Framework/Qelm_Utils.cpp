/*
 * Holds stateless helpers for mapping numbers onto ranges, shaping texts, reading colours, and
 * measuring or clearing scene objects. The text functions work on UTF-8 bytes, so they copy or
 * change a character without splitting it. Input that cannot be used mostly yields an empty or
 * neutral result: 0 for a range without width, no colour for malformed digits. Qelm_Format fills
 * the placeholders, and the remaining-time text is built on it.
 */
#include "Scripts/Qelm_Framework/Qelm_Utils.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Visual.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <charconv>

float Qelm_Utils::GetPercentageFromRange(float min, float max, float current) {
    // Equal limits would divide by zero. A range that runs downwards works too: from 10 to 0, a
    // current of 2.5 gives 0.75.
    if (max == min) return 0;
    return std::clamp((current - min) / (max - min), 0.0f, 1.0f);
}

float Qelm_Utils::Qelm_GetPercentageFrom2Ranges(float min, float max, float minResult,
                                                float maxResult, float current) {
    return minResult + (maxResult - minResult) * GetPercentageFromRange(min, max, current);
}

std::string Qelm_Utils::CleanStringFromSpecialCharacters(std::string_view text) {
    std::string clean;
    const auto size = static_cast<std::int32_t>(text.size());
    for (std::int32_t at = 0; at < size;) {
        const std::int32_t begin = at;
        UChar32 character = 0;
        // U8_NEXT moves `at` past one whole character and sets a negative value for malformed
        // bytes, which are therefore dropped.
        U8_NEXT(text.data(), at, size, character);
        if (character >= 0 && u_isalnum(character)) clean += text.substr(begin, at - begin);
    }
    return clean;
}

// Also changes letters with accents: in UTF-8, their second byte tells the case.
std::string Qelm_Utils::UpperCase(std::string text) {
    for (std::size_t i = 0; i < text.size(); ++i) {
        // For example, é is C3 A9 and becomes C3 89, É. The length in bytes stays the same.
        const bool isAccented = i > 0 && text[i - 1] == '\xC3' && text[i] >= '\xA0';
        if (isAccented || (text[i] >= 'a' && text[i] <= 'z')) text[i] -= 0x20;
    }
    return text;
}

std::string Qelm_Utils::GetNumberWithZero(int number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

std::string Qelm_Utils::GetNumberWithGroups(int number) {
    const std::string& language = Qelm_Language::GetCurrentLanguage();
    const char* separator = language == "EN" || language == "FIL"  ? ","
                            : language == "FR" || language == "SV" ? "\u00A0"
                                                                   : ".";
    std::string text = std::to_string(number);
    const int first = number < 0 ? 1 : 0;
    // Works from the right, so an insertion does not shift the places still to come: 1234567 is
    // split at 4, then at 1. Stopping at `first` keeps a separator from the front of 123456 and
    // from behind the minus sign of -123456.
    for (int at = static_cast<int>(text.size()) - 3; at > first; at -= 3) {
        text.insert(at, separator);
    }
    return text;
}

std::string Qelm_Utils::InsertRemainingTimeString(const std::array<std::string, 4>& text,
                                                  std::int64_t milliseconds) {
    if (milliseconds <= 0) return {};
    // The largest unit wins and the rest is dropped: 90 minutes use the format for one hour, and
    // 45 seconds give an empty text.
    const auto hours = milliseconds / 3'600'000 % 24;
    const auto minutes = milliseconds / 60'000 % 60;
    if (hours > 0) return Qelm_Format(text[hours == 1 ? 0 : 1], {std::to_string(hours)});
    if (minutes > 0) return Qelm_Format(text[minutes == 1 ? 2 : 3], {std::to_string(minutes)});
    return {};
}

std::optional<engine::Color> Qelm_Utils::HexToColor(std::string_view hex) {
    hex = hex.substr(0, 6);
    unsigned value = 0;
    const auto [end, error] = std::from_chars(hex.data(), hex.data() + hex.size(), value, 16);
    // from_chars stops at the first character that is no hexadecimal digit, so the check of `end`
    // rejects "12G456", and a leading # fails as well.
    if (hex.size() != 6 || error != std::errc() || end != hex.data() + hex.size()) return {};
    const auto channel = [&](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    return engine::Color{channel(16), channel(8), channel(0), 1};
}

std::string_view Qelm_Utils::GetApplicationVersion() {
    return APPLICATION_VERSION;
}

void Qelm_Utils::SetAlphaImage(engine::SceneObject& object, float alpha) {
    auto* visual = object.GetComponent<engine::Visual>();
    if (visual) visual->SetColor(visual->color().WithAlpha(alpha));
}

engine::BoxCollider& Qelm_SceneObjectUtils::AddBoxCollider(engine::SceneObject& object) {
    const engine::Quat rotation = object.rotation();
    // With the rotation cleared, the world axes and the object's axes agree, so the measured box
    // can serve as the collider's own. The rotation is put back once the box is set.
    object.SetRotation(engine::Quat(1, 0, 0, 0));
    const engine::Vec3 origin = object.position();
    engine::Bounds box = engine::BoundsBelow(object);
    box.min = glm::min(box.min, origin);
    box.max = glm::max(box.max, origin);

    auto* collider = object.GetComponent<engine::BoxCollider>();
    // An existing collider is resized, so calling this again does not add a second one.
    if (!collider) collider = &object.AddComponent<engine::BoxCollider>();
    collider->SetBox(box.Center() - origin, box.Size());
    object.SetRotation(rotation);

    for (const auto& child : object.children()) {
        const bool isCollider = child->name() == "Collider" || child->name() == "zCollider";
        if (isCollider) child->SetActive(false);
    }
    return *collider;
}

void Qelm_SceneObjectUtils::DestroyAllChilds(engine::SceneObject& object) {
    // Counting down keeps the remaining indices valid even if a destroyed child leaves the list at
    // once.
    for (std::size_t i = object.children().size(); i-- > 0;) {
        object.child(i)->Destroy();
    }
}

std::string Qelm_Format(std::string_view format, std::initializer_list<std::string_view> values) {
    std::string text;
    for (std::size_t at = 0; at < format.size(); ++at) {
        const std::string_view rest = format.substr(at, 3);
        const bool placeholder = rest.size() == 3 && rest[0] == '{' && rest[2] == '}';
        // Indices have one digit. A character below '0' wraps to a huge number, so it fails the
        // next test like an index without a value, and the text is copied as it stands: "{2}" with
        // two values stays "{2}".
        const std::size_t index = placeholder ? rest[1] - '0' : values.size();
        if (index < values.size()) {
            text += values.begin()[index];
            at += 2;
        } else {
            text += rest[0];
        }
    }
    return text;
}
