#pragma once
#include <string>

// The bundle that holds an asset: "Assets/ArtRes/UI/BuffIcon/chenmo.png" lies in "UI/BuffIcon". Keeps the letter case;
// bundle files are named in lower case. The client and the packer must agree, so both ask here.
std::string BundleNameOf(std::string path);

std::string LowerCase(std::string text);
