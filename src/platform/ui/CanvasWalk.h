#pragma once
#include "platform/ui/Layout.h"

// Helpers for traversing canvases from the root down, so that no node has to look up its parents.

enum CanvasRole : unsigned char { NoRole, IsCanvas, IsGroup, IsMask, IsGraphic, IsRenderer, IsCamera, IsBox };
CanvasRole RoleOf(const Component& component);  // cached for each class

// The position of the current node in such a traversal.
struct CanvasTransform {
    Mat4 matrix{1};  // from the node's local space to the space in which the traversal began
    Vec2 size{0}, pivot{0};  // of the nearest Layout, on the node or above
    bool hasLayout = false;  // whether the node itself has one

    CanvasTransform Below(const Node& child) const;
    Rect Area() const { return Layout::AreaOf(size, pivot); }
};
