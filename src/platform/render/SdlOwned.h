#pragma once
#include <SDL.h>

#include <memory>

// What SDL has made, for as long as somebody holds it.
struct SdlFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};
template <class T>
using SdlOwned = std::unique_ptr<T, SdlFree>;
