#pragma once
#include <vector>

#include "platform/scene/Node.h"

// All that a finger can press now, in the order of the scene: for those who press at random.
std::vector<Ref<Node>> Pressable();
