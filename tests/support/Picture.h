#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

// A plain picture below a canvas: something that a finger can find.
inline Ref<Node> MakePicture(const char* name, const Ref<Node>& parent, Vec2 at, Vec2 size) {
    Ref<Node> node = Node::Make(name, parent);
    node->GetOrAdd<Layout>()->at = at;
    node->GetOrAdd<Layout>()->size = size;
    node->Add<Image>();
    return node;
}
