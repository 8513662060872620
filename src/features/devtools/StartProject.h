#pragma once
#include "platform/scene/Component.h"

// Tests the window manager on its own: opens window 4 of the table DemoUI/UIForm.
class StartProject : public Component {
    FIELDS(StartProject, Component)
public:
    void Start() override;

private:
    Routine Open();
};
