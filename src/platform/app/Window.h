#pragma once
#include <string>

#include "platform/base/Math.h"
#include "platform/render/GlContext.h"

// The game's window: shows each frame, and passes on what the player does.
class Window {
public:
    // Null without a display; smaller where it does not fit.
    static std::unique_ptr<Window> Open(const std::string& title, int width, int height);
    Window(const std::string& title, SDL_Point size);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    void TakeEvents();
    void Show();  // the present frame

private:
    struct Library {  // SDL, for as long as the window
        Library();
        ~Library();
        const bool ready;
    };
    void Take(const SDL_Event& event);
    void TakeTouch(const SDL_TouchFingerEvent& finger);
    void TakeWindowChange(const SDL_WindowEvent& change);
    void LoseFocus();
    void Measure();
    void TellCaret();  // to the input method
    Vec2 OnScreen(int x, int y) const;  // from the window's points, which count from above

    Library m_library;
    GlContext m_context;
    Vec2 m_caret{0};
};
