#pragma once
#include "platform/ui/Layout.h"

// For those who go through the canvases from the top, so that no node has to be asked about those above it.

enum CanvasRole : unsigned char { NoRole, IsCanvas, IsGroup, IsMask, IsGraphic, IsRenderer, IsCamera, IsBox };
CanvasRole RoleOf(const Component& component);  // asks its class only once

// Where the walk is.
struct CanvasPlace {
    Mat4 matrix{1};  // from the node's own space to where the walk began
    Vec2 size{0}, pivot{0};  // of the nearest layout
    bool hasLayout = false;  // the node itself

    CanvasPlace Below(const Node& child) const;
    Rect Area() const { return Layout::AreaOf(size, pivot); }
};
