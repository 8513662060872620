#pragma once
#include "platform/scene/Node.h"

// Where a finger touches the element; none when it lies on no canvas.
std::optional<Vec2> MiddleOf(const Node& node);
// What keeps a finger in the element's middle from it; empty when nothing does.
std::string WhatBlocks(const Node& node);
