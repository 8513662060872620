#include "platform/render/Screenshot.h"

#include <SDL_image.h>

#include "platform/device/Screen.h"
#include "platform/render/SdlPainter.h"
#include "platform/scene/Frame.h"

// Draws the last frame again, in memory: the same with and without a window.
static SdlOwned<SDL_Surface> DrawFrame(int factor) {
    SdlOwned<SDL_Surface> surface(
        SDL_CreateRGBSurfaceWithFormat(0, Screen::viewWidth * factor, Screen::viewHeight * factor, 32, SDL_PIXELFORMAT_RGB888));
    SdlOwned<SDL_Renderer> renderer(surface ? SDL_CreateSoftwareRenderer(surface.get()) : nullptr);
    if (!renderer) throw std::runtime_error(std::string("no picture can be drawn: ") + SDL_GetError());
    SdlPainter(renderer.get()).Draw(Frame::items, factor);
    SDL_RenderPresent(renderer.get());
    return surface;
}
std::string ToPng(SDL_Surface& surface) {
    std::string bytes(static_cast<std::size_t>(surface.w) * static_cast<std::size_t>(surface.h) * 4 + 65536, '\0');
    SDL_RWops* writer = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!writer || IMG_SavePNG_RW(&surface, writer, 0) != 0)
        throw std::runtime_error(std::string("no PNG can be written: ") + SDL_GetError());
    bytes.resize(static_cast<std::size_t>(SDL_RWtell(writer)));
    SDL_RWclose(writer);
    return bytes;
}
static const bool registered = [] {
    Screen::picture = [](int factor) { return ToPng(*DrawFrame(std::clamp(factor, 1, 8))); };
    return true;
}();
