#pragma once
#include <SDL.h>

#include <memory>

struct SdlFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};

// Owns an object made by SDL.
template <class T>
using SdlOwned = std::unique_ptr<T, SdlFree>;
