#include "platform/base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <vector>

#include "platform/base/Value.h"

// The number of significant digits that are printed. Further digits would mostly show rounding errors.
static constexpr int kDoubleDigits = 15;
static constexpr int kFloatDigits = 7;

namespace {
// A number as d.ddd × 10^exponent, without trailing zeros; zero has no digits. Unlike snprintf, it rounds the digits that are
// printed and not the binary value: 0.285 becomes 0.29, although it is stored as 0.28499….
struct Decimal {
    bool negative = false;
    std::string digits;
    int exponent = 0;

    Decimal(double number, int precision) : negative(number < 0) {
        char text[40];
        auto end = std::to_chars(text, text + sizeof text, std::abs(number), std::chars_format::scientific, precision - 1).ptr;
        char* e = std::find(text, end, 'e');
        std::from_chars(e + (e[1] == '+' ? 2 : 1), end, exponent);
        std::copy_if(text, e, std::back_inserter(digits), [](char c) { return c != '.'; });
        RemoveTrailingZeros();
    }

    void RemoveTrailingZeros() { digits.resize(digits.find_last_not_of('0') + 1); }

    void Round(int count) {  // keeps this many digits, and rounds half away from zero
        if (count >= static_cast<int>(digits.size())) return;
        bool up = count >= 0 && digits[static_cast<std::size_t>(count)] >= '5';
        digits.resize(static_cast<std::size_t>(std::max(count, 0)));
        while (up && !digits.empty() && digits.back() == '9') digits.pop_back();  // 9 becomes 0 and carries 1
        if (up && digits.empty()) {  // nothing is left to add the 1 to
            digits = "1";
            ++exponent;
        } else if (up) ++digits.back();
        RemoveTrailingZeros();
    }

    std::string Plain(int decimals) const {  // without an exponent
        std::string text;
        auto digit = [this](int power) {
            int i = exponent - power;
            return i >= 0 && i < static_cast<int>(digits.size()) ? digits[static_cast<std::size_t>(i)] : '0';
        };
        if (negative && !digits.empty()) text += '-';
        for (int power = digits.empty() ? 0 : std::max(exponent, 0); power >= 0; --power) text += digit(power);
        if (decimals > 0) text += '.';
        for (int power = -1; power >= -decimals; --power) text += digit(power);
        return text;
    }
};
}  // namespace

static std::string NotFinite(double number) {
    if (std::isnan(number)) return "NaN";
    return number > 0 ? "Infinity" : "-Infinity";
}

static std::string PrintGeneral(double number, int precision) {
    if (!std::isfinite(number)) return NotFinite(number);
    if (number == 0) return "0";
    const Decimal decimal(number, precision);
    const int count = static_cast<int>(decimal.digits.size());
    const bool needsExponent = decimal.exponent < -4 || decimal.exponent >= precision;
    if (!needsExponent) return decimal.Plain(std::max(count - 1 - decimal.exponent, 0));
    std::string text = decimal.negative ? "-" : "";
    text += decimal.digits[0];
    if (count > 1) text += '.' + decimal.digits.substr(1);
    text += decimal.exponent < 0 ? "E-" : "E+";
    const int power = std::abs(decimal.exponent);
    if (power < 10) text += '0';
    return text + std::to_string(power);
}

static std::string PrintFixed(double number, int decimals, int precision) {
    if (!std::isfinite(number)) return NotFinite(number);
    Decimal decimal(number, precision);
    decimal.Round(decimal.exponent + 1 + decimals);
    return decimal.Plain(decimals);
}

std::string General(double number) { return PrintGeneral(number, kDoubleDigits); }
std::string General(float number) { return PrintGeneral(static_cast<double>(number), kFloatDigits); }
std::string Fixed(double number, int decimals) { return PrintFixed(number, decimals, kDoubleDigits); }
std::string Fixed(float number, int decimals) { return PrintFixed(static_cast<double>(number), decimals, kFloatDigits); }

// Converts the value if it has one of these types; otherwise returns an empty text.
template <class T, class... Others>
static FormatArgument FirstOf(const Value& value) {
    if (value.Holds<T>()) return value.As<T>();
    if constexpr (sizeof...(Others) > 0) return FirstOf<Others...>(value);
    else return "";
}

FormatArgument FormatArgument::FromValue(const Value& value) {
    return FirstOf<std::string, std::int32_t, std::int64_t, bool, double, float, std::uint8_t, std::int16_t, std::uint16_t,
                   std::uint32_t, std::uint64_t>(value);
}

std::string Format(std::string_view format, const Args& arguments) {
    return FormatList(format, std::vector<FormatArgument>(arguments.begin(), arguments.end()));
}

// Parses a placeholder after its opening brace: "0}" or "1:F2}". Without an F, `decimals` becomes -1. Returns the length, or 0 if
// it is not a placeholder.
static std::size_t ReadPlaceholder(std::string_view text, std::size_t& index, int& decimals) {
    const char *start = text.data(), *end = start + text.size();
    auto [at, error] = std::from_chars(start, end, index);
    if (error != std::errc()) return 0;
    decimals = -1;
    if (end - at > 1 && at[0] == ':' && at[1] == 'F') {
        decimals = 2;  // unless a number follows
        at = std::from_chars(at + 2, end, decimals).ptr;
    }
    return at != end && *at == '}' ? static_cast<std::size_t>(at - start) + 1 : 0;
}

std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments) {
    constexpr int kMaxDecimals = 30;
    std::string text;
    while (!format.empty()) {
        std::size_t length = 0;  // of a placeholder after its opening brace
        std::size_t index = 0;
        int decimals = -1;
        if (format[0] == '{') length = ReadPlaceholder(format.substr(1), index, decimals);
        if (length == 0) text += format[0];
        else if (index < arguments.size()) {
            const FormatArgument& argument = arguments[index];
            const int precision = argument.isFloat ? kFloatDigits : kDoubleDigits;
            if (decimals < 0 || argument.isText) text += argument.text;
            else text += PrintFixed(argument.number, std::min(decimals, kMaxDecimals), precision);
        }
        format.remove_prefix(length + 1);
    }
    return text;
}
