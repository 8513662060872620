#include "core/json/NumberText.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstring>

// Fast path for numbers with at most five decimals and an absolute value from 0.0001 to below a billion, as most in messages are.
// Returns an empty text for all others.
static std::string_view PrintShort(double number, NumberText& to) {
    constexpr int kMaxDecimals = 5;
    const double absolute = std::abs(number);
    const double scaled = std::round(absolute * 1e5);
    const bool isExact = scaled / 1e5 == absolute;
    if (!isExact || absolute < 1e-4 || absolute >= 1e9) return {};

    auto digits = static_cast<std::uint64_t>(scaled);
    int decimals = kMaxDecimals;
    for (; decimals && digits % 10 == 0; --decimals) digits /= 10;  // drops trailing zeros

    char* const end = to + sizeof to;
    char* start = end;  // the number is written backwards
    for (int count = 0; digits || count <= decimals; ++count) {
        if (count && count == decimals) *--start = '.';
        *--start = static_cast<char>('0' + digits % 10);
        digits /= 10;
    }
    if (number < 0) *--start = '-';
    return {start, end};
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

// ---- Fast path for reading up to eight characters: digits with at most one decimal point. They are processed together in one
// register, with the last character in the highest byte.
static constexpr std::uint64_t kOnes = 0x0101010101010101;  // multiplied with a byte, it fills the register with this byte
static constexpr std::uint64_t kZeroDigits = kOnes * '0';

// Loads 1 to 8 characters, and puts zeros in front of them.
static std::uint64_t LoadCharacters(std::string_view text) {
    const std::size_t size = text.size();
    std::uint64_t characters = 0;
    if (size >= 4) {  // the first and the last four, which may overlap
        std::uint32_t first;
        std::uint32_t last;
        std::memcpy(&first, text.data(), 4);
        std::memcpy(&last, text.data() + size - 4, 4);
        characters = first | std::uint64_t{last} << (8 * (size - 4));
    } else {
        for (std::size_t i : {std::size_t{0}, size / 2, size - 1})
            characters |= std::uint64_t{static_cast<std::uint8_t>(text[i])} << (8 * i);
    }
    if (size == 8) return characters;
    return characters << (64 - 8 * size) | kZeroDigits >> (8 * size);
}

// Replaces the decimal point by moving the digits before it over it. Returns the number of decimals.
static int RemovePoint(std::uint64_t& characters) {
    const std::uint64_t difference = characters ^ (kOnes * '.');
    // The highest bit of a byte is set if its difference is 0. Only the lowest of these bits is reliable.
    const std::uint64_t points = (difference - kOnes) & ~difference & (kOnes * 0x80);
    if (!points) return 0;
    const int index = std::countr_zero(points) / 8;
    const std::uint64_t before = (std::uint64_t{1} << (8 * index)) - 1;
    const std::uint64_t after = ~(before << 8 | 0xFF);
    characters = (characters & after) | (characters & before) << 8 | '0';
    return 7 - index;
}

static bool AreDigits(std::uint64_t characters) {  // the upper half of a digit's byte is 3, even after adding 6 to it
    const std::uint64_t upperHalves = kOnes * 0xF0;
    return (characters & upperHalves) == kZeroDigits && ((characters + kOnes * 6) & upperHalves) == kZeroDigits;
}

static std::uint64_t JoinDigits(std::uint64_t characters) {  // joins neighbours into numbers of two, then four, then eight digits
    characters = (characters & (kOnes * 0x0F)) * (10 << 8 | 1) >> 8;
    characters = (characters & 0x00FF00FF00FF00FF) * (100 << 16 | 1) >> 16;
    return (characters & 0x0000FFFF0000FFFF) * (std::uint64_t{10'000} << 32 | 1) >> 32;
}

static bool ReadShort(std::string_view text, double& number) {
    static constexpr double kPowersOfTen[] = {1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7};
    if (text.empty() || text.size() > 8 || text == ".") return false;
    std::uint64_t characters = LoadCharacters(text);
    const int decimals = RemovePoint(characters);
    if (!AreDigits(characters)) return false;
    number = static_cast<double>(JoinDigits(characters)) / kPowersOfTen[decimals];  // the nearest double, as both are exact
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
