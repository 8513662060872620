#pragma once
#include "platform/scene/Component.h"

struct Particles;

// Lets an effect go by itself: after its time or, when that is below 0, as soon as all its particles have stopped.
// Taken off an effect, it no longer waits for these; a time that runs already still ends it.
class DelayDestroy : public Component {
    FIELDS(DelayDestroy, Component, ManualDuration)
public:
    float ManualDuration = -1;

    void Start() override;
    void Update() override;

private:
    std::vector<Ref<Particles>> _pses;
};
