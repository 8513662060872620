#pragma once
#include "platform/scene/Component.h"

// The bounding box of a model. Hit tests use it, and other code reads the model's height and width from it.
struct Box : Component {
    FIELDS(Box, Component, center, size)
public:
    Vec3 center{0}, size{1};
};
