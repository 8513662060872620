#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/base/Event.h"

// The running program, as the device sees it.
struct App {
    static inline std::string version = "1.0.0";
    static inline std::string packageFolder;  // what the program came with; read only
    static inline std::string dataFolder;  // the only place where it may write
    static inline Event<> onLowMemory;

    static void Quit();  // at the end of this frame
    static bool Quitting();
    static void Pause(bool paused);  // the player looks at another program, or comes back
    static void Focus(bool focused);

    static void OpenUrl(const std::string& url);
    static inline std::vector<std::string> openedUrls;
    static inline std::function<void(const std::string&)> urlOpener;  // without one, addresses are only recorded
};
