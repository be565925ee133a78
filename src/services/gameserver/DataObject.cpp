/*
 * Holds the objects and arrays that the codec sends and receives, and reads them by type. Their
 * content lies in vectors behind shared pointers, with no pointer for an empty one, and Put and
 * Add go through Own, which copies content that is shared before it changes. An object's getters
 * accept a missing or null entry, while an array's getters refuse a null element or an index past
 * the end. A value of another type throws a DataTypeError in both.
 */
#include "services/gameserver/DataValue.h"

#include <algorithm>
#include <iterator>

namespace services {

namespace {
// Never returns, which lets the readers below end with it although they must return a reference. A
// message reads, for example, "level is a text, not a int".
[[noreturn]] void Refuse(std::string_view where, const char* wanted, const DataValue& value) {
    throw DataTypeError(std::string(where) + " is a " + value.typeName() + ", not a " + wanted);
}

// One empty value for each type (0, false, an empty text or list) that lasts as long as the
// program, so getters can return a reference even when there is nothing to refer to.
template<class T>
const T& Shared() {
    static const T empty{};
    return empty;
}

// The value as a T, or a T's empty value when there is none.
template<class T>
const T& Read(const DataValue* value, std::string_view key, const char* wanted) {
    if (!value || value->isNull()) return Shared<T>();
    if (const T* found = value->As<T>()) return *found;
    Refuse(key, wanted, *value);
}

// Accepts both kinds of text, so callers needn't know which one the server chose. Anything else
// goes on to Read, which deals with missing, null and wrong values.
const std::string& ReadText(const DataValue* value, std::string_view key) {
    if (value)
        if (const auto* text = value->As<ShortText>()) return text->text;
    return Read<std::string>(value, key, "text");
}

// Stricter than Read: an element has no default, so a null or an index past the end throws.
template<class T>
const T& ReadElement(const DataArray& array, std::size_t index, const char* wanted) {
    const std::string where = "element " + std::to_string(index);
    if (index >= array.size()) throw DataTypeError(where + " is past the end of the array");
    const DataValue& value = array.values()[index];
    if (const T* found = value.As<T>()) return *found;
    Refuse(where, wanted, value);
}

// The content, ready to be changed: copied first if others share it.
template<class T>
std::vector<T>& Own(std::shared_ptr<std::vector<T>>& content) {
    // Changing shared content in place would change the other holders too. The use count is exact
    // only while no other thread copies or drops the same content.
    if (!content) {
        content = std::make_shared<std::vector<T>>();
    } else if (content.use_count() > 1) {
        content = std::make_shared<std::vector<T>>(*content);
    }
    return *content;
}
} // namespace

const char* DataValue::typeName() const {
    // In the order of the variant's types. The assertion catches a missing or surplus name, but
    // not two that are swapped.
    static constexpr const char* Names[] = {
        "null",      "bool",       "byte",        "short",        "int",        "long",
        "float",     "double",     "short text",  "bool array",   "byte array", "short array",
        "int array", "long array", "float array", "double array", "text array", "array",
        "object",    "unused",     "text"};
    static_assert(std::size(Names) == std::variant_size_v<Variant>);
    return Names[data.index()];
}

const std::vector<DataObject::Entry>& DataObject::entries() const {
    return _entries ? *_entries : Shared<std::vector<Entry>>();
}

// Searches from the back: if a server sends a key twice, the last value is used.
const DataValue* DataObject::Find(std::string_view key) const {
    const auto& all = entries();
    const auto found = std::find_if(all.rbegin(), all.rend(),
                                    [&](const Entry& entry) { return entry.key == key; });
    return found == all.rend() ? nullptr : &found->value;
}

DataObject& DataObject::Put(std::string_view key, DataValue value) {
    // Comes before the search, because it may replace the content with a copy; an entry found
    // earlier would belong to the old one. References that getters gave out before may end here as
    // well.
    auto& all = Own(_entries);
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const Entry& entry) { return entry.key == key; });
    if (found != all.end()) {
        found->value = std::move(value);
    } else {
        all.push_back({std::string(key), std::move(value)});
    }
    return *this;
}

// Takes the entries over in their order, without looking for repeated keys. An empty list leaves
// the pointer null, as in a new object.
DataObject DataObject::FromEntries(std::vector<Entry> entries) {
    DataObject object;
    if (!entries.empty())
        object._entries = std::make_shared<std::vector<Entry>>(std::move(entries));
    return object;
}

// Objects that share content are equal without a look at the entries. Otherwise the order counts
// too: the same keys and values put in another order make a different object.
bool DataObject::operator==(const DataObject& other) const {
    return _entries == other._entries || entries() == other.entries();
}

// A null entry counts as absent here, as it does for the getters, though size() includes it.
bool DataObject::Has(std::string_view key) const {
    const DataValue* value = Find(key);
    return value && !value->isNull();
}
std::size_t DataObject::size() const {
    return entries().size();
}

