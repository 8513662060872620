#pragma once
#include <optional>
#include <string>

// AES-256-GCM under a random key, made on first use and kept beside what it hides.
std::string Encrypt(const std::string& text, const std::string& keyFolder);  // empty when no key can be made or kept
std::optional<std::string> Decrypt(const std::string& bytes,
                                   const std::string& keyFolder);  // empty when changed, or under another key
