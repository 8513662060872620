#include "platform/ui/LoopList.h"

#include "platform/assets/Template.h"
#include "platform/ui/Layout.h"

template struct Registered<ListRow>;
template struct Registered<LoopList>;

constexpr float kRowLength = 100;  // of rows whose template gives no length

// New rows may be longer or shorter than assumed, which moves the others. Positions are corrected until they are right, but at
// most this many times.
constexpr int kMaxCorrections = 8;

static void CheckCount(int count) {  // before anything is changed, so that the list stays usable
    constexpr int kMaxCount = 1'000'000;
    if (count > kMaxCount) throw std::length_error("a list cannot show " + std::to_string(count) + " items");
}

// ---- Public functions
void LoopList::Init(int count, FillRow fill, int first) {
    CheckCount(count);
    if (m_fill) return SetCount(count);
    m_fill = [this, fill = std::move(fill)](int line) { return fill.Call(*this, line); };
    Prepare();
    SetCount(count, first);
}

void LoopList::InitGrid(int count, int perRow, const std::string& rowName, std::function<Ref<Component>(int line)> fill) {
    CheckCount(count);
    perRow = std::max(1, perRow);
    if (m_fill && ((perRow == m_perRow && rowName == m_gridRow) || m_busy)) return SetCount(count);
    m_perRow = perRow;
    m_gridRow = rowName;
    m_fill = std::move(fill);
    m_lengths.clear();  // the new rows may have another length
    m_usualLength = 0;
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
    Vec2 offset(0);
    std::optional<Vec2> before;
    for (int tries = 0; tries < kMaxCorrections; ++tries) {
        offset[Axis()] = std::min(StartOf(line), ScrollRange()[Axis()]);
        if (offset == before) break;
        before = offset;
        StopScrolling();
        SetScrollOffset(offset);
        UpdateRows(tries == 0);
    }
}

void LoopList::Refresh() {
    if (m_fill) BindAll();
}

Ref<ListRow> LoopList::Row(int line) const {
    auto found = m_shown.find(line);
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
    if (m_line < 0) throw std::logic_error("a row can only be created while the list is being filled");
    Ref<ListRow> row;
    auto fits = [&](const Ref<ListRow>& candidate) { return candidate && candidate->m_template == name; };
    if (fits(m_previousRow)) row = std::exchange(m_previousRow, {});
    else if (auto spare = std::find_if(m_spare.begin(), m_spare.end(), fits); spare != m_spare.end()) {
        row = *spare;
        m_spare.erase(spare);
    } else row = AddRow(name, type, cells);
    m_takenRows.push_back(row);
    row->index = m_line;
    row->node().SetActive(true);
    return row;
}

Ref<ListRow> LoopList::AddRow(const std::string& name, const ClassInfo* type, int cells) {
    Ref<Node> parent(content->node());
    auto known = m_templates.find(name);
    if (known == m_templates.end() && type) known = m_templates.emplace(name, GeneratedRow(name, *type, cells)).first;
    Ref<Node> made = known == m_templates.end() ? Node::Make(name, parent) : known->second(parent);
    Layout& layout = *made->GetOrAdd<Layout>();
    const int axis = Axis();
    // Otherwise a row that fills its parent would be as long as the list.
    if (layout.anchorMin[axis] != layout.anchorMax[axis] || layout.size[axis] <= 0) {
        layout.anchorMin[axis] = layout.anchorMax[axis] = 0.5F;
        if (layout.size[axis] <= 0) layout.size[axis] = kRowLength;
    }
    Ref<ListRow> row = made->GetOrAdd<ListRow>();
    row->list = *this;
    row->m_template = name;
    made->AwakeNow();
    return row;
}

bool LoopList::FirstUse(ListRow& row, Component& object) {
    row.node().AwakeNow();
    RefBase reference{object.self};
    if (std::find(row.m_initialized.begin(), row.m_initialized.end(), reference) != row.m_initialized.end()) return false;
    row.m_initialized.push_back(reference);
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
    if (std::exchange(m_refreshPending, false)) Refresh();
    UpdateRows(false);  // the length of rows or the size of the list may have changed
    ScrollView::LateUpdate();
}

void LoopList::BindAll() {
    UpdateRows(true);
    for (int tries = 0; tries < kMaxCorrections && !Dragging(); ++tries) {  // returns to the new end of a shorter list
        const Vec2 offset = ScrollOffset();
        const Vec2 inside = glm::clamp(offset, Vec2(0), ScrollRange());
        if (offset == inside) break;
        SetScrollOffset(inside);
        UpdateRows(false);
    }
}

void LoopList::UpdateRows(bool rebind) {
    if (!m_fill) return;
    if (m_busy) {  // called from within the function that fills the rows
        m_refreshPending |= rebind;
        return;
    }

    struct Busy {
        bool& flag;

        explicit Busy(bool& f) : flag(f) { flag = true; }

        ~Busy() { flag = false; }
    } busy(m_busy);

    PlaceRows();
    UpdateRowsOnce(rebind);
    // If a new row at the top is shorter than assumed, there is room for one more.
    auto hasRoomAtTop = [this] { return !m_shown.empty() && LineAt(ScrollOffset()[Axis()]) < m_shown.begin()->first; };
    for (int tries = 0; tries < kMaxCorrections && hasRoomAtTop(); ++tries) UpdateRowsOnce(false);
    for (const Ref<ListRow>& row : m_spare)
        if (row) row->node().SetActive(false);
}

