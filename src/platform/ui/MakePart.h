#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

// Creates a part that a control needs and its template does not define. The new child fills the control except for a margin of
// `margin` units, and is skipped when nodes are searched by name.
template <class T>
Ref<T> MakePart(Node& control, const std::string& name, float margin = 0) {
    Ref<Node> node = Node::Make(name, Ref<Node>(control));
    node->internal = true;
    Layout& layout = *node->GetOrAdd<Layout>();
    layout.anchorMin = Vec2(0);
    layout.anchorMax = Vec2(1);
    layout.size = Vec2(-2 * margin);
    layout.at = Vec2(0);
    return node->GetOrAdd<T>();
}
