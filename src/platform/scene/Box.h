#pragma once
#include "platform/scene/Component.h"

// The room that a model takes up: what fingers can hit, and how tall and wide others think it is.
struct Box : Component {
    FIELDS(Box, Component, center, size)
public:
    Vec3 center{0}, size{1};
};
