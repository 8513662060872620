#include "platform/ui/ScrollView.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Slider.h"

template struct Registered<ScrollView>;

Vec2 ScrollView::Position() const { return {0, 1}; }
void ScrollView::SetPosition(Vec2) {}
void ScrollView::OnBeginDrag(PointerData&) { m_dragging = true; }
void ScrollView::OnDrag(PointerData&) {}
void ScrollView::OnEndDrag(PointerData&) { m_dragging = false; }
void ScrollView::Awake() {
    if (!content) content = MakeContent();
}
void ScrollView::LateUpdate() {}
Ref<Layout> ScrollView::MakeContent() {
    Ref<Node> first = node().Child(0);
    return (first ? first : Node::Make("Content", Ref<Node>(node())))->GetOrAdd<Layout>();
}
bool ScrollView::Takes(Pointer::Kind kind) const { return kind == Pointer::BeginDrag || kind == Pointer::Scroll; }
void ScrollView::OnPointer(Pointer::Kind kind, PointerData& data) {
    if (kind == Pointer::BeginDrag) OnBeginDrag(data);
    if (kind == Pointer::Drag) OnDrag(data);
    if (kind == Pointer::EndDrag) OnEndDrag(data);
}
