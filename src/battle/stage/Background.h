#pragma once
#include "loading/LoadManager.h"

// The picture behind the fight, as its map says.
class BackgroundController : public Component {
    FIELDS(BackgroundController, Component)
    OPTIONAL_FIELDS(BackgroundController, Background)
public:
    void SetBackgroundByCoroutine();
    void Start() override;

private:
    Routine SetBackground();
    Ref<Node> Background;
    std::string mLastLoadPath;
    Loads m_loads;
};
