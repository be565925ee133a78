/*
 * Makes random texts from the system's generator, and the SHA-256 hashes that can be given away in
 * their place.
 */
#include "services/signin/NonceGenerator.h"

#include "services/Digest.h"

#include <random>
#include <stdexcept>

namespace services {

std::string NonceGenerator::GenerateRandomString(int length) {
    static constexpr std::string_view Letters =
        "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz-.";
    // 64 divides the generator's 2^32 values evenly, so the remainder favours no letter; 62
    // letters would make some likelier.
    static_assert(Letters.size() == 64);
    if (length <= 0) throw std::invalid_argument("Expected nonce to have positive length");
    std::random_device random; // the system's generator, which nobody can predict
    std::string text;
    while (text.size() < std::size_t(length)) {
        text += Letters[random() % Letters.size()];
    }
    return text;
}

std::string NonceGenerator::GenerateSHA256NonceFromRawNonce(std::string_view rawNonce) {
    return Sha256(rawNonce);
}

} // namespace services
