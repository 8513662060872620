#pragma once
#include <string>

struct SDL_Surface;

std::string ToPng(SDL_Surface& surface);  // the bytes of a PNG file
