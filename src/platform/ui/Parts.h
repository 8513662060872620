#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

// Creates a part that a control needs and its template does not define. The new child fills the control except for a margin of
// `edge` units, and is skipped when nodes are searched by name.
template <class T>
Ref<T> MakePart(Node& control, const std::string& name, float edge = 0) {
    Ref<Node> node = Node::Make(name, Ref<Node>(control));
    node->hidden = true;
    Layout& place = *node->GetOrAdd<Layout>();
    place.anchorMin = Vec2(0), place.anchorMax = Vec2(1);
    place.size = Vec2(-2 * edge);
    place.at = Vec2(0);
    return node->GetOrAdd<T>();
}
