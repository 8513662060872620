// Headers that nearly every file of the client includes, so that a change to one of them recompiles everything anyway.
#pragma once
#include "../Precompiled.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Event.h"
#include "platform/base/Routine.h"
#include "platform/scene/Node.h"
