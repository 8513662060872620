#pragma once
#include <string>

#include "platform/base/Routine.h"

// Opens a scene on its own, without the launch, the login and the servers. For test scenes of developers.
struct TestScenes {
    static Routine Open(std::string name);
};
