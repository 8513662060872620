#pragma once
#include <string>
#include <vector>

// Pictures of the last frame that are missing.
std::vector<std::string> WhiteBoxes();
