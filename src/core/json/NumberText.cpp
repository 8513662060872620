#include "core/json/NumberText.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstring>

// Fast path for numbers with at most five decimals, as most in messages are. Returns an empty text for all others.
static std::string_view PrintShort(double number, NumberText& to) {
    double size = std::abs(number), scaled = std::round(size * 1e5);
    if (!(size >= 1e-4 && size < 1e9) || scaled / 1e5 != size) return {};
    char* end = to + sizeof to;
    char* at = end;
    auto digits = static_cast<std::uint64_t>(scaled);
    int decimals = 5;
    for (; decimals && digits % 10 == 0; --decimals) digits /= 10;
    for (int count = 0; digits || count <= decimals; ++count, digits /= 10) {
        if (count && count == decimals) *--at = '.';
        *--at = static_cast<char>('0' + digits % 10);
    }
    if (number < 0) *--at = '-';
    return {at, end};
}

std::string_view PrintNumber(double number, NumberText& to) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    if (number == 0) return "0";  // never "-0"
    if (std::string_view text = PrintShort(number, to); !text.empty()) return text;
    char* end = std::to_chars(to, to + sizeof to, number, std::chars_format::general, 15).ptr;
    std::replace(to, end, 'e', 'E');
    return {to, end};
}

static constexpr double kPowers[] = {1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7};

// Fast path for up to eight characters: digits with at most one decimal point. They are processed in one register, with the last
// character in the highest byte. The digits and the power of ten are exact doubles, so their quotient is the nearest double.
static bool ReadShort(std::string_view text, double& number) {
    const char* start = text.data();
    const std::size_t size = text.size();
    std::uint64_t characters = 0;
    if (size > 8 || size == 0) return false;
    if (size >= 4) {
        std::uint32_t low, high;
        std::memcpy(&low, start, 4);
        std::memcpy(&high, start + size - 4, 4);
        characters = low | std::uint64_t{high} << (8 * (size - 4));
    } else {
        characters = static_cast<std::uint8_t>(start[0]) |
                     static_cast<std::uint64_t>(static_cast<std::uint8_t>(start[size / 2])) << (8 * (size / 2)) |
                     static_cast<std::uint64_t>(static_cast<std::uint8_t>(start[size - 1])) << (8 * (size - 1));
    }
    constexpr std::uint64_t zeros = 0x3030303030303030, ones = 0x0101010101010101;
    characters <<= 64 - 8 * size;
    if (size < 8) characters |= zeros >> (8 * size);
    std::uint64_t other = characters ^ (ones * '.'), point = (other - ones) & ~other & (ones * 0x80);
    int decimals = 0;
    if (point) {  // moves the digits before the point up by one byte, over the point
        if (size == 1) return false;
        int index = std::countr_zero(point) / 8;
        std::uint64_t before = (std::uint64_t{1} << (8 * index)) - 1;
        characters = (characters & ~(before << 8 | 0xFF)) | (characters & before) << 8 | '0';
        decimals = 7 - index;
    }
    // The upper half of a digit's byte is 3, even after adding 6 to it.
    if (((characters & (ones * 0xF0)) | (((characters + ones * 6) & (ones * 0xF0)) >> 4)) != (zeros | zeros >> 4)) return false;
    // Joins neighbours: first into numbers of two digits, then of four, then of eight.
    characters = (characters & (ones * 0x0F)) * 2561 >> 8;
    characters = (characters & 0x00FF00FF00FF00FF) * 6553601 >> 16;
    characters = (characters & 0x0000FFFF0000FFFF) * 42949672960001 >> 32;
    number = static_cast<double>(characters) / kPowers[decimals];
    return true;
}

std::optional<double> ReadNumber(std::string_view text) {
    double number = 0;
    if (ReadShort(text, number)) return number;  // true for most numbers in messages
    constexpr std::string_view blanks = " \t\n\v\f\r";
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    text = text.substr(0, text.find_last_not_of(blanks) + 1);
    if (text == "NaN") return std::nan("");
    if (text == "Infinity") return HUGE_VAL;
    if (text == "-Infinity") return -HUGE_VAL;
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return std::nullopt;
    }
    std::string_view digits = text.substr(text.starts_with('-'));
    if (digits.empty() || (digits[0] != '.' && (digits[0] < '0' || digits[0] > '9'))) return std::nullopt;  // rejects "inf"
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}
