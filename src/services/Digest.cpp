/*
 * Hashes text with one of OpenSSL's digests and writes the bytes as hexadecimal; the public hashes
 * differ just in the algorithm that they pass on.
 */
#include "services/Digest.h"

#include <openssl/evp.h>
#include <stdexcept>

namespace services {

std::string Hex(std::span<const unsigned char> bytes) {
    std::string hex;
    for (const unsigned char byte : bytes) {
        // The high half comes first: the byte 0x4F gives "4", then "f".
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

static std::string Digest(std::string_view text, const EVP_MD* kind) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    // Sets size to the bytes really written, 16 for MD5, so that the unused rest of the buffer
    // stays out of the text.
    if (!EVP_Digest(text.data(), text.size(), digest, &size, kind, nullptr))
        throw std::runtime_error("a digest is not available");
    return Hex({digest, size});
}

std::string Md5(std::string_view text) {
    return Digest(text, EVP_md5());
}

std::string Sha256(std::string_view text) {
    return Digest(text, EVP_sha256());
}

} // namespace services
