#include "platform/ui/LoopList.h"

#include "platform/assets/Template.h"
#include "platform/ui/Layout.h"

template struct Registered<ListRow>;
template struct Registered<LoopList>;

constexpr float kRowLength = 100;  // of rows whose template gives no length

// ---- Public functions
void LoopList::Init(int count, FillRow fill, int first) {
    if (m_fill) return SetCount(count);
    m_fill = [this, fill = std::move(fill)](int line) { return fill.Call(*this, line); };
    Prepare();
    SetCount(count, first);
}
void LoopList::InitGrid(int count, int perRow, const std::string& rowName, std::function<Ref<Component>(int line)> fill) {
    perRow = std::max(1, perRow);
    if (m_fill && ((perRow == m_perRow && rowName == m_gridRow) || m_busy)) return SetCount(count);
    m_perRow = perRow;
    m_gridRow = rowName;
    m_fill = std::move(fill);
    m_lengths.clear();  // the new rows may have another length
    m_usual = 0;
    m_startsKnown = 0;
    Prepare();
    SetCount(count, 0);
}
void LoopList::SetCount(int count) {
    if (!m_fill) return;
    Resize(count);
    BindAll();
}
void LoopList::SetCount(int count, int first) {
    if (!m_fill) return;
    Resize(count);
    MoveTo(first);
}
void LoopList::MoveTo(int index) {
    if (m_count == 0) return Refresh();
    int line = std::clamp(index, 0, m_count - 1) / m_perRow;
    Vec2 wanted(-1), shift(0);
    // Rows that are created on the way may be longer or shorter than assumed, so repeat this until the position is right.
    for (int tries = 0; tries < 8; ++tries) {
        shift[Axis()] = std::min(StartOf(line), Room()[Axis()]);
        if (shift == wanted) break;
        wanted = shift;
        Settle();
        SetShift(shift);
        Show(tries == 0);
    }
}
void LoopList::Refresh() {
    if (m_fill) BindAll();
}
Ref<ListRow> LoopList::Row(int index) const {
    auto found = m_shown.find(index);
    return found == m_shown.end() ? Ref<ListRow>() : found->second;
}
std::vector<Ref<ListRow>> LoopList::Rows() const {
    std::vector<Ref<ListRow>> rows;
    for (const auto& [line, row] : m_shown)
        if (row) rows.push_back(row);
    return rows;
}

// ---- Rows and cells
void LoopList::AddRowTemplate(const std::string& name, MakeRow make) { m_templates[name] = std::move(make); }

Ref<ListRow> LoopList::TakeRow(const std::string& name, const ClassInfo* type, int cells) {
    if (m_line < 0) throw std::logic_error("a list's row was taken without being asked for");
    Ref<ListRow> row;
    auto fits = [&](const Ref<ListRow>& one) { return one && one->m_template == name; };
    if (fits(m_present)) row = std::exchange(m_present, {});
    else if (auto spare = std::find_if(m_spare.begin(), m_spare.end(), fits); spare != m_spare.end()) {
        row = *spare;
        m_spare.erase(spare);
    } else row = AddRow(name, type, cells);
    m_taken.push_back(row);
    row->index = m_line;
    row->node().SetActive(true);
    return row;
}
Ref<ListRow> LoopList::AddRow(const std::string& name, const ClassInfo* type, int cells) {
    Ref<Node> parent(content->node());
    auto known = m_templates.find(name);
    if (known == m_templates.end() && type) known = m_templates.emplace(name, GeneratedRow(name, *type, cells)).first;
    Ref<Node> made = known == m_templates.end() ? Node::Make(name, parent) : known->second(parent);
    Layout& place = *made->GetOrAdd<Layout>();
    if (int a = Axis(); place.anchorMin[a] != place.anchorMax[a] ||
                        place.size[a] <= 0) {  // a row that fills its parent would be as long as the list
        place.anchorMin[a] = place.anchorMax[a] = 0.5F;
        if (place.size[a] <= 0) place.size[a] = kRowLength;
    }
    Ref<ListRow> row = made->GetOrAdd<ListRow>();
    row->list = *this;
    row->m_template = name;
    made->WakeHidden();
    return row;
}
bool LoopList::FirstUse(ListRow& row, Component& object) {
    row.node().WakeHidden();
    RefBase one{object.self};
    if (std::find(row.m_known.begin(), row.m_known.end(), one) != row.m_known.end()) return false;
    row.m_known.push_back(one);
    return true;
}
void LoopList::FillCell(Node& cell, int line, int column, FunctionRef<void(int index)> fill) {
    int index = line * m_perRow + column;
    bool used = column < m_perRow && index < m_count;
    cell.SetActive(used);
    if (used) Guarded([&] { fill(index); });
}

// ---- Visible rows
void LoopList::Awake() {
    Prepare();
    ScrollView::Awake();
}
void LoopList::Prepare() {
    vertical = !horizontal;
    if (!content) content = MakeContent();
    if (m_fill && !m_shown.empty()) return;
    std::vector<Ref<ListRow>> copied = content->node().Below<ListRow>(true);  // this list may be a copy of one in use
    for (const Ref<ListRow>& row : copied)
        if (row) row->node().Destroy();
}
Ref<Layout> LoopList::MakeContent() {
    Ref<Layout> made = Node::Make("Content", Ref<Node>(node()))->GetOrAdd<Layout>();
    made->anchorMin = {0, horizontal ? 0 : 1};
    made->anchorMax = {horizontal ? 0 : 1, 1};
    made->at = Vec2(0);
    made->pivot = horizontal ? Vec2(0, .5F) : Vec2(.5F, 1);  // rows whose template gives no position are centred
    return made;
}
void LoopList::OnCopied(const Component& original, FunctionRef<RefBase(const RefBase&)>) {
    m_templates = static_cast<const LoopList&>(original).m_templates;
}
void LoopList::LateUpdate() {
    if (std::exchange(m_bindSoon, false)) Refresh();
    Show(false);  // the length of rows or the size of the list may have changed
    ScrollView::LateUpdate();
}

