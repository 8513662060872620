#pragma once
#include "platform/scene/Component.h"

class Actor;

// A model in a window that answers a tap with one of its shows.
class UIActorClick : public Component {
    FIELDS(UIActorClick, Component)
    OPTIONAL_FIELDS(UIActorClick, actor)
public:
    Ref<Actor> actor;
    void Start() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
