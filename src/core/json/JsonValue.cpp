// Conversions of a document's values.
#include <cmath>

#include "core/json/JsonData.h"
#include "core/json/NumberText.h"

// Texts of up to kShortText bytes lie inside the value itself, longer ones in a separate block.
// Either way the view refers to memory of this value, so it must not be used after the value is
// changed or freed.
std::string_view JsonData::Text() const {
    if (!IsString()) throw JsonError("Instance of JsonData doesn't hold a string");
    return {m_count > kShortText ? m_text : m_short, m_count};
}

// Null gives an empty string, whereas arrays and objects reach Text() and throw.
std::string JsonData::AsText() const {
    NumberText number;
    switch (m_type) {
        case JsonType::Int:
        case JsonType::Long: return std::to_string(m_long);
        case JsonType::Double: return std::string(PrintNumber(m_double, number));
        case JsonType::Boolean: return m_long ? "True" : "False";
        default: return m_isNull ? std::string() : std::string(Text());
    }
}

static double TextToNumber(std::string_view text, const char* errorMessage) {
    if (auto number = ReadNumber(text)) return *number;
    throw JsonError(errorMessage);
}

template <class T>
static T ClampTo(double number) {  // truncates, and clamps to the limits of T
    // These are 2^31 and 2^63, which a double holds exactly. The largest 64-bit integer would be
    // rounded up to 2^63, hence the comparison with >= below.
    constexpr double limit = sizeof(T) == 4 ? 2147483648.0 : 9223372036854775808.0;
    // NaN fails both comparisons below and would reach the cast, which is undefined for it.
    if (std::isnan(number)) return 0;
    if (number >= limit) return std::numeric_limits<T>::max();
    if (number <= -limit) return std::numeric_limits<T>::min();
    return static_cast<T>(number);
}

// Unlike the numeric conversions, this one rejects strings. A double of 0.5 is true, although
// AsInt32 makes it 0.
bool JsonData::AsBool() const {
    switch (m_type) {
        case JsonType::Int:
        case JsonType::Long:
        case JsonType::Boolean: return m_long != 0;
        case JsonType::Double: return m_double != 0;
        default: throw JsonError("Instance of JsonData doesn't hold a Boolean");
    }
}

std::int32_t JsonData::AsInt32() const {
    switch (m_type) {
        case JsonType::Int:
        case JsonType::Long:
        // Integers wrap while doubles clamp: 4294967297 gives 1 here, but 2147483647 if it is
        // stored as a double.
        case JsonType::Boolean: return static_cast<std::int32_t>(m_long);  // the low 32 bits
        case JsonType::Double: return ClampTo<std::int32_t>(m_double);
        case JsonType::String:
            return ClampTo<std::int32_t>(TextToNumber(Text(), "Instance of JsonData doesn't hold a double string to Int32"));
        default: throw JsonError("Instance of JsonData doesn't hold a int");
    }
}

std::int64_t JsonData::AsInt64() const {
    switch (m_type) {
        case JsonType::Int:
        case JsonType::Long:
        case JsonType::Boolean: return m_long;
        case JsonType::Double: return ClampTo<std::int64_t>(m_double);
        case JsonType::String:
            // The text passes through a double, which represents every whole number exactly only
            // up to 2^53.
            return ClampTo<std::int64_t>(TextToNumber(Text(), "Instance of JsonData doesn't hold a double string to Int64"));
        default: throw JsonError("Instance of JsonData doesn't hold a long");
    }
}

double JsonData::AsDouble() const {
    switch (m_type) {
        case JsonType::Int:
        case JsonType::Long:
        case JsonType::Boolean: return static_cast<double>(m_long);
        case JsonType::Double: return m_double;
        case JsonType::String: return TextToNumber(Text(), "Instance of JsonData doesn't hold a double string");
        default: throw JsonError("Instance of JsonData doesn't hold a double");
    }
}
