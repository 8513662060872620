#pragma once
#include "platform/render/Mesh.h"
#include "platform/render/PixelBox.h"

// The parts of a mesh on which these boxes of a picture of that size are to be seen.
std::vector<Mesh::Part> PartsShowing(const Mesh& mesh, const Mesh::Part& of, Vec2 size, const std::vector<PixelBox>& boxes);
