#pragma once
#include <string>
#include <string_view>

// One character each; bytes that are no UTF-8 become U+FFFD.
std::u32string ToCharacters(std::string_view text);
std::string ToUtf8(std::u32string_view characters);
