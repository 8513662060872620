#include "platform/device/Screen.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/files/Files.h"

void Screen::FitInto(int windowWidth, int windowHeight) {
    width = viewWidth = std::clamp(windowHeight * 12 / 5, 1, std::max(1, windowWidth));
    height = viewHeight = std::clamp(windowWidth * 3 / 4, 1, std::max(1, windowHeight));
}

bool Screen::Capture(const std::string& path, int factor) {
    std::string bytes = capturePng ? capturePng(factor) : "";
    if (bytes.empty()) Log::Warning("there is no image of the screen to save as " + path);
    return !bytes.empty() && Files::Write(path, bytes);
}
