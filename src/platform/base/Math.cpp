/*
 * Converts colours to and from hexadecimal text, intersects rectangles, and builds rotations or
 * takes them apart. The functions keep no state. FromAngles and ToAngles belong together: ToAngles
 * reads its angles from the matrix that the order y * x * z yields, so a new order in one needs
 * new formulas in the other.
 */
#include "platform/base/Math.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

Color Color::Parse(std::string_view text) {
    std::string_view digits = text.starts_with('#') ? text.substr(1) : text;
    std::uint32_t bits = 0;
    // from_chars stops at the first character that is no hexadecimal digit, so `end` is checked
    // too: "12345G" has six characters but ends early.
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bits, 16);
    if ((digits.size() != 6 && digits.size() != 8) || error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("not a colour: " + std::string(text));
    // Appends an opaque alpha: FF8000 becomes FF8000FF.
    if (digits.size() == 6) bits = bits << 8 | 0xff;
    auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255.0f; };
    return {part(24), part(16), part(8), part(0)};
}

std::string Color::Text() const {
    char text[10];
    // Clamping keeps each part at two digits, on which the 10 bytes of `text` rely. 0.5 gives
    // 127.5, rounded to 128, which is 80 in hexadecimal.
    auto byte = [](float x) { return static_cast<unsigned>(std::lround(std::clamp(x, 0.0f, 1.0f) * 255)); };
    std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", byte(r), byte(g), byte(b), byte(a));
    return text;
}

Rect Rect::Intersect(const Rect& other) const {
    const float left = std::max(x, other.x);
    const float bottom = std::max(y, other.y);
    const float right = std::min(Right(), other.Right());
    const float top = std::min(Top(), other.Top());
    return {left, bottom, std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
}

Quat FromAngles(Vec3 degrees) {
    Vec3 r = glm::radians(degrees);
    return glm::angleAxis(r.y, Vec3(0, 1, 0)) * glm::angleAxis(r.x, Vec3(1, 0, 0)) * glm::angleAxis(r.z, Vec3(0, 0, 1));
}

Vec3 ToAngles(Quat rotation) {
    glm::mat3 m = glm::mat3_cast(glm::normalize(rotation));  // m[column][row]
    // This element is the sine of the x angle. Rounding can push it just past 1, where asin would
    // return NaN.
    float sine = std::clamp(-m[2][1], -1.0f, 1.0f);
    Vec3 r(std::asin(sine), 0, 0);
    if (std::abs(sine) < 0.99999f) {
        r.y = std::atan2(m[2][0], m[2][2]);
        r.z = std::atan2(m[0][1], m[1][1]);
    } else r.y = std::atan2(-m[0][2], m[0][0]);  // looking straight up or down: y takes the whole rotation
    Vec3 degrees = glm::degrees(r);
    // Negative angles move up by a full turn: -90 becomes 270.
    for (int i = 0; i < 3; ++i)
        if (degrees[i] < -0.0001f) degrees[i] += 360;  // a 0 with a rounding error stays as it is
    return degrees;
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    auto hasNoDirection = [](Vec3 v) { return glm::dot(v, v) < 1e-12f; };
    if (hasNoDirection(forward)) return Quat(1, 0, 0, 0);
    const Vec3 z = glm::normalize(forward);
    const Vec3 right = glm::cross(up, z);
    const Vec3 x = hasNoDirection(right) ? Vec3(1, 0, 0) : glm::normalize(right);  // `up` may be parallel to `forward`
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}
