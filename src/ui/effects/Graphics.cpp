/*
 * Recolours a mesh by height, provides an element without a mesh and sets a node's draw order.
 */
#include "ui/effects/Graphics.h"

#include "platform/ui/Canvas.h"

void Gradient3::Change(Vertices& vertices) {
    HOTFIX(Change, vertices);
    if (vertices.all.empty()) return;
    auto [lowest, highest] = std::ranges::minmax(vertices.all, {}, [](const Vertex& v) { return v.at.y; });
    float height = highest.at.y - lowest.at.y;
    float bottom = lowest.at.y;
    for (Vertex& v : vertices.all) {
        // Runs from 0 at the lowest vertex to 1 at the highest: between y 10 and 30, a vertex at
        // 20 gets half of each colour. A mesh without height takes topColor, which avoids dividing
        // by zero.
        float share = height > 0 ? (v.at.y - bottom) / height : 1;
        auto mix = [share](float from, float to) { return from + (to - from) * share; };
        v.color = {mix(bottomColor.r, topColor.r), mix(bottomColor.g, topColor.g), mix(bottomColor.b, topColor.b),
                   mix(bottomColor.a, topColor.a)};
    }
}

void EmptyUI::Build(Vertices& to) { HOTFIX(Build, to); }

void UI_SetRenderQueue::Start() {
    HOTFIX(Start);
    Ref<Canvas> canvas = node().GetOrAdd<Canvas>();
    canvas->ownOrder = true;
    canvas->order = mOreder;
}
