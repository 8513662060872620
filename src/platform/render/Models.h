#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"

// Lists a mesh, given the way from its own space to pixels. A textured plane comes with its faces, anything else as the
// sides of the box that it fills. Without a mesh it counts as a plane or cube of size 1. Null when it lies behind the viewer.
DrawItem* AddModel(DrawList& list, const Mesh* mesh, std::span<const Ref<Material>> materials, const Mat4& toScreen);

// What a renderer shows: its mesh, or the particles beside it. `toScreen` leads there from its node, `world` from the world.
DrawItem* AddShown(DrawList& list, const Renderer& renderer, const Mat4& toScreen, const Mat4& world);

// The way to the screen of a picture that turns to the viewer: it keeps its place, its size and where it has its top.
Mat4 Facing(const Mat4& toScreen);
