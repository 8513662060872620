#pragma once
#include "fx/ScenePicture.h"

// The picture behind the fight, as its map says.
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

// The one before it. No map has any: the object keeps what the scene gave it.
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
