#pragma once
#include "fx/ScenePicture.h"

// Shows the login's background picture on an object of the scene. For templates that have such an object.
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
