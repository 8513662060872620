#include <fcntl.h>
#include <openssl/evp.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <sstream>
#include <stdexcept>

#include "Package.h"
#include "platform/base/Bytes.h"

using KeyPair = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;

// Returns the public or the private half of the key, depending on the function that reads it.
static std::string RawKey(int (*read)(const EVP_PKEY*, unsigned char*, std::size_t*), const EVP_PKEY* key) {
    std::string bytes(32, '\0');
    std::size_t size = bytes.size();
    if (!key || read(key, reinterpret_cast<unsigned char*>(bytes.data()), &size) != 1 || size != 32)
        throw std::runtime_error("no Ed25519 key");
    return ToHex(bytes);
}

static KeyPair Open(const std::string& privateKey) {
    std::string raw = FromHex(privateKey);
    return {
        EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, reinterpret_cast<const unsigned char*>(raw.data()), raw.size()),
        &EVP_PKEY_free};
}

static std::string ReadKey(const std::string& file) {
    std::string digits;
    std::istringstream(ReadFile(file)) >> digits;  // ignores a line break that was added when the file was copied
    if (digits.size() != 64 || digits.find_first_not_of("0123456789abcdef") != digits.npos)
        throw std::runtime_error(file + " is not a key created by this tool");
    return digits;
}

std::string PrivateKey(const std::string& file) {
    if (std::filesystem::exists(file)) return ReadKey(file);
    std::string digits =
        RawKey(&EVP_PKEY_get_raw_private_key, KeyPair(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), &EVP_PKEY_free).get());
    std::filesystem::create_directories(std::filesystem::absolute(file).parent_path());
    int out = open(file.c_str(), O_CREAT | O_WRONLY | O_EXCL, 0600);  // readable by the owner only
    if (out < 0 || write(out, digits.data(), digits.size()) != static_cast<ssize_t>(digits.size()))
        throw std::runtime_error(file + " cannot be written");
    close(out);
    // Tells the developer, as clients that were shipped with another key reject packages signed with this one.
    std::fprintf(stderr, "pack: created a new key, %s\n", file.c_str());
    return digits;
}

std::string PublicKey(const std::string& privateKey) { return RawKey(&EVP_PKEY_get_raw_public_key, Open(privateKey).get()); }

std::string Sign(const std::string& bytes, const std::string& privateKey) {
    KeyPair key = Open(privateKey);
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    std::string signature(64, '\0');
    std::size_t size = signature.size();
    if (EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &size,
                       reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()) != 1)
        throw std::runtime_error("cannot sign");
    return ToHex(signature);
}
