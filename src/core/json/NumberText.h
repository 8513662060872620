#pragma once
#include <cstddef>
#include <optional>
#include <string_view>

// Converts numbers as the servers expect them: with at most 15 digits. Independent of the locale, and without allocating.
using NumberText = char[32];
std::string_view PrintNumber(double number, NumberText& to);
std::optional<double> ReadNumber(std::string_view text);
