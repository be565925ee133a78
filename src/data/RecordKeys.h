#pragma once

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/Record.h"
#include "services/gameserver/DataObject.h"

#include <concepts>
#include <exception>
#include <string>
#include <string_view>
#include <type_traits>

// For the .cpp of a record. One list of keys serves reading and writing:
//
//     template<>
//     struct Describe<SeatUnit> {
//         static constexpr RecordInfo Info{"SeatUnit"};
//         static void Keys(auto& key, auto& r) {
//             key("userId", r.userId);
//             key("idInstance", r.idInstance);
//         }
//         static void Finish(SeatUnit& r); // optional: after reading; may throw
//     };
//     DEFINE_RECORD(SeatUnit);
template<class T>
struct Describe;

struct RecordInfo {
    std::string_view name; // what logs call the class

    // An unreadable element of a list is logged as this text, followed by the value of this key.
    std::string_view invalid = "Invalid idItem:";
    std::string_view idKey = "idItem";

    // True: a missing object is no error, and isn't logged.
    bool mayBeAbsent = false;
};

// If an inner record cannot be read, the record that contains it cannot be read either. For lists,
// a class can avoid that by defining `static T Unreadable();`: this stand-in takes the place of the
// unreadable element, so that the others keep their indices.
template<class T>
concept HasStandIn = requires {
    { T::Unreadable() } -> std::same_as<T>;
};

std::vector<std::int32_t> ReadInts(const services::DataObject& in, std::string_view key);

// Null: the element isn't an object.
const services::DataObject* ObjectAt(const services::DataArray& array, std::size_t index);
void LogUnreadable(const RecordInfo& info);
void LogInvalidElement(const RecordInfo& info, const services::DataArray& array, std::size_t index);

// --- Values ---
// For a type that is sent in a special form, overload ReadValue and WriteValue.

template<class T>
void ReadValue(const services::DataObject& in, std::string_view key, T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        value = in.GetBool(key);
    } else if constexpr (std::is_enum_v<T>) {
        value = static_cast<T>(in.GetInt(key));
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
        value = in.GetInt(key);
    } else if constexpr (std::is_same_v<T, std::int64_t>) {
        value = in.GetLong(key);
    } else if constexpr (std::is_same_v<T, float>) {
        value = in.GetFloat(key);
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = in.GetText(key);
    } else if constexpr (std::is_same_v<T, std::vector<std::int32_t>>) {
        value = ReadInts(in, key);
    } else if (const services::DataObject* object = in.GetObject(key)) {
        value = ReadRecord<T>(*object);
    }
}

template<class T>
void ReadValue(const services::DataObject& in, std::string_view key, std::optional<T>& value) {
    value.reset();
    if (in.Has(key)) ReadValue(in, key, value.emplace());
}

template<class T>
requires(!std::is_arithmetic_v<T>) void ReadValue(const services::DataObject& in,
                                                  std::string_view key, std::vector<T>& value) {
    if constexpr (std::is_same_v<T, std::string>) {
        value = in.GetTextArray(key);
    } else {
        value = ReadInnerRecords<T>(in.GetArray(key));
    }
}

template<class T>
void WriteValue(services::DataObject& out, std::string_view key, const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        out.PutBool(key, value);
    } else if constexpr (std::is_enum_v<T>) {
        out.PutInt(key, static_cast<std::int32_t>(value));
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
        out.PutInt(key, value);
    } else if constexpr (std::is_same_v<T, std::int64_t>) {
        out.PutLong(key, value);
    } else if constexpr (std::is_same_v<T, float>) {
        out.PutFloat(key, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        out.PutText(key, value);
    } else if constexpr (std::is_same_v<T, std::vector<std::int32_t>>) {
        out.PutIntArray(key, value);
    } else {
        out.PutObject(key, ToTrama(value));
    }
}

template<class T>
void WriteValue(services::DataObject& out, std::string_view key, const std::optional<T>& value) {
    if (value) WriteValue(out, key, *value);
}

