#pragma once
#include "platform/input/Input.h"
#include "platform/scene/Component.h"

// Saves the screen as a picture when its key is pressed.
class CaptureScreenshot : public Component {
    FIELDS(CaptureScreenshot, Component, HotKey, SuperSize, SavePath)
public:
    Keys HotKey = Keys::Up;
    int SuperSize = 1;  // how much larger than the screen
    std::string SavePath;  // a folder below that of the game's data

    void Update() override;
};
