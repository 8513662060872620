#pragma once
#include <vector>

#include "platform/scene/Node.h"

// Returns all nodes that can be clicked at the moment, in scene order. For tests that click at random.
std::vector<Ref<Node>> ClickableNodes();
