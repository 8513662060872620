#pragma once
#include <string>

#include "platform/base/Math.h"
#include "platform/render/GlContext.h"

// The game's window. It shows the frames and passes the player's input on to Input.
class Window {
public:
    // Returns null without a display. The window becomes smaller if it would not fit on the screen.
    static std::unique_ptr<Window> Open(const std::string& title, int width, int height);
    Window(const std::string& title, SDL_Point size);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    void HandleEvents();
    void DrawFrame();

private:
    struct Library {  // keeps SDL's video system open as long as it exists
        Library();
        ~Library();
        const bool ready;
    };
    void HandleEvent(const SDL_Event& event);
    void HandleTouch(const SDL_TouchFingerEvent& finger);
    void HandleWindowChange(const SDL_WindowEvent& change);
    void LoseFocus();
    void UpdateScreenSize();
    void PlaceInputMethod();  // beside the caret
    Vec2 ToScreen(Vec2 position) const;  // converts a position from 0 to 1, with y downwards, to pixels with y upwards
    Vec2 ToScreen(int x, int y) const;  // converts window coordinates

    Library m_library;
    GlContext m_context;
    Vec2 m_pixels{1};  // the window's size in pixels
    Vec2 m_corner{0};  // the lower left corner of the game's screen in the window, in pixels
    Vec2 m_caret{0};
};
