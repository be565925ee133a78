#pragma once

#include "services/gameserver/DataObject.h"

#include <variant>

namespace services {

// The wire has two kinds of strings. The game's own values are all of the long kind (std::string);
// this short one belongs to the protocol's envelope. Both read as text.
struct ShortText {
    std::string text;
    bool operator==(const ShortText&) const = default;
};

// One value of any type that the wire knows. The order is the wire's numbering: the index of an
// alternative is its type byte, with a gap where the wire has a type that is never used.
struct DataValue {
    struct Unused {
        bool operator==(const Unused&) const = default;
    };
    using Bytes = std::vector<std::uint8_t>;
    using Variant =
        std::variant<std::monostate, bool, std::int8_t, std::int16_t, std::int32_t, std::int64_t,
                     float, double, ShortText, std::vector<bool>, Bytes, std::vector<std::int16_t>,
                     std::vector<std::int32_t>, std::vector<std::int64_t>, std::vector<float>,
                     std::vector<double>, std::vector<std::string>, DataArray, DataObject, Unused,
                     std::string>;

    Variant data;

    template<class T>
    const T* As() const {
        return std::get_if<T>(&data);
    }
    bool isNull() const { return data.index() == 0; }
    const char* typeName() const;
    bool operator==(const DataValue&) const = default;
};

struct DataObject::Entry {
    std::string key;
    DataValue value;
    bool operator==(const Entry&) const = default;
};

} // namespace services
