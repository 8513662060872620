#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

// A part that a control needs and that its template does not name: a child that fills it, but for `edge` units, and
// that searches do not find.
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
