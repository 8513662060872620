#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Parses a list of ids as stored on the device: "9001!9002!0". A part that is not a number becomes 0.
std::vector<std::int64_t> ReadIds(const std::string& text);