// A missing key gives false, just like a stored false; Has tells them apart. The same goes for the
// zeros and empty texts of the getters below.
bool DataObject::GetBool(std::string_view key) const {
    return Read<bool>(Find(key), key, "bool");
}
std::int32_t DataObject::GetInt(std::string_view key) const {
    return Read<std::int32_t>(Find(key), key, "int");
}
std::int64_t DataObject::GetLong(std::string_view key) const {
    return Read<std::int64_t>(Find(key), key, "long");
}
float DataObject::GetFloat(std::string_view key) const {
    return Read<float>(Find(key), key, "float");
}
double DataObject::GetDouble(std::string_view key) const {
    return Read<double>(Find(key), key, "double");
}
// The reference points into this object or to the shared empty text, so copy the text if it must
// outlast a change or the object.
const std::string& DataObject::GetText(std::string_view key) const {
    return ReadText(Find(key), key);
}
// Gives a pointer, unlike its neighbours, so that the caller can tell a missing object from an
// empty one.
const DataObject* DataObject::GetObject(std::string_view key) const {
    const DataValue* value = Find(key);
    return value && !value->isNull() ? &Read<DataObject>(value, key, "object") : nullptr;
}
const DataArray& DataObject::GetArray(std::string_view key) const {
    return Read<DataArray>(Find(key), key, "array");
}
const std::vector<std::int32_t>& DataObject::GetIntArray(std::string_view key) const {
    return Read<std::vector<std::int32_t>>(Find(key), key, "int array");
}
const std::vector<std::string>& DataObject::GetTextArray(std::string_view key) const {
    return Read<std::vector<std::string>>(Find(key), key, "text array");
}

// In these methods the parameter's type picks the variant's type, and so the type byte that is
// sent. PutInt with 5 takes five bytes after the key, PutLong with 5 takes nine.
DataObject& DataObject::PutBool(std::string_view key, bool value) {
    return Put(key, {value});
}
DataObject& DataObject::PutInt(std::string_view key, std::int32_t value) {
    return Put(key, {value});
}
DataObject& DataObject::PutLong(std::string_view key, std::int64_t value) {
    return Put(key, {value});
}
DataObject& DataObject::PutFloat(std::string_view key, float value) {
    return Put(key, {value});
}
DataObject& DataObject::PutDouble(std::string_view key, double value) {
    return Put(key, {value});
}
// Stores a plain string, never a ShortText, so it goes out with a four-byte length and may pass
// 65,535 bytes.
DataObject& DataObject::PutText(std::string_view key, std::string value) {
    return Put(key, {std::move(value)});
}
DataObject& DataObject::PutObject(std::string_view key, DataObject value) {
    return Put(key, {std::move(value)});
}
DataObject& DataObject::PutArray(std::string_view key, DataArray value) {
    return Put(key, {std::move(value)});
}
DataObject& DataObject::PutIntArray(std::string_view key, std::vector<std::int32_t> value) {
    return Put(key, {std::move(value)});
}
DataObject& DataObject::PutTextArray(std::string_view key, std::vector<std::string> value) {
    return Put(key, {std::move(value)});
}

const std::vector<DataValue>& DataArray::values() const {
    return _values ? *_values : Shared<std::vector<DataValue>>();
}

// Returns the array itself so that calls can be chained. As with Put, references to elements from
// before may no longer hold.
DataArray& DataArray::Add(DataValue value) {
    Own(_values).push_back(std::move(value));
    return *this;
}

// As in FromEntries, an empty list leaves the pointer null.
DataArray DataArray::FromValues(std::vector<DataValue> values) {
    DataArray array;
    if (!values.empty())
        array._values = std::make_shared<std::vector<DataValue>>(std::move(values));
    return array;
}

// Compares element by element only if the two don't share their content.
bool DataArray::operator==(const DataArray& other) const {
    return _values == other._values || values() == other.values();
}

std::size_t DataArray::size() const {
    return values().size();
}

bool DataArray::GetBool(std::size_t index) const {
    return ReadElement<bool>(*this, index, "bool");
}
std::int32_t DataArray::GetInt(std::size_t index) const {
    return ReadElement<std::int32_t>(*this, index, "int");
}
std::int64_t DataArray::GetLong(std::size_t index) const {
    return ReadElement<std::int64_t>(*this, index, "long");
}
float DataArray::GetFloat(std::size_t index) const {
    return ReadElement<float>(*this, index, "float");
}
double DataArray::GetDouble(std::size_t index) const {
    return ReadElement<double>(*this, index, "double");
}
const std::string& DataArray::GetText(std::size_t index) const {
    // The index is checked before values() is touched. One past the end falls through to
    // ReadElement, which throws with its number.
    if (index < size())
        if (const auto* text = values()[index].As<ShortText>()) return text->text;
    return ReadElement<std::string>(*this, index, "text");
}
// Can return a reference where DataObject's method returns a pointer, since a missing or null
// element throws.
const DataObject& DataArray::GetObject(std::size_t index) const {
    return ReadElement<DataObject>(*this, index, "object");
}
const DataArray& DataArray::GetArray(std::size_t index) const {
    return ReadElement<DataArray>(*this, index, "array");
}

DataArray& DataArray::AddBool(bool value) {
    return Add({value});
}
DataArray& DataArray::AddInt(std::int32_t value) {
    return Add({value});
}
DataArray& DataArray::AddLong(std::int64_t value) {
    return Add({value});
}
DataArray& DataArray::AddFloat(float value) {
    return Add({value});
}
DataArray& DataArray::AddDouble(double value) {
    return Add({value});
}
// Like PutText, adds a plain string with a four-byte length, however short it is.
DataArray& DataArray::AddText(std::string value) {
    return Add({std::move(value)});
}
DataArray& DataArray::AddObject(DataObject value) {
    return Add({std::move(value)});
}
DataArray& DataArray::AddArray(DataArray value) {
    return Add({std::move(value)});
}

} // namespace services
