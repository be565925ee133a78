#pragma once

#include <string>
#include <string_view>

namespace services {

// Ties what a sign-in provider hands out to the attempt that asked for it: the provider gets the
// hash, the cloud's sign-in service the nonce itself, and compares.
struct NonceGenerator {
    static std::string GenerateRandomString(int length);
    static std::string GenerateSHA256NonceFromRawNonce(std::string_view rawNonce); // hexadecimal
};

} // namespace services
