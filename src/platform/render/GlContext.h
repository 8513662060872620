#pragma once
#include "platform/render/SdlOwned.h"

class GlPainter;

// The program's OpenGL context, with the painter that uses it. It draws into the game's window, or offscreen with a driver that
// needs no display. Images are the same in both.
class GlContext {
public:
    GlContext(const char* title, int width, int height, Uint32 windowFlags);
    ~GlContext();
    GlContext(const GlContext&) = delete;
    GlContext& operator=(const GlContext&) = delete;

    static GlContext& Current();  // the window's context; without a window an offscreen one is made
    SDL_Window* Window() const { return m_window.get(); }
    GlPainter& Painter() const { return *m_painter; }
    void Present();  // shows in the window what the painter has drawn

private:
    SdlOwned<SDL_Window> m_window;
    SDL_GLContext m_context = nullptr;
    std::unique_ptr<GlPainter> m_painter;
    static inline GlContext* s_current = nullptr;
};
