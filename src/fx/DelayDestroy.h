#pragma once
#include "platform/scene/Component.h"

struct Particles;

// Destroys an effect automatically: after ManualDuration or, if that is below 0, once all its particles have stopped. Removing
// the component cancels the latter, but not a ManualDuration that has already begun.
class DelayDestroy : public Component {
    FIELDS(DelayDestroy, Component, ManualDuration)
public:
    float ManualDuration = -1;

    void Start() override;
    void Update() override;

private:
    std::vector<Ref<Particles>> _pses;
};
