#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

struct zip;

// Reads a zip file from memory. Throws if the file is damaged.
class ZipReader {
public:
    explicit ZipReader(std::string bytes);
    ZipReader(const ZipReader&) = delete;
    ZipReader& operator=(const ZipReader&) = delete;
    ~ZipReader();
    bool Has(const std::string& name) const { return m_entries.contains(name); }
    // Throws if the file is missing, does not match its checksum, or is larger than `maxSize`: a damaged or malicious size must
    // not exhaust the memory.
    std::string Read(const std::string& name, std::uint64_t maxSize = 512 << 20) const;
    const std::unordered_map<std::string, std::uint64_t>& Entries() const { return m_entries; }  // from names to indices

private:
    std::string m_bytes;
    zip* m_zip;
    std::unordered_map<std::string, std::uint64_t> m_entries;
};