void LoopList::BindAll() {
    Show(true);
    for (int tries = 0; tries < 8 && !Dragging(); ++tries) {  // if the list is shorter than assumed, go back to its new end
        Vec2 shift = Shift(), inside = glm::clamp(shift, Vec2(0), Room());
        if (shift == inside) break;
        SetShift(inside);
        Show(false);
    }
}
void LoopList::Show(bool anew) {
    if (!m_fill) return;
    if (m_busy) {  // called from within the function that fills the rows
        m_bindSoon |= anew;
        return;
    }
    struct Busy {
        bool& flag;
        explicit Busy(bool& f) : flag(f) { flag = true; }
        ~Busy() { flag = false; }
    } busy(m_busy);
    PutRows();
    ShowOnce(anew);
    // If a new row at the top is shorter than assumed, there is room for one more.
    for (int tries = 0; tries < 8 && !m_shown.empty() && LineAt(Shift()[Axis()]) < m_shown.begin()->first; ++tries)
        ShowOnce(false);
    for (const Ref<ListRow>& row : m_spare)
        if (row) row->node().SetActive(false);
}
void LoopList::ShowOnce(bool anew) {
    int a = Axis();
    float from = Shift()[a], sight = Sight()[a];
    auto before = std::exchange(m_shown, {});
    int line = LineAt(from), last = LineAt(from + sight);
    for (auto it = before.begin(); it != before.end();)
        if (it->first < line || it->first > last) {
            if (it->second) m_spare.push_back(it->second);
            it = before.erase(it);
        } else ++it;
    for (; line < LineCount() && StartOf(line) < from + sight; ++line) {
        auto present = before.find(line);
        bool known = present != before.end();
        Ref<ListRow> row = known ? present->second : Ref<ListRow>();
        if (known) before.erase(present);
        if (!known || anew) row = Bind(line, row);
        if (line >= LineCount()) {  // the function that fills the rows has shortened the list
            if (row) m_spare.push_back(row);
            break;
        }
        m_shown[line] = row;
        float more = Measure(line, row);
        if (!known && StartOf(line) < from) from += more;  // keeps the other visible rows where they are
    }
    for (const auto& [unused, row] : before)
        if (row) m_spare.push_back(row);
    Vec2 shift = Shift();
    shift[a] = from;
    SetContentLength(shift);
    PutRows();
}
Ref<ListRow> LoopList::Bind(int line, Ref<ListRow> present) {
    m_line = line;
    m_present = std::move(present);
    Ref<Component> filled;
    Guarded([&] { filled = m_fill(line); });
    m_line = -1;
    Ref<ListRow> row = filled ? filled->node().Above<ListRow>() : Ref<ListRow>();
    if (m_present && m_present != row) m_spare.push_back(m_present);
    m_present = {};
    for (const Ref<ListRow>& taken : std::exchange(m_taken, {}))
        if (taken != row) m_spare.push_back(taken);
    return row;
}
void LoopList::PutRows() {
    int a = Axis();
    for (const auto& [line, row] : m_shown) Measure(line, row);
    Rect whole = content->Area();
    for (const auto& [line, row] : m_shown) {
        if (!row || line >= LineCount()) continue;
        Layout& place = row->layout();
        Vec2 at = place.PivotPlace(), size = place.Size();
        if (a == 0) at.x = whole.x + StartOf(line) + place.pivot.x * size.x;
        else at.y = whole.Top() - StartOf(line) - (1 - place.pivot.y) * size.y;
        place.SetPivotPlace(at);
    }
}

// ---- Lengths
void LoopList::Resize(int count) {
    m_count = std::max(0, count);
    m_lengths.resize(static_cast<std::size_t>(LineCount()), -1);
    m_starts.resize(m_lengths.size() + 1);
    m_startsKnown = std::min(m_startsKnown, LineCount());
    SetContentLength(Shift());
}
void LoopList::SetContentLength(Vec2 shift) {
    if (float length = StartOf(LineCount()); horizontal) content->SetWidth(length);
    else content->SetHeight(length);
    SetShift(shift);
}
float LoopList::StartOf(int line) {
    for (; m_startsKnown < line; ++m_startsKnown) {
        auto i = static_cast<std::size_t>(m_startsKnown);
        m_starts[i + 1] = m_starts[i] + (m_lengths[i] < 0 ? std::max(m_usual, 1.0F) : m_lengths[i]);
    }
    return m_starts[static_cast<std::size_t>(line)];
}
int LoopList::LineAt(float place) {
    StartOf(LineCount());
    auto after = std::upper_bound(m_starts.begin(), m_starts.end(), place);
    return std::clamp(static_cast<int>(after - m_starts.begin()) - 1, 0, std::max(0, LineCount() - 1));
}
float LoopList::Measure(int line, const Ref<ListRow>& row) {
    if (line >= LineCount()) return 0;
    float& known = m_lengths[static_cast<std::size_t>(line)];
    float length = row ? std::max(1.0F, row->layout().Size()[Axis()]) : m_usual > 0 ? m_usual : kRowLength;
    float before = known < 0 ? m_usual : known;
    if (length == known) return 0;
    known = length;
    m_startsKnown = std::min(m_startsKnown, line);
    if (m_usual == 0 && row) {
        m_usual = length;
        m_startsKnown = 0;
    }
    return length - before;
}
