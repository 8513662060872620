#include "platform/ui/Flow.h"

#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"
#include "platform/scene/RunningList.h"
#include "platform/ui/Layout.h"

template struct Registered<Flow>;

static RunningList<Flow> g_flows;
[[maybe_unused]] static const bool g_arranged =
    Frame::Add(Frame::Drawing, [] { g_flows.Each([](Flow& flow) { flow.Arrange(); }); }, -90);

void Flow::OnEnable() {
    g_flows.Add(*this);
    Arrange();
}

void Flow::OnNotice(Notice notice, const Args&) {
    if (notice == Notice::TransformChildrenChanged) Arrange();
}

void Flow::Arrange() {
    ForEachChild([](Layout& child, Vec2 corner) {
        Rect area = child.Area();
        child.SetPivotPosition(corner - Vec2(area.x, area.Top()));
    });
}

float Flow::ContentHeight() const {
    return ForEachChild([](Layout&, Vec2) {});
}

// Gives each child the size of a cell, if that is set, and calls `visit` with the child and its upper left corner, relative to
// this node's pivot. Returns the height of all lines.
float Flow::ForEachChild(FunctionRef<void(Layout& child, Vec2 corner)> visit) const {
    Rect whole = layout().Area();
    float x = 0, top = 0, lineHeight = 0;
    int inLine = 0;
    for (Node* node : node().Children()) {
        Layout* child = node->GetLayout();
        if (!node->Active() || !child) continue;
        if (cell.x > 0) child->SetWidth(cell.x);
        if (cell.y > 0) child->SetHeight(cell.y);
        Vec2 size = child->Size();
        const bool isLineFull = columns > 0 ? inLine >= columns : x + size.x > whole.width + 0.5F;
        if (isLineFull && inLine > 0) {
            top += lineHeight + gap.y;
            x = lineHeight = 0;
            inLine = 0;
        }
        visit(*child, {whole.x + x, whole.Top() - top});
        x += size.x + gap.x;
        lineHeight = std::max(lineHeight, size.y);
        ++inLine;
    }
    return top + lineHeight;
}
