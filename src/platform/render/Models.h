#pragma once
#include "platform/base/FunctionRef.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"

// Matrices from a model's own space: toScreen to pixels with a depth from -1 to 1, after division by w; toWorld to world space.
struct ModelMatrices {
    Mat4 toScreen, toWorld;
};

// Adds an item for each part of a mesh, and lets `fill` set its remaining fields. Without a mesh it adds a picture or a box of
// size 1. Returns false if the model cannot be seen.
using FillItem = FunctionRef<void(DrawItem&)>;
bool AddModel(DrawList& list, const Mesh* mesh, std::span<const Ref<Material>> materials, const ModelMatrices& matrices,
              FillItem fill);

// Adds what a renderer shows: its mesh, or the particles beside it. `toScreen` maps its node's space to the screen, `world` maps
// world space there.
bool AddRenderer(DrawList& list, const Renderer& renderer, const Mat4& toScreen, const Mat4& world, FillItem fill);

// Turns an image towards the viewer and returns its new matrix to the screen. Position, size and upward direction stay the same,
// but it moves nearer by its own size, so that objects close to it do not cut through it.
Mat4 Billboard(const Mat4& toScreen);
