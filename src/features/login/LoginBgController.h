#pragma once
#include "fx/ScenePicture.h"

// The picture behind the login, for templates that show it on an object of the scene.
class LoginBgController : public ScenePicture {
    FIELDS(LoginBgController, ScenePicture)
    OPTIONAL_FIELDS(LoginBgController, Background)
public:
    void SetBackgroundByCoroutine();
    void Start() override;

private:
    Routine SetBackground();
    Ref<Node> Background;
};
