#include "platform/ui/LoopList.h"

#include "platform/ui/Layout.h"

template struct Registered<ListRow>;
template struct Registered<LoopList>;

void LoopList::Init(int count, FillRow fill, int) {
    if (!m_fill) m_fill = [this, fill = std::move(fill)](int line) { return fill.Call(*this, line); };
    SetCount(count);
}
void LoopList::InitGrid(int count, int perRow, std::function<Ref<Component>(int line)> fill) {
    m_perRow = std::max(1, perRow);
    if (!m_fill) m_fill = std::move(fill);
    SetCount(count);
}
void LoopList::FillCell(Node&, int, int, FunctionRef<void(int index)>) {}
void LoopList::SetCount(int count) { m_count = count; }
void LoopList::SetCount(int count, int) { m_count = count; }
void LoopList::MoveTo(int) {}
void LoopList::Refresh() {}
Ref<ListRow> LoopList::TakeRow(const std::string& name, const ClassInfo*, int) {
    return Node::Make(name, content ? Ref<Node>(content->node()) : Ref<Node>(node()))->Add<ListRow>();
}
bool LoopList::FirstUse(ListRow&, Component&) { return true; }
Ref<ListRow> LoopList::Row(int) const { return {}; }
std::vector<Ref<ListRow>> LoopList::Rows() const { return {}; }
void LoopList::AddRowTemplate(const std::string& name, MakeRow make) { m_templates[name] = std::move(make); }
void LoopList::LateUpdate() { ScrollView::LateUpdate(); }
void LoopList::OnCopied(const Component& original, FunctionRef<RefBase(const RefBase&)>) {
    m_templates = static_cast<const LoopList&>(original).m_templates;
}
Ref<Layout> LoopList::MakeContent() { return Node::Make("Content", Ref<Node>(node()))->GetOrAdd<Layout>(); }
void LoopList::Moved() {}
