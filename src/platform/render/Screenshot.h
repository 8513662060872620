#pragma once
#include <string>

struct SDL_Surface;

std::string ToPng(SDL_Surface& surface);  // returns the bytes of a PNG file
