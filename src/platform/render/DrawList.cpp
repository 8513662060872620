#include "platform/render/DrawList.h"

#include <tuple>

#include "platform/render/CameraPass.h"
#include "platform/render/CanvasPass.h"
#include "platform/scene/Frame.h"

DrawList& Frame::drawList = *new DrawList;

void DrawItem::SetMaterial(const Ref<Material>& newMaterial) {
    material = newMaterial;
    if (newMaterial) values = newMaterial->Values();
}

bool DrawItem::Hides() const {
    constexpr int kLastSolid = 2500;
    return mesh &&
           (!material || (material->Queue() <= kLastSolid && (!material->Has("_ZWrite") || material->Get<int>("_ZWrite") != 0)));
}

DrawItem& DrawList::Add(DrawItem::Kind kind) {
    if (m_count == m_items.size()) m_items.emplace_back();
    DrawItem& item = m_items[m_count];
    std::string text = std::move(item.text);
    text.clear();
    item = DrawItem();
    item.text = std::move(text);  // reuses the text's memory
    item.kind = kind;
    item.firstPoint = m_points.size();
    m_order.push_back(m_count++);
    return item;
}

void DrawList::AddPoint(DrawItem& to, const Vertex& point) {
    m_points.push_back(point);
    ++to.pointCount;
}

void DrawList::Clear() {
    m_count = 0;
    m_order.clear();
    m_points.clear();
}

bool DrawList::Group::operator<(const Group& other) const {
    auto key = [](const Group& g) { return std::tuple(g.onScreen, g.depth, g.canvas, g.order); };
    return key(*this) < key(other);
}

void DrawList::AddGroup(Group group) {
    group.count = m_count - group.first;
    if (group.count > 0) m_groups.push_back(group);
}

void DrawList::Build() {
    m_groups.clear();
    std::size_t before = m_order.size();  // items added earlier in the frame, such as those of Draw::Copy
    CanvasPass(*this).Run();
    CameraPass(*this).Run();
    std::stable_sort(m_groups.begin(), m_groups.end());
    m_order.resize(before);
    for (const Group& group : m_groups)
        for (std::uint32_t i = 0; i < group.count; ++i) m_order.push_back(group.first + i);
    m_items.resize(m_count);  // items left over from fuller frames would keep their textures and meshes in use
}

static const bool cleared = Frame::Add(Frame::Inputs, [] { Frame::drawList.Clear(); }, -100);
static const bool built = Frame::Add(Frame::Drawing, [] { Frame::drawList.Build(); }, 100);  // after the layout
