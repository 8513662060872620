#pragma once
#include <string>

// Returns the bundle that contains an asset: "Assets/ArtRes/UI/BuffIcon/chenmo.png" is in "UI/BuffIcon". The result keeps
// upper-case letters; the names of bundle files are in lower case. The packer uses this function, too, so that both agree.
std::string BundleNameOf(std::string path);

std::string LowerCase(std::string text);
