#pragma once
#include "platform/base/Math.h"

// Parses "#F00", "FF0000" or "FF000080": one or two digits each for red, green, blue and, optionally, alpha. Logs a warning and
// returns white if the text is not a colour.
Color GetColorFromHex(const std::string& hex);
