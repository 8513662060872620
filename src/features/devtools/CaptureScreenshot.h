#pragma once
#include "platform/input/Input.h"
#include "platform/scene/Component.h"

// Saves a screenshot when HotKey is pressed.
class CaptureScreenshot : public Component {
    FIELDS(CaptureScreenshot, Component, HotKey, SuperSize, SavePath)
public:
    Keys HotKey = Keys::Up;
    int SuperSize = 1;  // scale of the picture, relative to the screen
    std::string SavePath;  // a folder inside App::dataFolder

    void Update() override;
};
