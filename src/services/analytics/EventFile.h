#pragma once

#include "services/analytics/EventParameters.h"

#include <filesystem>
#include <string_view>

namespace services {

// A computer has no analytics services. Events for them are kept in a file that only this user may
// read, one line of JSON for each:
//
//     {"service":"OSTRAND","event":"custom_item_buy","idItem":"12","price":65.0}
class EventFile {
public:
    // Later runs append to the file until it is large. Events before this call are dropped.
    static void Open(std::filesystem::path file);
    static void Write(std::string_view service, std::string_view event,
                      const EventParameters& parameters);
};

} // namespace services
