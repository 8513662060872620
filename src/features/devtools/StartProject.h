#pragma once
#include "platform/scene/Component.h"

// Tries the window manager by itself: opens window 4 of a window table of its own.
class StartProject : public Component {
    FIELDS(StartProject, Component)
public:
    void Start() override;

private:
    Routine Open();
};
