// The two written forms of data: a line for logs, and JSON for fixtures and content files.
#include "services/gameserver/DataValue.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

namespace services {

namespace {
using Json = nlohmann::ordered_json;

// The shortest decimal that reads back as the same number.
template<class T>
std::string Shortest(T number) {
    // The shortest form of a double needs at most 24 characters, so 64 suffice and the error code
    // needs no check.
    char text[64];
    const auto end = std::to_chars(text, text + sizeof text, number).ptr;
    return {text, end};
}

// Builds the line depth first in one shared buffer. Write(const DataValue&) picks the overload for
// the type held, and List calls back for its items, so nested data comes out as {a=1, b=[true,
// null]}.
class LogWriter {
public:
    std::string Take() && {
        // The buffer can overshoot the limit by an entry, so it is cut back to 4000 characters
        // before the dots are added; exactly 4000 stay as they are.
        if (Full()) _out.resize(Limit), _out += "...";
        return std::move(_out);
    }

    void Write(const DataObject& object) {
        List('{', '}', object.entries(), [this](const DataObject::Entry& entry) {
            Quote(entry.key, 0);
            _out += '=';
            Write(entry.value);
        });
    }

    void Write(const DataArray& array) {
        List('[', ']', array.values(), [this](const DataValue& value) { Write(value); });
    }

private:
    static constexpr std::size_t Limit = 4000;

    bool Full() const { return _out.size() > Limit; }

    void Write(const DataValue& value) {
        std::visit([this](const auto& data) { Write(data); }, value.data);
    }
    void Write(std::monostate) { _out += "null"; }
    void Write(DataValue::Unused) {}
    void Write(bool value) { _out += value ? "true" : "false"; }
    void Write(const ShortText& value) { Quote(value.text, '"'); }
    void Write(const std::string& value) { Quote(value, '"'); }
    void Write(const DataValue::Bytes& bytes) {
        _out += '<' + std::to_string(bytes.size()) + " bytes>";
    }
    // Serves the numbers. The overloads for bool and Bytes win over the templates because they are
    // not templates themselves.
    template<class T>
    requires std::is_arithmetic_v<T>
    void Write(T value) { _out += Shortest(value); }
    template<class T>
    void Write(const std::vector<T>& values) {
        List('[', ']', values, [this](const T& value) { Write(value); });
    }

    template<class Items, class WriteItem>
    void List(char open, char close, const Items& items, WriteItem writeItem) {
        _out += open;
        bool first = true;
        for (const auto& item : items) {
            // Once the limit is passed, Take cuts off whatever would follow, so the remaining
            // items and the closing bracket are skipped.
            if (Full()) return;
            if (!first) _out += ", ";
            first = false;
            writeItem(item);
        }
        _out += close;
    }

    // Control characters are written as '?': what a peer sends must not forge lines of the log.
    void Quote(std::string_view text, char mark) {
        if (mark) _out += mark;
        // A single text can be far longer than the whole line may be, so no more than Limit
        // characters of it are copied.
        for (const char c : text.substr(0, Limit))
            _out += static_cast<unsigned char>(c) < 32 ? '?' : c;
        if (mark) _out += mark;
    }

