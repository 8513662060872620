#include "platform/app/RunApp.h"

#include <chrono>
#include <thread>

#include "platform/app/Window.h"
#include "platform/base/Log.h"
#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

static std::unique_ptr<Window> g_window;
static const bool registered = Frame::Add(Frame::Showing, [] {
    if (g_window) g_window->Show();
});

// Waits until the next frame is due. After a long one the following frames do not hurry.
static void KeepPace(std::chrono::steady_clock::time_point& due) {
    using std::chrono::steady_clock;
    auto length = std::chrono::duration_cast<steady_clock::duration>(
        std::chrono::duration<double>(1.0 / std::clamp(Screen::frameRate, 1, 240)));
    due = std::max(due + length, steady_clock::now());
    std::this_thread::sleep_until(due);
}

int RunApp(const AppSettings& settings, const std::function<void()>& start) {
    Screen::width = Screen::viewWidth = settings.width;
    Screen::height = Screen::viewHeight = settings.height;
    int result = 1;
    Guarded([&] {
        if (settings.window && Window::Possible())
            g_window = std::make_unique<Window>(settings.title, settings.width, settings.height);
        start();
        for (auto due = std::chrono::steady_clock::now(); !App::Quitting(); KeepPace(due)) {
            if (g_window) g_window->TakeEvents();
            Frame::Run();
        }
        result = 0;
    });
    Guarded([] { Scenes::Clear(); });
    g_window.reset();
    return result;
}
