#pragma once
#include "platform/scene/Node.h"

class Actor;

// One concern of an actor, which owns it.
class IActorController : public Object {
    FIELDS(IActorController, void)
public:
    explicit IActorController(::Actor& actor);
    Ref<::Actor> Actor;
};
