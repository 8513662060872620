#include "core/HexColor.h"

#include <algorithm>
#include <cctype>

#include "platform/base/Log.h"

Color GetColorFromHex(const std::string& hex) {
    std::string digits = hex.starts_with('#') ? hex.substr(1) : hex;
    const bool isHex = std::ranges::all_of(digits, [](unsigned char c) { return std::isxdigit(c); });
    if (!isHex || digits.size() < 3 || digits.size() == 5 || digits.size() > 8) {
        Log::Warning("can not parse color from hex " + hex);
        return {};
    }
    if (digits.size() == 7) digits.resize(3);  // of seven digits, only the first three count
    if (digits.size() < 5) {  // one digit for each component
        std::string twice;
        for (char c : digits) twice.append(2, c);
        digits = twice;
    }
    return Color::Parse(digits);
}
