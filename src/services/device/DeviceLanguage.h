#pragma once

#include <string>

namespace services {

// The device's language as its two- or three-letter code, lower case ("sv"); empty if unknown.
std::string DeviceLanguage();

} // namespace services
