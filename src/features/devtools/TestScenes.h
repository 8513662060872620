#pragma once
#include <string>

#include "platform/base/Routine.h"

// Opens a scene of the package by itself, without launch, login and servers: for developers, who try one thing in it.
struct TestScenes {
    static Routine Open(std::string name);
};
