/*
 * Hashes a text in one OpenSSL call and spells each byte of the result as two digits, high half
 * first, so the byte 10 becomes "0a".
 */
#include "services/gameserver/Digest.h"

#include <openssl/evp.h>
#include <stdexcept>

namespace services {

std::string Md5(std::string_view text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    if (!EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr))
        throw std::runtime_error("MD5 is not available");
    std::string hex;
    for (unsigned int i = 0; i < size; ++i) {
        hex += "0123456789abcdef"[digest[i] >> 4];
        hex += "0123456789abcdef"[digest[i] & 15];
    }
    return hex;
}

} // namespace services
