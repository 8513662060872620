#pragma once
#include <string>
#include <vector>

// Lists the images in the last frame whose texture is missing: they appear as white boxes.
std::vector<std::string> FindMissingTextures();
