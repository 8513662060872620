#pragma once
#include <charconv>
#include <optional>
#include <string>

// Returns the number if the text consists of exactly one whole number, otherwise nothing.
template <class Number = int>
std::optional<Number> ParseInt(const std::string& text) {
    Number number = 0;
    const char* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}
