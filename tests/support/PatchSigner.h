#pragma once
#include <openssl/evp.h>

#include <memory>
#include <string>

#include "platform/base/Bytes.h"

// Signs patches and bundle lists as the game's owner does, with a new key or with a package's private key in hexadecimal digits.
class PatchSigner {
public:
    PatchSigner() : m_key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), &EVP_PKEY_free) {}
    explicit PatchSigner(const std::string& digits) : m_key(Read(FromHex(digits)), &EVP_PKEY_free) {}

    std::string PublicKey() const {
        std::string raw(32, '\0');
        std::size_t size = raw.size();
        EVP_PKEY_get_raw_public_key(m_key.get(), reinterpret_cast<unsigned char*>(raw.data()), &size);
        return raw;
    }

    std::string Sign(const std::string& bytes) const {
        std::string signature(64, '\0');
        std::size_t size = signature.size();
        std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
        EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, m_key.get());
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &size,
                       reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
        return signature;
    }

private:
    static EVP_PKEY* Read(const std::string& raw) {
        return EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, reinterpret_cast<const unsigned char*>(raw.data()),
                                            raw.size());
    }

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> m_key;
};
