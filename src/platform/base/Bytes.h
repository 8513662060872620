#pragma once
#include <span>
#include <string>
#include <string_view>

std::string ToHex(std::string_view bytes);
std::string FromHex(std::string_view digits);  // throws what is none
void Xor(std::span<char> bytes, std::string_view key);  // its own inverse; without a key the bytes stay
