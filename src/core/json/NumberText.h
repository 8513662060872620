#pragma once
#include <cstddef>
#include <optional>
#include <string_view>

// Numbers as texts that a server understands: at most 15 digits, without a language setting and without allocating.
using NumberText = char[32];
std::string_view PrintNumber(double number, NumberText& to);
std::optional<double> ReadNumber(std::string_view text);
