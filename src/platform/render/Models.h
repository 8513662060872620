#pragma once
#include "platform/base/FunctionRef.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"

// The ways of a model out of its own space: to pixels with a depth from -1 to 1, once divided by w, and into the world.
struct ModelPlace {
    Mat4 toScreen, toWorld;
};
// Lists each part of a mesh, and has the rest of each item filled in. Without a mesh it counts as a picture or a box of size 1.
// False when it lies behind the viewer.
using FillItem = FunctionRef<void(DrawItem&)>;
bool AddModel(DrawList& list, const Mesh* mesh, std::span<const Ref<Material>> materials, const ModelPlace& place, FillItem fill);

// What a renderer shows: its mesh, or the particles beside it. `toScreen` leads there from its node, `world` from the world.
bool AddShown(DrawList& list, const Renderer& renderer, const Mat4& toScreen, const Mat4& world, FillItem fill);

// The way to the screen of a picture that turns to the viewer: it keeps its place, its size and where it has its top. It lies
// before all that is as near as its own size.
Mat4 Facing(const Mat4& toScreen);
