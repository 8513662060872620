/*
 * Checks for the key in each frame and saves the picture as a PNG named after the current date.
 */
#include "features/devtools/CaptureScreenshot.h"

#include "hotpatch/Hotfix.h"
#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "platform/files/Files.h"

void CaptureScreenshot::Update() {
    HOTFIX(Update);
    if (!Input::Down(HotKey)) return;
    std::string name = Clock::DateText() + ".png";
    // A slash would be read as a folder, and Windows allows no colon in file names.
    std::ranges::replace_if(name, [](char c) { return c == '/' || c == ':'; }, '-');
    const std::string folder = App::dataFolder + "/" + SavePath;
    Files::MakeFolders(folder);
    if (!Screen::Capture(folder + "/" + name, SuperSize)) Log::Error("the picture " + name + " could not be saved");
}
