#include "platform/app/RunApp.h"

#include <malloc.h>

#include <chrono>
#include <cstdio>
#include <thread>

#include "platform/app/Window.h"
#include "platform/audio/SoundDevice.h"
#include "platform/base/Log.h"
#include "platform/device/App.h"
#include "platform/device/Device.h"
#include "platform/device/Screen.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

static std::unique_ptr<Window> g_window;
static const bool registered = Frame::Add(Frame::Presenting, [] {
    if (g_window) g_window->DrawFrame();
});

// Waits until the next frame is due. The frames after a long one are not shortened to catch up.
static void WaitForNextFrame(std::chrono::steady_clock::time_point& due) {
    using std::chrono::steady_clock;
    auto length = std::chrono::duration_cast<steady_clock::duration>(
        std::chrono::duration<double>(1.0 / std::clamp(Screen::frameRate, 1, 240)));
    due = std::max(due + length, steady_clock::now());
    std::this_thread::sleep_until(due);
}

// Sets the folders of the package and of the player's data, unless they are set already.
static void FindFolders(const AppSettings& settings) {
    auto take = [](char* path, std::string& to, const std::string& below) {
        if (path && to.empty()) to = path + below;
        SDL_free(path);
    };
    take(SDL_GetBasePath(), App::packageFolder, settings.package);
    take(SDL_GetPrefPath("", settings.title.c_str()), App::dataFolder, "");
    if (App::dataFolder.empty()) {
        Log::Warning(std::string("there is no folder for stored data: ") + SDL_GetError());
        App::dataFolder = "/dev/null/data";  // cannot exist: writing there fails, and callers can report it
    }
    Device::Load();
}

int RunApp(const AppSettings& settings, const std::function<void()>& start) {
    mallopt(M_MMAP_THRESHOLD, 4 << 20);  // keeps large pictures off the heap, which they would fragment
    Screen::FitInto(settings.width, settings.height);
    int result = 1;
    Guarded([&] {
        FindFolders(settings);
        if (settings.window) g_window = Window::Open(settings.title, settings.width, settings.height);
        if (g_window) SoundDevice::Open();
        else if (settings.window) std::fputs("There is no display: the game runs without a window.\n", stderr);
        start();
        for (auto due = std::chrono::steady_clock::now(); !App::Quitting(); WaitForNextFrame(due)) {
            if (g_window) g_window->HandleEvents();
            Frame::Run();
        }
        result = 0;
    });
    Guarded([] { Scenes::Clear(); });
    SoundDevice::Close();
    g_window.reset();
    return result;
}
