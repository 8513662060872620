#pragma once
#include "fx/SceneTexture.h"

// Shows the login's background picture on an object of the scene. For templates that have such an object.
class LoginBgController : public SceneTexture {
    FIELDS(LoginBgController, SceneTexture)
    OPTIONAL_FIELDS(LoginBgController, Background)
public:
    void SetBackgroundByCoroutine();
    void Start() override;

private:
    Routine SetBackground();
    Ref<Node> Background;
};
