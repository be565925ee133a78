#pragma once

#include <string>

namespace services {

// The device's operating system and its version, as analytics and the login record name it.
std::string OperatingSystem();

} // namespace services
