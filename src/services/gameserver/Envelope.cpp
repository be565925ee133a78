/*
 * Packs a message under the keys c (one byte), a (two bytes) and p, and unpacks it again. Absent
 * numbers open as 0 and an absent payload as an empty object.
 */
#include "services/gameserver/Envelope.h"

#include "services/gameserver/DataValue.h"

namespace services {

DataObject Envelope::Wrap(Controller controller, Action action, DataObject payload) {
    return DataObject{}
        .Put("c", {static_cast<std::int8_t>(controller)})
        .Put("a", {static_cast<std::int16_t>(action)})
        .PutObject("p", std::move(payload));
}

Envelope Envelope::Open(const DataObject& message) {
    const DataObject* payload = message.GetObject("p");
    return {Number(message, "c"), Number(message, "a"), payload ? *payload : DataObject{}};
}

int Envelope::Number(const DataObject& object, std::string_view key) {
    const DataValue* value = object.Find(key);
    if (!value) return 0;
    // GetInt throws for a byte or a short, so these are tried first.
    if (const auto* byte = value->As<std::int8_t>()) return *byte;
    if (const auto* number = value->As<std::int16_t>()) return *number;
    return object.GetInt(key);
}

} // namespace services
