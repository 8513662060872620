// What nearly every file of the client includes; changing one of these compiles all of it anew anyway.
#pragma once
#include "../Precompiled.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Event.h"
#include "platform/base/Routine.h"
#include "platform/scene/Node.h"
