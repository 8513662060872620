#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/base/Event.h"

// The application: its version and folders, pausing and quitting, and opening web pages.
struct App {
    static inline std::string version = "1.0.0";
    static inline std::string packageFolder;  // the files shipped with the program; read-only
    static inline std::string dataFolder;  // the only folder that the program may change
    static inline Event<> onLowMemory;

    static void Quit();  // at the end of this frame
    static bool Quitting();
    static void Pause(bool paused);  // the window was minimised or restored; a pause also saves the Prefs
    static void Focus(bool focused);  // the player has switched to this program or to another one

    static void OpenUrl(const std::string& url);
    static inline std::vector<std::string> openedUrls;
    static inline std::function<void(const std::string&)> urlOpener;  // opens the browser; if null, only openedUrls changes
};
