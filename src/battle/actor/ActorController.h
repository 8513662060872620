#pragma once
#include "platform/scene/Node.h"

class Actor;

// Base of the controllers that make up an actor. The actor owns them.
class IActorController : public Object {
    FIELDS(IActorController, void)
public:
    explicit IActorController(::Actor& actor);
    Ref<::Actor> Actor;
};
