#include "platform/render/Screenshot.h"

#include <SDL_image.h>

#include "platform/device/Screen.h"
#include "platform/render/GlContext.h"
#include "platform/render/GlPainter.h"
#include "platform/scene/Frame.h"

std::string ToPng(SDL_Surface& surface) {
    std::string bytes(static_cast<std::size_t>(surface.w) * static_cast<std::size_t>(surface.h) * 4 + 65536, '\0');
    SDL_RWops* writer = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!writer || IMG_SavePNG_RW(&surface, writer, 0) != 0)
        throw std::runtime_error(std::string("cannot write a PNG file: ") + SDL_GetError());
    bytes.resize(static_cast<std::size_t>(SDL_RWtell(writer)));
    SDL_RWclose(writer);
    return bytes;
}

// Screenshots draw the last frame again, so they are the same with and without a window.
static const bool registered = [] {
    Screen::capturePng = [](int factor) {
        GlPainter& painter = GlContext::Current().Painter();
        GLint maxSize = 0;  // of a texture
        glGetIntegerv(GL_MAX_TEXTURE_SIZE, &maxSize);
        const int maxFactor = std::min(8, maxSize / std::max({Screen::viewWidth, Screen::viewHeight, 1}));
        painter.Draw(Frame::drawList, std::clamp(factor, 1, std::max(maxFactor, 1)));
        painter.Invalidate();  // the painter's image may have another size now
        return ToPng(*painter.ReadImage());
    };
    return true;
}();
