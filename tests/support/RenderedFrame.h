#pragma once
#include "platform/render/GlContext.h"
#include "platform/render/GlPainter.h"
#include "platform/scene/Frame.h"

// Renders the last frame off screen, to check the colour of its pixels.
class RenderedFrame {
public:
    RenderedFrame() {
        GlPainter& painter = GlContext::Current().Painter();
        painter.Draw(Frame::drawList);
        m_image = painter.ReadImage();
    }

    Color At(Vec2 point) const {  // in screen pixels, from the lower left corner
        const int row = m_image->h - 1 - static_cast<int>(point.y);
        const Uint8* pixel = static_cast<const Uint8*>(m_image->pixels) + row * m_image->pitch + 4 * static_cast<int>(point.x);
        return {static_cast<float>(pixel[0]) / 255, static_cast<float>(pixel[1]) / 255, static_cast<float>(pixel[2]) / 255, 1};
    }

private:
    SdlOwned<SDL_Surface> m_image;
};
