#pragma once
#include "platform/assets/Asset.h"
#include "platform/base/Fields.h"

// The sum of a file's bytes, by which its version is known.
class Hash128 {
public:
    Hash128() = default;
    explicit Hash128(std::string_view bytes);
    static Hash128 Parse(std::string_view digits);  // 32 hexadecimal digits; throws what is none
    std::string Text() const;
    friend bool operator==(const Hash128&, const Hash128&) = default;

private:
    std::array<unsigned char, 16> m_bits{};
};

// Every bundle of a package, by lower-case name.
struct Manifest : Asset {
    static constexpr const char* fileName = "manifest.json";  // its path in its bundle
    static constexpr const char* signatureFile = "manifest.sig.txt";  // beside it
    struct Entry {
        FIELDS(Entry, void, name, hash, needs)
        std::string name, hash;
        std::vector<std::string> needs;
        bool operator==(const Entry&) const = default;
    };
    static Owned<Manifest> Read(std::string_view json);

    std::vector<std::string> Names() const;
    std::vector<std::string> Dependencies(const std::string& bundle) const;  // all, also those of its own: these come first
    Hash128 Hash(const std::string& bundle) const;  // all zero for one that it does not list
    std::string Print() const;

    std::vector<Entry> bundles;

private:
    const Entry* Find(const std::string& bundle) const;
};

// Whether the owner of that key has signed these very bytes (Ed25519). Key and signature raw, or as hexadecimal digits.
bool Signed(std::string_view bytes, std::string_view signature, std::string_view publicKey);
