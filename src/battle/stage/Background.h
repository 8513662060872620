#pragma once
#include "fx/ScenePicture.h"

// Shows the background picture that MapDesData defines for the fight.
class BackgroundController : public ScenePicture {
    FIELDS(BackgroundController, ScenePicture)
    OPTIONAL_FIELDS(BackgroundController, Background)
public:
    void SetBackgroundByCoroutine();
    void Start() override;

private:
    Routine SetBackground();
    Ref<Node> Background;
};

// The picture in front of the fight. No map defines one, so the scene's own picture stays.
class ForegroundController : public ScenePicture {
    FIELDS(ForegroundController, ScenePicture)
    OPTIONAL_FIELDS(ForegroundController, Foreground)
public:
    void SetForegroundByCoroutine();
    void Start() override;

private:
    Routine SetForeground();
    Ref<Node> Foreground;
};
