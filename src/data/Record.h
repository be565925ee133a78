#pragma once

#include <optional>
#include <vector>

namespace services {
class DataArray;
class DataObject;
} // namespace services

// These functions read the records that the game server sends, and write those that it receives. A
// record needs one list of its keys in its .cpp (RecordKeys.h), and RECORD(Name); after its struct
// if other files that include RecordKeys.h use it.
//
// Reading never throws: what cannot be read is logged under "Class:FromTrama" and left out.

template<class T>
std::optional<T> FromTrama(const services::DataObject* object);

template<class T>
std::optional<T> FromTrama(const services::DataObject& object) {
    return FromTrama<T>(&object);
}

template<class T>
std::vector<T> ListFromTrama(const services::DataArray& array);

template<class T>
services::DataObject ToTrama(const T& record);

template<class T>
services::DataArray ListToTrama(const std::vector<T>& records);

// For records inside records. These two throw if something cannot be read.
template<class T>
T ReadRecord(const services::DataObject& object);
template<class T>
std::vector<T> ReadInnerRecords(const services::DataArray& array);

#define RECORD_FUNCTIONS(prefix, T)                                                                \
    prefix template std::optional<T> FromTrama<T>(const services::DataObject*);                    \
    prefix template std::vector<T> ListFromTrama<T>(const services::DataArray&);                   \
    prefix template services::DataObject ToTrama<T>(const T&);                                     \
    prefix template services::DataArray ListToTrama<T>(const std::vector<T>&);                     \
    prefix template T ReadRecord<T>(const services::DataObject&);                                  \
    prefix template std::vector<T> ReadInnerRecords<T>(const services::DataArray&)

#define RECORD(T) RECORD_FUNCTIONS(extern, T)
