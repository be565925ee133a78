#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace services {

class DataArray;
struct DataValue;

// Thrown when a value is read as another type than its own. Readers of records catch it, log it and
// skip the record.
class DataTypeError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The data that travels between client and game server: values by key, in the order they were put.
// Reading is strict by type: an absent key (or a null) reads as 0, false, empty or nullptr, a value
// of another type throws DataTypeError. References that are returned stay valid until the object is
// changed or destroyed.
// Copies share their content until one of them is changed, so copying costs next to nothing.
class DataObject {
public:
    bool Has(std::string_view key) const;
    std::size_t size() const;
    bool empty() const { return size() == 0; }

    bool GetBool(std::string_view key) const;
    std::int32_t GetInt(std::string_view key) const;
    std::int64_t GetLong(std::string_view key) const;
    float GetFloat(std::string_view key) const;
    double GetDouble(std::string_view key) const;
    const std::string& GetText(std::string_view key) const;
    const DataObject* GetObject(std::string_view key) const;
    const DataArray& GetArray(std::string_view key) const;
    const std::vector<std::int32_t>& GetIntArray(std::string_view key) const;
    const std::vector<std::string>& GetTextArray(std::string_view key) const;

    // An existing key keeps its position in the order.
    DataObject& PutBool(std::string_view key, bool value);
    DataObject& PutInt(std::string_view key, std::int32_t value);
    DataObject& PutLong(std::string_view key, std::int64_t value);
    DataObject& PutFloat(std::string_view key, float value);
    DataObject& PutDouble(std::string_view key, double value);
    DataObject& PutText(std::string_view key, std::string value);
    DataObject& PutObject(std::string_view key, DataObject value);
    DataObject& PutArray(std::string_view key, DataArray value);
    DataObject& PutIntArray(std::string_view key, std::vector<std::int32_t> value);
    DataObject& PutTextArray(std::string_view key, std::vector<std::string> value);

    // One line for logs, cut off after a few thousand characters.
    std::string ToLogText() const;

    // For fixtures and content files: true, 3, 2.5 and "x" are a bool, an int, a float and a text;
    // [..] is an array. Every other type is named: {":long": 3}, {":double": 2.5}, {":ints": [1]},
    // {":texts": ["a"]}. FromJson throws std::invalid_argument.
    std::string ToJson() const;
    static DataObject FromJson(std::string_view json);

    bool operator==(const DataObject& other) const;

    // For the codec, which knows every type of the wire (DataValue.h).
    struct Entry;
    const std::vector<Entry>& entries() const;
    const DataValue* Find(std::string_view key) const;
    DataObject& Put(std::string_view key, DataValue value);
    static DataObject FromEntries(std::vector<Entry> entries);

private:
    std::shared_ptr<std::vector<Entry>> _entries;
};

// A list of values, each with a type of its own; usually a list of objects. Reading follows the
// rules of DataObject, but an index past the end or an element that is not there throws.
class DataArray {
public:
    std::size_t size() const;
    bool empty() const { return size() == 0; }

    bool GetBool(std::size_t index) const;
    std::int32_t GetInt(std::size_t index) const;
    std::int64_t GetLong(std::size_t index) const;
    float GetFloat(std::size_t index) const;
    double GetDouble(std::size_t index) const;
    const std::string& GetText(std::size_t index) const;
    const DataObject& GetObject(std::size_t index) const;
    const DataArray& GetArray(std::size_t index) const;

    DataArray& AddBool(bool value);
    DataArray& AddInt(std::int32_t value);
    DataArray& AddLong(std::int64_t value);
    DataArray& AddFloat(float value);
    DataArray& AddDouble(double value);
    DataArray& AddText(std::string value);
    DataArray& AddObject(DataObject value);
    DataArray& AddArray(DataArray value);

    std::string ToLogText() const;
    std::string ToJson() const;
    static DataArray FromJson(std::string_view json);

    bool operator==(const DataArray& other) const;

    const std::vector<DataValue>& values() const;
    DataArray& Add(DataValue value);
    static DataArray FromValues(std::vector<DataValue> values);

private:
    std::shared_ptr<std::vector<DataValue>> _values;
};

} // namespace services
