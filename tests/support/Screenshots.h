#pragma once
#include <string>
#include <vector>

class Test;

// Lists the texts in the last frame that leave their boxes, overlap each other or are hidden behind an image.
std::vector<std::string> FindTextFaults();
// Saves a screenshot of the last frame to `looks` in the build folder.
void SaveScreenshot(const std::string& name);
// Saves a screenshot in each of four screen sizes, the last of them 1920 x 1080. Returns all text faults and missing images.
std::vector<std::string> CheckScreenSizes(Test& t, const std::string& name);
