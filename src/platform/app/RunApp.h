#pragma once
#include <functional>
#include <string>

struct AppSettings {
    std::string title = "Client";
    std::string package = "package";  // the folder beside the program with what it came with
    int width = 1280, height = 720;  // of the window, or of the screen that is drawn without one
    bool window = true;  // without a display there is none either way
};
// Runs `start`, then frame after frame, at most Screen::frameRate a second, until App::Quit. Returns what main() does.
int RunApp(const AppSettings& settings, const std::function<void()>& start);
