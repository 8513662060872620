/*
 * Encrypts and decrypts strings with AES-256-GCM, using a random key kept in a file. Encrypt
 * creates the key if there is none of the right size and returns nonce, tag and encrypted text
 * joined in this order; Decrypt splits them at the same offsets and never creates a key. Both use
 * Convert, which can work in place because GCM keeps the length.
 */
#include "platform/prefs/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>

#include "platform/files/Files.h"

static constexpr std::size_t kKeySize = 32, kNonceSize = 12, kTagSize = 16;
using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

static unsigned char* Bytes(std::string& text, std::size_t from = 0) {
    return reinterpret_cast<unsigned char*>(text.data()) + from;
}

static std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    // An empty string signals failure; the callers check for it.
    if (RAND_bytes(Bytes(bytes), static_cast<int>(count)) != 1) bytes.clear();
    return bytes;
}

static std::string KeyFile(const std::string& folder) { return folder + "/secrets.key"; }

namespace {
// The values matter: OpenSSL expects 0 for decrypting and 1 for encrypting.
enum Direction { Decrypting, Encrypting };
}  // namespace

// Converts `text` in place. Encrypting sets `tag`, decrypting fails unless it matches.
static bool Convert(Direction direction, std::string key, std::string nonce, std::string& text, std::string& tag) {
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    if (!context || EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce), direction) != 1)
        return false;
    const int tagSize = static_cast<int>(kTagSize);
    if (direction == Decrypting && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, tagSize, Bytes(tag)) != 1)
        return false;
    int length = 0, rest = 0;
    // Overwrites the text before the tag has been checked, so the result may only be used if
    // Convert returns true.
    if (EVP_CipherUpdate(context.get(), Bytes(text), &length, Bytes(text), static_cast<int>(text.size())) != 1) return false;
    if (EVP_CipherFinal_ex(context.get(), Bytes(text, static_cast<std::size_t>(length)), &rest) != 1) return false;
    // The tag exists only after the final call.
    return direction == Decrypting || EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, tagSize, Bytes(tag)) == 1;
}

std::string Encrypt(const std::string& text, const std::string& keyFolder) {
    std::string key = Files::Read(KeyFile(keyFolder)).value_or("");
    if (key.size() != kKeySize) {
        // Replaces a key of the wrong size as well; data encrypted with an earlier key can then no
        // longer be decrypted.
        key = RandomBytes(kKeySize);
        if (key.empty() || !Files::Write(KeyFile(keyFolder), key)) return "";
    }
    // GCM requires a new nonce for each message under the same key.
    const std::string nonce = RandomBytes(kNonceSize);
    std::string encrypted = text;
    std::string tag(kTagSize, '\0');
    if (nonce.empty() || !Convert(Encrypting, key, nonce, encrypted, tag)) return "";
    return nonce + tag + encrypted;
}

std::optional<std::string> Decrypt(const std::string& bytes, const std::string& keyFolder) {
    auto key = Files::Read(KeyFile(keyFolder));
    // An empty text gives 12 + 16 = 28 bytes, the shortest valid input.
    if (!key || key->size() != kKeySize || bytes.size() < kNonceSize + kTagSize) return std::nullopt;
    std::string tag = bytes.substr(kNonceSize, kTagSize);
    std::string text = bytes.substr(kNonceSize + kTagSize);
    if (!Convert(Decrypting, *key, bytes.substr(0, kNonceSize), text, tag)) return std::nullopt;
    return text;
}
