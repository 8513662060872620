#pragma once
#include <functional>
#include <string>

struct AppSettings {
    std::string title = "Client";  // also the name of the folder for the player's data
    std::string package = "package";  // the package's folder, beside the program
    int width = 1280, height = 720;  // of the window or, without one, of the rendered frames
    bool window = true;  // no window is opened if there is no display
};

// Calls `start`, then runs the main loop until App::Quit, with at most Screen::frameRate frames per second. Returns the exit code
// for main().
int RunApp(const AppSettings& settings, const std::function<void()>& start);
