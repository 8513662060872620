#include "platform/base/Bytes.h"

#include <stdexcept>

std::string ToHex(std::string_view bytes) {
    static const char digits[] = "0123456789abcdef";
    std::string text;
    for (char c : bytes) {
        text += digits[static_cast<unsigned char>(c) >> 4];
        text += digits[c & 15];
    }
    return text;
}

std::string FromHex(std::string_view digits) {
    auto value = [](char c) {
        if (c >= '0' && c <= '9') return c - '0';
        if (c >= 'a' && c <= 'f') return c - 'a' + 10;
        if (c >= 'A' && c <= 'F') return c - 'A' + 10;
        throw std::runtime_error("not a hexadecimal number");
    };
    if (digits.size() % 2) throw std::runtime_error("not a hexadecimal number");
    std::string bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2) bytes += static_cast<char>(value(digits[i]) << 4 | value(digits[i + 1]));
    return bytes;
}

void Xor(std::span<char> bytes, std::string_view key) {
    for (std::size_t i = 0; i < bytes.size() && !key.empty(); ++i) bytes[i] = static_cast<char>(bytes[i] ^ key[i % key.size()]);
}
