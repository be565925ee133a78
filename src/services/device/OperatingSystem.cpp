/*
 * Joins the kernel's name and release from uname, as in "Linux 6.1.0".
 */
#include "services/device/OperatingSystem.h"

#include <sys/utsname.h>

namespace services {

std::string OperatingSystem() {
    utsname system;
    if (uname(&system) != 0) return "unknown";
    return std::string(system.sysname) + " " + system.release;
}

} // namespace services
