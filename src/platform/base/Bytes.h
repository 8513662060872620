#pragma once
#include <span>
#include <string>
#include <string_view>

std::string ToHex(std::string_view bytes);
std::string FromHex(std::string_view digits);  // throws if the text is not hexadecimal
void Xor(std::span<char> bytes, std::string_view key);  // repeats the key; an empty key changes nothing
