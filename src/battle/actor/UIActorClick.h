#pragma once
#include "platform/scene/Component.h"

class Actor;

// Plays a random animation when the player taps a model in a window.
class UIActorClick : public Component {
    FIELDS(UIActorClick, Component)
    OPTIONAL_FIELDS(UIActorClick, actor)
public:
    Ref<Actor> actor;
    void Start() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
