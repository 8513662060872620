#include "platform/device/Screen.h"

#include "platform/base/Log.h"
#include "platform/files/Files.h"

bool Screen::Capture(const std::string& path, int factor) {
    std::string bytes = capturePng ? capturePng(factor) : "";
    if (bytes.empty()) Log::Warning("there is no image of the screen to save as " + path);
    return !bytes.empty() && Files::Write(path, bytes);
}
