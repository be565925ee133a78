#pragma once

#include <string>
#include <string_view>

namespace services {

// Lower-case hexadecimal.
std::string Md5(std::string_view text);

} // namespace services
