#pragma once

#include <span>
#include <string>
#include <string_view>

namespace services {

// These return lower-case hexadecimal.
std::string Hex(std::span<const unsigned char> bytes);
std::string Md5(std::string_view text);
std::string Sha256(std::string_view text);

} // namespace services
