#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

struct Args;
class Value;

// Convert a number to text, independent of the locale.
std::string General(double number);  // up to 15 significant digits: 0.1, 1.5E+20
std::string General(float number);  // up to 7 significant digits
std::string Fixed(double number, int decimals);  // rounded half away from zero
std::string Fixed(float number, int decimals);

struct FormatArgument {
    template <class T>
        requires(std::is_integral_v<T> || std::is_enum_v<T>)
    FormatArgument(T n)
        : text(std::is_same_v<T, bool> ? (n ? "True" : "False") : std::to_string(static_cast<std::int64_t>(n))),
          number(static_cast<double>(n)) {}
    FormatArgument(double n) : text(General(n)), number(n) {}
    FormatArgument(float n) : text(General(n)), number(n), isFloat(true) {}
    FormatArgument(std::string_view t) : text(t), isText(true) {}
    FormatArgument(const std::string& t) : text(t), isText(true) {}
    FormatArgument(const char* t) : text(t), isText(true) {}
    template <class T>
        requires(std::is_same_v<T, Value>)
    FormatArgument(const T& value) : FormatArgument(FromValue(value)) {}

    std::string text;
    double number = 0;
    bool isFloat = false, isText = false;

private:
    static FormatArgument FromValue(const Value& value);  // a number, text or bool; anything else becomes an empty text
};

// Fills in placeholders such as "{0} {1:F}". F prints two decimals, F1 one. A placeholder without an argument is removed; other
// braces are kept.
std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments);
std::string Format(std::string_view format, const Args& arguments);
template <class... A>
std::string Format(std::string_view format, const A&... arguments) {
    const FormatArgument list[] = {FormatArgument(arguments)..., FormatArgument("")};
    return FormatList(format, {list, sizeof...(A)});
}
