/*
 * Stores the reference through which a controller reaches its actor.
 */
#include "battle/actor/ActorController.h"

#include "battle/Actor.h"

IActorController::IActorController(::Actor& actor) : Actor(actor) { HOTFIX_CTOR(actor); }
