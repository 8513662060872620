#pragma once
#include <string>
#include <vector>

class Test;

// What a player would see as a fault in the last frame: texts that leave their own boxes, and texts on top of each other.
std::vector<std::string> TextFaults();
// Writes the last frame as a picture into the build folder, to be looked at.
void SaveLook(const std::string& name);
// Both on each kind of screen, the last one of 1920 x 1080: the faults on all of them.
std::vector<std::string> LookOnEachScreen(Test& t, const std::string& name);
