#pragma once
#include <string>

std::string AttrValueText(int type, float value);  // "12", "5%"
