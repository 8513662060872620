#include "platform/assets/Manifest.h"

#include <openssl/evp.h>

#include <set>

#include "platform/assets/AssetKind.h"
#include "platform/base/Bytes.h"

Hash128::Hash128(std::string_view bytes) {
    unsigned char sum[EVP_MAX_MD_SIZE];
    if (EVP_Digest(bytes.data(), bytes.size(), sum, nullptr, EVP_sha256(), nullptr) != 1)
        throw std::runtime_error("the hash cannot be computed");
    std::copy_n(sum, m_bits.size(), m_bits.begin());
}

Hash128 Hash128::Parse(std::string_view digits) {
    std::string bytes = FromHex(digits);
    Hash128 hash;
    if (bytes.size() != hash.m_bits.size()) throw std::runtime_error("a hash must have 32 digits");
    std::copy(bytes.begin(), bytes.end(), hash.m_bits.begin());
    return hash;
}

std::string Hash128::Text() const { return ToHex({reinterpret_cast<const char*>(m_bits.data()), m_bits.size()}); }

Owned<Manifest> Manifest::Read(std::string_view json) {
    auto manifest = MakeOwned<Manifest>();
    JsonText text(json);
    auto bundles = text.Root().Find("bundles");
    if (!bundles) throw std::runtime_error("it is not a manifest");
    bundles->Items([&](JsonView entry) {
        ReadRecord(manifest->bundles.emplace_back(), entry);
        Hash128::Parse(manifest->bundles.back().hash);
    });
    return manifest;
}

std::string Manifest::Print() const {
    std::string text = "{\"bundles\":[";
    for (const Entry& entry : bundles) text += (text.ends_with('[') ? "" : ",") + Json::From(entry);
    return text + "]}";
}

const Manifest::Entry* Manifest::Find(const std::string& bundle) const {
    auto found = std::find_if(bundles.begin(), bundles.end(), [&](const Entry& entry) { return entry.name == bundle; });
    return found == bundles.end() ? nullptr : &*found;
}

std::vector<std::string> Manifest::Names() const {
    std::vector<std::string> names;
    for (const Entry& entry : bundles) names.push_back(entry.name);
    return names;
}

std::vector<std::string> Manifest::Dependencies(const std::string& bundle) const {
    std::vector<std::string> all;
    std::set<std::string> seen;
    auto visit = [&](auto& self, const std::string& name) -> void {
        const Entry* entry = Find(name);
        if (!entry || !seen.insert(name).second) return;  // also ends circular dependencies
        for (const std::string& needed : entry->needs) {
            self(self, needed);
            if (needed != bundle && std::find(all.begin(), all.end(), needed) == all.end()) all.push_back(needed);
        }
    };
    visit(visit, bundle);
    return all;
}

Hash128 Manifest::Hash(const std::string& bundle) const {
    const Entry* entry = Find(bundle);
    return entry ? Hash128::Parse(entry->hash) : Hash128();
}

// Returns the bytes of a key or signature that may be given in hexadecimal digits. `size`: its length in bytes.
static std::string ToBytes(std::string_view text, std::size_t size) {
    return text.size() == size ? std::string(text) : FromHex(text);
}

bool VerifySignature(std::string_view bytes, std::string_view signature, std::string_view publicKey) try {
    const std::string key = ToBytes(publicKey, 32);
    const std::string sign = ToBytes(signature, 64);
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> owner(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, reinterpret_cast<const unsigned char*>(key.data()), key.size()),
        &EVP_PKEY_free);
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    if (!owner || !context || EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, owner.get()) != 1) return false;
    return EVP_DigestVerify(context.get(), reinterpret_cast<const unsigned char*>(sign.data()), sign.size(),
                            reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()) == 1;
} catch (const std::exception&) {
    return false;
}

static const bool registered = AssetKind::Add<Manifest>(
    {Manifest::fileName}, [](AssetKind::File&& file) -> Owned<Asset> { return Manifest::Read(file.bytes); });
