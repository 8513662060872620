/*
 * Turns a Graphic into coloured quads: Draw has Build add them, by default one over the whole
 * layout area, and then passes them to the node's running MeshEffects.
 */
#include "platform/ui/Graphic.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Graphic>;
template struct Registered<MeshEffect>;

void Vertices::Add(Rect rect, Color color, Rect area) {
    if (rect.width == 0 || rect.height == 0) return;  // an empty quad would still be drawn as a thin line
    all.push_back({{rect.x, rect.y}, color, {area.x, area.y}});
    all.push_back({{rect.x, rect.Top()}, color, {area.x, area.Top()}});
    all.push_back({{rect.Right(), rect.Top()}, color, {area.Right(), area.Top()}});
    all.push_back({{rect.Right(), rect.y}, color, {area.Right(), area.y}});
}

void Graphic::Build(Vertices& to) { to.Add(layout().Area(), color); }

void Graphic::Draw(Vertices& to) {
    Build(to);
    // Effects run in component order, each on the result of those before it, so their order can
    // matter.
    for (Component* c : node().Components())
        if (auto* effect = dynamic_cast<MeshEffect*>(c); effect && effect->Running()) effect->Change(to);
}
