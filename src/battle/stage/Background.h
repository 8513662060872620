#pragma once
#include "fx/SceneTexture.h"

// Shows the background picture that MapDesData defines for the fight.
class BackgroundController : public SceneTexture {
    FIELDS(BackgroundController, SceneTexture)
    OPTIONAL_FIELDS(BackgroundController, Background)
public:
    void SetBackgroundByCoroutine();
    void Start() override;

private:
    Routine SetBackground();
    Ref<Node> Background;
};

// The picture in front of the fight. No map defines one, so the scene's own picture stays.
class ForegroundController : public SceneTexture {
    FIELDS(ForegroundController, SceneTexture)
    OPTIONAL_FIELDS(ForegroundController, Foreground)
public:
    void SetForegroundByCoroutine();
    void Start() override;

private:
    Routine SetForeground();
    Ref<Node> Foreground;
};
