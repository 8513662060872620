#pragma once
#include <optional>
#include <string>

// What a tester has typed, if it is a whole number and nothing else.
std::optional<int> TypedNumber(const std::string& text);
