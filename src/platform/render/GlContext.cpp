#include "platform/render/GlContext.h"

#include "platform/device/Screen.h"
#include "platform/render/GlPainter.h"

namespace {
struct Version {
    int profile, major, minor;
};

// Desktops have the first version. Phones have the second one, with the same functions.
constexpr Version kVersions[] = {{SDL_GL_CONTEXT_PROFILE_CORE, 3, 3}, {SDL_GL_CONTEXT_PROFILE_ES, 3, 0}};

// Ignores X11 errors while it exists. By default such an error ends the program, but displays of other machines refuse the first
// version, and the second one has to be tried, too.
class IgnoreX11Errors {
public:
    IgnoreX11Errors() {
        if (m_set) m_before = m_set([](void*, void*) { return 0; });
    }

    ~IgnoreX11Errors() {
        if (m_set) m_set(m_before);
        SDL_UnloadObject(m_library);
    }

    IgnoreX11Errors(const IgnoreX11Errors&) = delete;

private:
    using Handler = int (*)(void* display, void* error);
    void* m_library = SDL_LoadObject("libX11.so.6");  // null without X11
    Handler (*m_set)(Handler) = m_library
                                    ? reinterpret_cast<Handler (*)(Handler)>(SDL_LoadFunction(m_library, "XSetErrorHandler"))
                                    : nullptr;
    Handler m_before = nullptr;
};
}  // namespace

static bool HasGpu() {
    const std::string_view by(reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
    return by.find("llvmpipe") == by.npos && by.find("softpipe") == by.npos && by.find("SwiftShader") == by.npos;
}

GlContext::GlContext(const char* title, int width, int height, Uint32 windowFlags) {
    const IgnoreX11Errors ignoreErrors;
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // the painter has its own depth buffers; the window only gets the finished image
    for (const Version& version : kVersions) {  // each version needs a new window
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, version.profile);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, version.major);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, version.minor);
        m_window.reset();  // before the next one is made: SDL changes the OpenGL driver only while there is no window
        m_window.reset(SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                        windowFlags | SDL_WINDOW_OPENGL));
        if (m_window) m_context = SDL_GL_CreateContext(m_window.get());
        if (m_context) break;
    }
    if (!m_context) throw std::runtime_error(std::string("cannot create an OpenGL context: ") + SDL_GetError());
    SDL_GL_SetSwapInterval(Screen::vsync ? 1 : 0);
    const bool hasGpu = HasGpu();
    Screen::hasGpu = hasGpu || (windowFlags & SDL_WINDOW_HIDDEN) != 0;  // offscreen images may take their time
    m_painter = std::make_unique<GlPainter>(hasGpu);
    s_current = this;
}

GlContext::~GlContext() {
    if (s_current == this) s_current = nullptr;
    m_painter.reset();
    SDL_GL_DeleteContext(m_context);
}

void GlContext::Present() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_window.get(), &width, &height);
    m_painter->ShowInWindow(width, height);
    SDL_GL_SwapWindow(m_window.get());
}

static GlContext* MakeOffscreen() {
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // SDL would turn signals into events, but without a window nobody reads those
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("cannot initialise video: ") + SDL_GetError());
    return new GlContext("", 1, 1, SDL_WINDOW_HIDDEN);
}

GlContext& GlContext::Current() {
    if (s_current) return *s_current;
    static GlContext& offscreen = *MakeOffscreen();  // never destroyed
    SDL_GL_MakeCurrent(offscreen.m_window.get(), offscreen.m_context);
    s_current = &offscreen;
    return offscreen;
}
