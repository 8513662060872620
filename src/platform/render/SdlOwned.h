#pragma once
#include <SDL.h>

#include <memory>

// Owns an object made by SDL.
struct SdlFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};

template <class T>
using SdlOwned = std::unique_ptr<T, SdlFree>;
