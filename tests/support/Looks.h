#pragma once
#include <string>
#include <vector>

// What a player would see as a fault in the last frame: texts that leave their own boxes, and texts on top of each other.
std::vector<std::string> TextFaults();
// Writes the last frame as a picture into the build folder, to be looked at.
void SaveLook(const std::string& name);
