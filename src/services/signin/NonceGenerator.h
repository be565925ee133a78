#pragma once

#include <string>
#include <string_view>

namespace services {

// Ties a sign-in provider's credential to the attempt that asked for it. The provider gets the
// nonce's hash; the cloud's sign-in service gets the nonce itself, and compares the two.
struct NonceGenerator {
    static std::string GenerateRandomString(int length);
    static std::string GenerateSHA256NonceFromRawNonce(std::string_view rawNonce); // hexadecimal
};

} // namespace services
