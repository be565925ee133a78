#pragma once

#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Math.h"
#include "engine/core/SceneObject.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// How a field's value is read from a file. A type of your own needs such a function beside it:
//
//     bool ReadField(std::string_view text, Sprite& sprite); // false: not such a value
bool ReadField(std::string_view text, bool& value); // "true" or "false"
bool ReadField(std::string_view text, int& value);
bool ReadField(std::string_view text, float& value);
bool ReadField(std::string_view text, std::string& value);
bool ReadField(std::string_view text, Vec2& value); // "1 2"
bool ReadField(std::string_view text, Vec3& value); // "1 2 3", or "2" for all three
bool ReadField(std::string_view text, Vec4& value);
bool ReadField(std::string_view text, Color& value); // "#rrggbb", "#rrggbbaa" or a palette name

template<NamedEnum E>
bool ReadField(std::string_view text, E& value) {
    const auto found = EnumValue<E>(text);
    if (found) value = *found;
    return found.has_value();
}

// Names that stand for colours in every file. The source is asked when the first name is looked up.
using Palette = std::vector<std::pair<std::string, Color>>;
bool SetPaletteSource(Palette (*source)());

// Finds the copy of each part of a copied object.
class CopyMap {
public:
    virtual ~CopyMap() = default;
    virtual SceneObject* Copy(SceneObject* original) const = 0; // `original` if it wasn't copied
    virtual Component* Copy(Component* original) const = 0;
};

// Reads, sets and copies a field whose class isn't known.
struct FieldType {
    // For plain values. False: the text is no such value.
    bool (*read)(std::string_view text, void* field) = nullptr;
    // For references. False: the object has no such component.
    bool (*refer)(SceneObject& object, void* field) = nullptr;
    void (*copy)(const void* from, void* to, const CopyMap& map) = nullptr;
    bool list = false;
};

template<class T>
struct FieldTypeOf {
    static constexpr FieldType type{
        .read = [](std::string_view text,
                   void* field) { return ReadField(text, *static_cast<T*>(field)); },
        .copy = [](const void* from, void* to,
                   const CopyMap&) { *static_cast<T*>(to) = *static_cast<const T*>(from); }};
};

template<class T>
T* ComponentOrObject(SceneObject& object) {
    if constexpr (std::is_same_v<T, SceneObject>) {
        return &object;
    } else {
        return object.GetComponent<T>();
    }
}

template<class T>
Ref<T> CopyReference(const Ref<T>& from, const CopyMap& map) {
    if constexpr (std::is_same_v<T, SceneObject>) {
        return map.Copy(from.get());
    } else {
        return dynamic_cast<T*>(map.Copy(static_cast<Component*>(from.get())));
    }
}

template<class T>
struct FieldTypeOf<Ref<T>> {
    static constexpr FieldType type{
        .refer =
            [](SceneObject& object, void* field) {
                T* found = ComponentOrObject<T>(object);
                *static_cast<Ref<T>*>(field) = found;
                return found != nullptr;
            },
        .copy =
            [](const void* from, void* to, const CopyMap& map) {
                *static_cast<Ref<T>*>(to) = CopyReference(*static_cast<const Ref<T>*>(from), map);
            },
    };
};

// Lists of values are written with commas: "1, 2, 3".
template<class T>
struct FieldTypeOf<std::vector<T>> {
    static constexpr FieldType type{
        .read =
            [](std::string_view text, void* field) {
                T value{};
                if (!FieldTypeOf<T>::type.read(text, &value)) return false;
                static_cast<std::vector<T>*>(field)->push_back(std::move(value));
                return true;
            },
        .copy =
            [](const void* from, void* to, const CopyMap&) {
                *static_cast<std::vector<T>*>(to) = *static_cast<const std::vector<T>*>(from);
            },
        .list = true};
};

template<class T>
struct FieldTypeOf<std::vector<Ref<T>>> {
    static constexpr FieldType type{
        .refer =
            [](SceneObject& object, void* field) {
                T* found = ComponentOrObject<T>(object);
                if (found) static_cast<std::vector<Ref<T>>*>(field)->push_back(found);
                return found != nullptr;
            },
        .copy =
            [](const void* from, void* to, const CopyMap& map) {
                auto& copies = *static_cast<std::vector<Ref<T>>*>(to);
                copies.clear();
                for (const Ref<T>& each : *static_cast<const std::vector<Ref<T>>*>(from)) {
                    copies.push_back(CopyReference(each, map));
                }
            },
        .list = true};
};

// Walks the fields of a component under their code names. A component lists them once:
//
//     void UI_ParkPanel::Fields(engine::FieldList& f) {
//         f("_btnPark", _btnPark);            // engine::Ref<Button>: must be there
//         f.Optional("_hint", _hint);         // may be absent; is on this object or below it
//         f.InScene("iconBag", iconBag);      // may be absent; is anywhere in the scene
//         f("speed", speed);                  // keeps its value unless the file sets it
//     }
class FieldList {
public:
    virtual ~FieldList() = default;

    template<class T>
    FieldList& operator()(std::string_view name, T& field) {
        Visit(name, &field, FieldTypeOf<T>::type, Need::Always);
        return *this;
    }
    template<class T>
    FieldList& Optional(std::string_view name, T& field) {
        Visit(name, &field, FieldTypeOf<T>::type, Need::IfInside);
        return *this;
    }
    template<class T>
    FieldList& InScene(std::string_view name, T& field) {
        Visit(name, &field, FieldTypeOf<T>::type, Need::IfInScene);
        return *this;
    }

protected:
    enum class Need { Always, IfInside, IfInScene };
    virtual void Visit(std::string_view name, void* field, const FieldType& type, Need need) = 0;
};

} // namespace engine
