#pragma once
#include "platform/assets/Asset.h"
#include "platform/base/Fields.h"

// The hash of a file's bytes, which identifies its version.
class Hash128 {
public:
    Hash128() = default;
    explicit Hash128(std::string_view bytes);
    static Hash128 Parse(std::string_view digits);  // throws unless there are 32 hexadecimal digits
    std::string Text() const;
    friend bool operator==(const Hash128&, const Hash128&) = default;

private:
    std::array<unsigned char, 16> m_bits{};
};

// The list of a package's bundles, by their names in lower case.
struct Manifest : Asset {
    static constexpr const char* fileName = "manifest.json";  // its path in its bundle
    static constexpr const char* signatureFile = "manifest.sig.txt";  // in the same bundle
    struct Entry {
        FIELDS(Entry, void, name, hash, needs)
        std::string name, hash;
        std::vector<std::string> needs;
        bool operator==(const Entry&) const = default;
    };
    static Owned<Manifest> Read(std::string_view json);

    std::vector<std::string> Names() const;
    std::vector<std::string> Dependencies(const std::string& bundle) const;  // also indirect ones; each after those that it needs
    Hash128 Hash(const std::string& bundle) const;  // all zero for an unknown bundle
    std::string Print() const;

    std::vector<Entry> bundles;

private:
    const Entry* Find(const std::string& bundle) const;
};

// Verifies an Ed25519 signature of the bytes. Key and signature can be raw or in hexadecimal digits.
bool VerifySignature(std::string_view bytes, std::string_view signature, std::string_view publicKey);
