#include "services/signin/NonceGenerator.h"

#include <openssl/evp.h>

#include <random>
#include <stdexcept>

namespace services {

std::string NonceGenerator::GenerateRandomString(int length) {
    static constexpr std::string_view Letters =
        "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz-.";
    static_assert(Letters.size() == 64);
    if (length <= 0) throw std::invalid_argument("Expected nonce to have positive length");
    std::random_device random; // of the system: nobody can guess what comes next
    std::string text;
    while (text.size() < std::size_t(length)) {
        text += Letters[random() % Letters.size()];
    }
    return text;
}

std::string NonceGenerator::GenerateSHA256NonceFromRawNonce(std::string_view rawNonce) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    if (!EVP_Digest(rawNonce.data(), rawNonce.size(), digest, &size, EVP_sha256(), nullptr)) {
        throw std::runtime_error("SHA-256 is not available");
    }
    std::string hex;
    for (unsigned int i = 0; i < size; ++i) {
        hex += "0123456789abcdef"[digest[i] >> 4];
        hex += "0123456789abcdef"[digest[i] & 15];
    }
    return hex;
}

} // namespace services
