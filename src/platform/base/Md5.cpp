/*
 * Hashes the bytes with OpenSSL's one-shot digest call and returns the digest as hexadecimal text;
 * throws if OpenSSL reports a failure.
 */
#include "platform/base/Md5.h"

#include <openssl/evp.h>

#include <stdexcept>

#include "platform/base/Bytes.h"

std::string Md5(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &length, EVP_md5(), nullptr))
        throw std::runtime_error("MD5 is not available");
    return ToHex({reinterpret_cast<const char*>(digest), length});
}
