#pragma once
#include <string>
#include <string_view>

// Convert between UTF-8 and code points. Invalid input becomes U+FFFD.
std::u32string ToCharacters(std::string_view text);
std::string ToUtf8(std::u32string_view characters);
