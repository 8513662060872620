#pragma once
#include "platform/render/SdlOwned.h"

class GlPainter;

// OpenGL for the whole program, with the painter that uses it: in the game's window, or without one by a driver that needs no
// display. Pictures are the same in both.
class GlContext {
public:
    GlContext(const char* title, int width, int height, Uint32 windowFlags);
    ~GlContext();
    GlContext(const GlContext&) = delete;
    GlContext& operator=(const GlContext&) = delete;

    static GlContext& Any();  // the window's; one without a window is made when there is none
    SDL_Window* Window() const { return m_window.get(); }
    GlPainter& Painter() const { return *m_painter; }
    void Show();  // what the painter has drawn, in the window

private:
    SdlOwned<SDL_Window> m_window;
    SDL_GLContext m_context = nullptr;
    std::unique_ptr<GlPainter> m_painter;
    static inline GlContext* s_any = nullptr;
};