template<class T>
requires(!std::is_arithmetic_v<T>) void WriteValue(services::DataObject& out, std::string_view key,
                                                   const std::vector<T>& value) {
    if constexpr (std::is_same_v<T, std::string>) {
        out.PutTextArray(key, value);
    } else {
        out.PutArray(key, ListToTrama(value));
    }
}

// --- Visitors ---
// The visitors are in an unnamed namespace, since each .cpp may have its own overloads of ReadValue
// and WriteValue.

namespace {

struct KeyReader {
    const services::DataObject& in;

    template<class T>
    void operator()(std::string_view key, T& value) {
        ReadValue(in, key, value);
    }
    // A record without this key cannot be read.
    template<class T>
    void Required(std::string_view key, T& value) {
        if (!in.Has(key)) throw services::DataTypeError(std::string(key) + " is missing");
        ReadValue(in, key, value);
    }
    // Read from the server, never written.
    template<class T>
    void ReadOnly(std::string_view key, T& value) {
        ReadValue(in, key, value);
    }
    // Logs and leaves out what cannot be read; the rest of the record is read all the same.
    template<class T>
    void Leniently(std::string_view key, std::vector<T>& records) {
        records = ListFromTrama<T>(in.GetArray(key));
    }
    template<class T>
    void Leniently(std::string_view key, std::optional<T>& record) {
        record = FromTrama<T>(in.GetObject(key));
    }
    template<class T>
    void Leniently(std::string_view key, T& value) {
        try {
            ReadValue(in, key, value);
        } catch (const services::DataTypeError& error) {
            Qelm_DebugConsole::ErrorLog("Record:Leniently", error.what());
        }
    }
};

struct KeyWriter {
    services::DataObject& out;

    template<class T>
    void operator()(std::string_view key, const T& value) {
        WriteValue(out, key, value);
    }
    template<class T>
    void Required(std::string_view key, const T& value) {
        WriteValue(out, key, value);
    }
    template<class T>
    void ReadOnly(std::string_view, const T&) {}
    template<class T>
    void Leniently(std::string_view key, const T& value) {
        WriteValue(out, key, value);
    }
};

} // namespace

// --- The functions of Record.h ---

template<class T>
T ReadRecord(const services::DataObject& object) {
    T record;
    KeyReader reader{object};
    Describe<T>::Keys(reader, record);
    if constexpr (requires { Describe<T>::Finish(record); }) Describe<T>::Finish(record);
    return record;
}

template<class T>
std::vector<T> ReadInnerRecords(const services::DataArray& array) {
    std::vector<T> records;
    records.reserve(array.size());
    for (std::size_t i = 0; i < array.size(); ++i) {
        if constexpr (HasStandIn<T>) {
            auto record = FromTrama<T>(&array.GetObject(i));
            records.push_back(record ? std::move(*record) : T::Unreadable());
        } else {
            records.push_back(ReadRecord<T>(array.GetObject(i)));
        }
    }
    return records;
}

template<class T>
std::optional<T> FromTrama(const services::DataObject* object) {
    if (!object && Describe<T>::Info.mayBeAbsent) return std::nullopt;
    try {
        if (object) return ReadRecord<T>(*object);
    } catch (const std::exception&) {
    }
    LogUnreadable(Describe<T>::Info);
    return std::nullopt;
}

template<class T>
std::vector<T> ListFromTrama(const services::DataArray& array) {
    std::vector<T> records;
    records.reserve(array.size());
    for (std::size_t i = 0; i < array.size(); ++i) {
        if (auto record = FromTrama<T>(ObjectAt(array, i))) {
            records.push_back(std::move(*record));
        } else {
            LogInvalidElement(Describe<T>::Info, array, i);
        }
    }
    return records;
}

template<class T>
services::DataObject ToTrama(const T& record) {
    services::DataObject object;
    KeyWriter writer{object};
    Describe<T>::Keys(writer, record);
    return object;
}

template<class T>
services::DataArray ListToTrama(const std::vector<T>& records) {
    services::DataArray array;
    for (const T& record : records) {
        if constexpr (HasStandIn<T>) {
            if (record.isUnreadable()) continue;
        }
        array.AddObject(ToTrama(record));
    }
    return array;
}

#define DEFINE_RECORD(T) RECORD_FUNCTIONS(, T)
