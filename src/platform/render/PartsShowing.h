#pragma once
#include "platform/render/Mesh.h"
#include "platform/render/PixelBox.h"

// Returns the parts of `of` that show any of the `boxes` of a texture. `size`: the texture's size in pixels.
std::vector<Mesh::Part> PartsShowing(const Mesh& mesh, const Mesh::Part& of, Vec2 size, const std::vector<PixelBox>& boxes);
