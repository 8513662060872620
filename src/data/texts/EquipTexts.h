#pragma once
#include <string>

std::string AttrValueText(int type, float value);  // returns "12" or "5%"
