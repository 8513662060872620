#pragma once
#include "platform/render/DrawList.h"

// Stays the same for as long as drawing the list would change nothing, except for what moves by itself. Textures and meshes are
// known by their addresses: whoever compares looks holds on to those that it has drawn.
std::size_t LookOf(const DrawList& list);