    std::string _out;
};

Json ToJsonValue(const DataObject& object);
Json ToJsonValue(const DataArray& array);

// Widening 0.1f directly would put 0.10000000149011612 into the JSON; going through its shortest
// decimal gives 0.1. JSON has no infinity or NaN, so these become null and read back as a null
// value, not as a float.
Json FloatToJson(float value) {
    return std::isfinite(value) ? Json(std::strtod(Shortest(value).c_str(), nullptr))
                                : Json(nullptr);
}

// A row's place in Named must equal the index of its type in DataValue::Variant, since ToJsonValue
// looks rows up by that index. A null name marks a type that is written plainly.
struct NamedType {
    const char* name;
    DataValue (*read)(const Json&);
};

// A text where a number belongs makes get throw a Json exception, which Parse passes on as
// std::invalid_argument.
template<class T>
DataValue ReadAs(const Json& json) {
    return {json.get<T>()};
}

// The types that plain JSON cannot tell apart, by the wire's numbering.
constexpr NamedType Named[] = {
    {nullptr, nullptr},
    {nullptr, nullptr},
    {":byte", ReadAs<std::int8_t>},
    {":short", ReadAs<std::int16_t>},
    {nullptr, nullptr},
    {":long", ReadAs<std::int64_t>},
    {nullptr, nullptr},
    {":double", ReadAs<double>},
    {":shorttext", [](const Json& json) { return DataValue{ShortText{json.get<std::string>()}}; }},
    {":bools", ReadAs<std::vector<bool>>},
    {":bytes", ReadAs<DataValue::Bytes>},
    {":shorts", ReadAs<std::vector<std::int16_t>>},
    {":ints", ReadAs<std::vector<std::int32_t>>},
    {":longs", ReadAs<std::vector<std::int64_t>>},
    {":floats", ReadAs<std::vector<float>>},
    {":doubles", ReadAs<std::vector<double>>},
    {":texts", ReadAs<std::vector<std::string>>},
};

Json ToJsonValue(const DataValue& value) {
    Json json = std::visit(
        [](const auto& data) -> Json {
            using T = std::decay_t<decltype(data)>;
            if constexpr (std::is_same_v<T, std::monostate> || std::is_same_v<T, DataValue::Unused>)
                return nullptr;
            else if constexpr (std::is_same_v<T, ShortText>)
                return data.text;
            else if constexpr (std::is_same_v<T, float>)
                return FloatToJson(data);
            else if constexpr (std::is_same_v<T, DataObject> || std::is_same_v<T, DataArray>)
                return ToJsonValue(data);
            else
                return data;
        },
        value.data);
    // An int64 3 has index 5 and becomes {":long": 3}; an int32 3 has index 4, a row without a
    // name, and stays 3. Arrays, objects and long texts (17, 18 and 20) lie past the table's end.
    const std::size_t type = value.data.index();
    if (type < std::size(Named) && Named[type].name)
        return Json{{Named[type].name, std::move(json)}};
    return json;
}

Json ToJsonValue(const DataObject& object) {
    Json json = Json::object();
    for (const auto& entry : object.entries())
        json[entry.key] = ToJsonValue(entry.value);
    return json;
}

Json ToJsonValue(const DataArray& array) {
    Json json = Json::array();
    for (const auto& value : array.values())
        json.push_back(ToJsonValue(value));
    return json;
}

DataObject ObjectFromJson(const Json& json);
DataArray ArrayFromJson(const Json& json);

DataValue IntFromJson(const Json& json) {
    const auto number = json.get<std::int64_t>();
    // 2147483648, one past the maximum, throws instead of being cut to 32 bits, and the message
    // shows the named form to write.
    if (number < std::numeric_limits<std::int32_t>::min() ||
        number > std::numeric_limits<std::int32_t>::max())
        throw std::invalid_argument(json.dump() + " is no int; write {\":long\": " + json.dump() +
                                    "}");
    return {static_cast<std::int32_t>(number)};
}

DataValue FromJsonValue(const Json& json) {
    if (json.is_object()) {
        // Only an object with a single key can be a named value: {":long": 3} gives an int64,
        // while {":long": 3, "x": 1} is an ordinary object.
        if (json.size() == 1)
            for (const NamedType& type : Named)
                if (type.name && json.begin().key() == type.name)
                    return type.read(json.begin().value());
        return {ObjectFromJson(json)};
    }
    if (json.is_array()) return {ArrayFromJson(json)};
    if (json.is_string()) return {json.get<std::string>()};
    if (json.is_boolean()) return {json.get<bool>()};
    // The way a number is written decides its type: 3 is an int, 3.0 a float.
    if (json.is_number_integer()) return IntFromJson(json);
    if (json.is_number_float()) return {json.get<float>()};
    return {};
}

DataObject ObjectFromJson(const Json& json) {
    std::vector<DataObject::Entry> entries;
    entries.reserve(json.size());
    for (const auto& [key, value] : json.items())
        entries.push_back({key, FromJsonValue(value)});
    return DataObject::FromEntries(std::move(entries));
}

DataArray ArrayFromJson(const Json& json) {
    std::vector<DataValue> values;
    values.reserve(json.size());
    for (const auto& value : json)
        values.push_back(FromJsonValue(value));
    return DataArray::FromValues(std::move(values));
}

template<class T>
T Parse(std::string_view text, bool (Json::*isExpected)() const noexcept, T (*read)(const Json&)) {
    try {
        const Json json = Json::parse(text, nullptr, true, /*ignore_comments=*/true);
        // Reading happens inside the try block so that type errors thrown by get are converted
        // too. The std::invalid_argument of IntFromJson is no Json exception and passes through
        // unchanged.
        if ((json.*isExpected)()) return read(json);
    } catch (const Json::exception& error) {
        throw std::invalid_argument(error.what());
    }
    throw std::invalid_argument(
        "the JSON text is neither an object nor an array where one must be");
}

template<class T>
std::string LogText(const T& data) {
    LogWriter writer;
    writer.Write(data);
    return std::move(writer).Take();
}

// Shows what isn't UTF-8 as replacement characters: texts of a peer may hold anything.
std::string Dump(const Json& json) {
    return json.dump(2, ' ', false, Json::error_handler_t::replace);
}
} // namespace

std::string DataObject::ToLogText() const {
    return LogText(*this);
}
std::string DataArray::ToLogText() const {
    return LogText(*this);
}
std::string DataObject::ToJson() const {
    return Dump(ToJsonValue(*this));
}
std::string DataArray::ToJson() const {
    return Dump(ToJsonValue(*this));
}

// The outermost object skips the check for named types: here {":long": 3} is an object with the
// key ":long", and only as a nested value is it an int64.
DataObject DataObject::FromJson(std::string_view json) {
    return Parse<DataObject>(json, &Json::is_object, ObjectFromJson);
}

DataArray DataArray::FromJson(std::string_view json) {
    return Parse<DataArray>(json, &Json::is_array, ArrayFromJson);
}

} // namespace services