// Removes the rows outside of these lines, and makes them available for reuse.
static void RemoveHidden(std::map<int, Ref<ListRow>>& rows, int firstLine, int lastLine, std::vector<Ref<ListRow>>& spare) {
    std::erase_if(rows, [&](const auto& entry) {
        const auto& [line, row] = entry;
        const bool hidden = line < firstLine || line > lastLine;
        if (hidden && row) spare.push_back(row);
        return hidden;
    });
}

void LoopList::UpdateRowsOnce(bool rebind) {
    const int axis = Axis();
    const float viewSize = ViewSize()[axis];
    float from = ScrollOffset()[axis];
    int line = LineAt(from);
    auto before = std::exchange(m_shown, {});
    RemoveHidden(before, line, LineAt(from + viewSize), m_spare);
    for (; line < LineCount() && StartOf(line) < from + viewSize; ++line) {
        auto previous = before.find(line);
        bool known = previous != before.end();
        Ref<ListRow> row = known ? previous->second : Ref<ListRow>();
        if (known) before.erase(previous);
        if (!known || rebind) row = Bind(line, row);
        if (line >= LineCount()) {  // the function that fills the rows has shortened the list
            if (row) m_spare.push_back(row);
            break;
        }
        m_shown[line] = row;
        const float added = Measure(line, row);
        if (!known && StartOf(line) < from) from += added;  // keeps the other visible rows where they are
    }
    for (const auto& [unused, row] : before)
        if (row) m_spare.push_back(row);
    Vec2 offset = ScrollOffset();
    offset[axis] = from;
    SetContentLength(offset);
    PlaceRows();
}

Ref<ListRow> LoopList::Bind(int line, Ref<ListRow> previous) {
    m_line = line;
    m_previousRow = std::move(previous);
    Ref<Component> filled;
    Guarded([&] { filled = m_fill(line); });
    m_line = -1;
    Ref<ListRow> row = filled ? filled->node().Above<ListRow>() : Ref<ListRow>();
    if (m_previousRow && m_previousRow != row) m_spare.push_back(m_previousRow);
    m_previousRow = {};
    for (const Ref<ListRow>& taken : std::exchange(m_takenRows, {}))
        if (taken != row) m_spare.push_back(taken);
    return row;
}

void LoopList::PlaceRows() {
    int axis = Axis();
    for (const auto& [line, row] : m_shown) Measure(line, row);
    Rect whole = content->Area();
    for (const auto& [line, row] : m_shown) {
        if (!row || line >= LineCount()) continue;
        Layout& layout = row->layout();
        const Vec2 size = layout.Size();
        Vec2 at = layout.PivotPosition();
        if (axis == 0) at.x = whole.x + StartOf(line) + layout.pivot.x * size.x;
        else at.y = whole.Top() - StartOf(line) - (1 - layout.pivot.y) * size.y;
        layout.SetPivotPosition(at);
    }
}

// ---- Lengths
void LoopList::Resize(int count) {
    CheckCount(count);
    m_count = std::max(0, count);
    m_lengths.resize(static_cast<std::size_t>(LineCount()), -1);
    m_starts.resize(m_lengths.size() + 1);
    m_startsKnown = std::min(m_startsKnown, LineCount());
    SetContentLength(ScrollOffset());
}

void LoopList::SetContentLength(Vec2 offset) {
    const float length = StartOf(LineCount());
    if (horizontal) content->SetWidth(length);
    else content->SetHeight(length);
    SetScrollOffset(offset);
}

float LoopList::StartOf(int line) {
    for (; m_startsKnown < line; ++m_startsKnown) {
        auto i = static_cast<std::size_t>(m_startsKnown);
        m_starts[i + 1] = m_starts[i] + (m_lengths[i] < 0 ? std::max(m_usualLength, 1.0F) : m_lengths[i]);
    }
    return m_starts[static_cast<std::size_t>(line)];
}

int LoopList::LineAt(float position) {
    StartOf(LineCount());
    auto after = std::upper_bound(m_starts.begin(), m_starts.end(), position);
    return std::clamp(static_cast<int>(after - m_starts.begin()) - 1, 0, std::max(0, LineCount() - 1));
}

float LoopList::Measure(int line, const Ref<ListRow>& row) {
    if (line >= LineCount()) return 0;
    float& known = m_lengths[static_cast<std::size_t>(line)];
    float length = m_usualLength > 0 ? m_usualLength : kRowLength;
    if (row) length = std::max(1.0F, row->layout().Size()[Axis()]);
    float before = known < 0 ? m_usualLength : known;
    if (length == known) return 0;
    known = length;
    m_startsKnown = std::min(m_startsKnown, line);
    if (m_usualLength == 0 && row) {
        m_usualLength = length;
        m_startsKnown = 0;
    }
    return length - before;
}
