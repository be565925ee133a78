/*
 * Holds the parts of record reading that don't depend on the record's type: number lists, access
 * to list elements, and the logging that ListFromTrama and FromTrama use for what they can't read.
 */
#include "data/RecordKeys.h"

#include "services/gameserver/DataValue.h"

// Numbers come as an array of ints, or as a list whose values are ints.
std::vector<std::int32_t> ReadInts(const services::DataObject& in, std::string_view key) {
    const services::DataValue* value = in.Find(key);
    const auto* list = value ? value->As<services::DataArray>() : nullptr;
    if (!list) return in.GetIntArray(key);
    std::vector<std::int32_t> ints;
    for (std::size_t i = 0; i < list->size(); ++i) {
        ints.push_back(list->GetInt(i));
    }
    return ints;
}

// The index must be below the array's size. A null result makes ListFromTrama log the element and
// go on with the next one.
const services::DataObject* ObjectAt(const services::DataArray& array, std::size_t index) {
    return array.values()[index].As<services::DataObject>();
}

void LogUnreadable(const RecordInfo& info) {
    Qelm_DebugConsole::ErrorLog(std::string(info.name) + ":FromTrama");
}

void LogInvalidElement(const RecordInfo& info, const services::DataArray& array,
                       std::size_t index) {
    std::string message(info.invalid);
    // Fetching the id can fail for the same reason as the record did; the message is then logged
    // without it.
    try {
        const services::DataObject& object = array.GetObject(index);
        // A userId is text, while the other id keys are read as ints.
        if (info.idKey == "userId") {
            message += object.GetText(info.idKey);
        } else if (!info.idKey.empty()) {
            message += std::to_string(object.GetInt(info.idKey));
        }
    } catch (const std::exception&) {
        // The id is not readable either.
    }
    Qelm_DebugConsole::ErrorLog(std::string(info.name) + ":ListFromTrama", message);
}
