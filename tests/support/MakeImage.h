#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

// Creates a plain image. On a canvas it can be hit by touches.
inline Ref<Node> MakeImage(const char* name, const Ref<Node>& parent, Vec2 at, Vec2 size) {
    Ref<Node> node = Node::Make(name, parent);
    node->GetOrAdd<Layout>()->at = at;
    node->GetOrAdd<Layout>()->size = size;
    node->Add<Image>();
    return node;
}
