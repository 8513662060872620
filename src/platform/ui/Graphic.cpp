#include "platform/ui/Graphic.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Graphic>;
template struct Registered<MeshEffect>;

void Vertices::Add(Rect place, Color color, Rect area) {
    if (place.width == 0 || place.height == 0) return;  // an empty quad would still be drawn as a thin line
    all.push_back({{place.x, place.y}, color, {area.x, area.y}});
    all.push_back({{place.x, place.Top()}, color, {area.x, area.Top()}});
    all.push_back({{place.Right(), place.Top()}, color, {area.Right(), area.Top()}});
    all.push_back({{place.Right(), place.y}, color, {area.Right(), area.y}});
}

void Graphic::Build(Vertices& to) { to.Add(layout().Area(), color); }
void Graphic::Draw(Vertices& to) {
    Build(to);
    for (Component* c : node().Components())
        if (auto* effect = dynamic_cast<MeshEffect*>(c); effect && effect->Running()) effect->Change(to);
}
