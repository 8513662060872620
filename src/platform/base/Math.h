#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <string>
#include <string_view>
#include <type_traits>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    static Color Parse(std::string_view text);  // "#RRGGBB" or "#RRGGBBAA", with or without the #; throws if invalid
    std::string Text() const;  // "#RRGGBBAA"
};

struct Rect {  // x, y: the lower left corner
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Has(Vec2 p) const { return p.x >= x && p.y >= y && p.x < Right() && p.y < Top(); }
    Rect Intersect(const Rect& other) const;  // the width or height is 0 if they do not overlap
};

// Euler angles in degrees: rotates about z, then x, then y.
Quat FromAngles(Vec3 degrees);
Vec3 ToAngles(Quat rotation);
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});

// Types that are copied when they are passed to a patched method and back, such as numbers and texts.
template <class T>
inline constexpr bool IsPlain =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> || std::is_same_v<T, Vec2> ||
    std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4> || std::is_same_v<T, Quat> || std::is_same_v<T, Mat4> ||
    std::is_same_v<T, Color> || std::is_same_v<T, Rect>;
