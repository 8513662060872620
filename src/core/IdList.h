#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Ids as they are kept on the device: "9001!9002!0". A part that is no number is 0.
std::vector<std::int64_t> ReadIds(const std::string& text);
