#pragma once
#include <optional>
#include <string>

// AES-256-GCM encryption. The key is random, created on first use, and stored in `keyFolder`.
std::string Encrypt(const std::string& text, const std::string& keyFolder);  // empty if no key can be created or stored
// Returns nothing if the bytes were modified, or encrypted with another key.
std::optional<std::string> Decrypt(const std::string& bytes, const std::string& keyFolder);
