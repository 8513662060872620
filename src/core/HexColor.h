#pragma once
#include "platform/base/Math.h"

// "#F00", "FF0000", "FF000080": one or two digits each for red, green, blue and alpha. White, with a warning, when it is none.
Color GetColorFromHex(const std::string& hex);
